/** Whoever sends or deletes a record holds its lock, in whichever tab. A crash frees it. */
const prefix = 'unsent '

/** Does the work, or gives `refusal` while somebody else holds the record. */
export function holdingRecord<Result, const Refusal>(
  db_key: string,
  refusal: Refusal,
  work: () => Promise<Result>,
): Promise<Result | Refusal> {
  return navigator.locks.request(prefix + db_key, { ifAvailable: true }, async lock =>
    lock ? work() : refusal,
  )
}

/** Whether any tab of the browser holds a record. */
export async function isAnyRecordHeld() {
  const { held = [] } = await navigator.locks.query()
  return held.some(({ name }) => name?.startsWith(prefix))
}

/**
 * Keeps other tabs from opening the same work, until the function that it gives is called. Gives none while one of them
 * has it, and still has it when `patience` is over.
 */
export function takeOpenWork(db_key: string, patience?: AbortSignal) {
  return new Promise<(() => void) | null>(resolve => {
    const waiting = patience ? { signal: patience } : { ifAvailable: true }
    navigator.locks
      .request(`open ${db_key}`, waiting, lock => (lock ? new Promise<void>(resolve) : resolve(null)))
      .catch(() => resolve(null))
  })
}

/** For a row that is read and written back: no other change of the queue falls in between. */
export const changeInTurn = <Result>(work: () => Promise<Result>) => navigator.locks.request('queue', work)
