/** Whoever sends or deletes a record holds its lock, in whichever tab. A crash frees it. */
const prefix = 'unsent '

/** Does the work unless somebody else holds the record, and then gives "busy". */
export function holding<Result>(db_key: string, work: () => Promise<Result>) {
  return navigator.locks.request(prefix + db_key, { ifAvailable: true }, lock =>
    lock ? work() : ('busy' as const),
  )
}

/** Whether any tab of the browser holds a record. */
export async function isAnyHeld() {
  const { held = [] } = await navigator.locks.query()
  return held.some(({ name }) => name?.startsWith(prefix))
}

/** For a row that is read and written back: no other change of the queue falls in between. */
export const inTurn = <Result>(work: () => Promise<Result>) => navigator.locks.request('queue', work)
