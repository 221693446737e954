import type { StoredEnd } from './queue'

interface Surroundings {
  /** Keys of the records that wait. */
  waitingKeys: () => Promise<string[]>
  send: (db_key: string) => Promise<StoredEnd>
  /** Whether this page has nothing more important to do. */
  isFree: () => boolean
  /** Whether somebody is sending a record right now, here or in another tab. */
  isOthersTurn: () => Promise<boolean>
  /** Lets others have their turn. */
  pause: () => Promise<unknown>
}

/** What the server refuses may leave its other parts waiting. They go at once, but never again and again. */
const mostRefusals = 4

/** Sends what waits, record by record, until the server is out of reach or this page is needed for something else. */
export async function sendWaiting({ waitingKeys, send, isFree, isOthersTurn, pause }: Surroundings) {
  const done = new Set<string>()
  const refused: string[] = []
  const findNext = async () => (await waitingKeys()).find(db_key => !done.has(db_key))

  let next = await findNext()
  while (next && isFree()) {
    // Asked anew after each pause: the browser also counts those who have finished a moment ago.
    if (!(await isOthersTurn())) {
      const end = await send(next)
      if (end === 'silence') return
      if (end !== 'busy') {
        if (end === 'refused') refused.push(next)
        if (end !== 'refused' || refused.filter(db_key => db_key === next).length === mostRefusals)
          done.add(next)
        next = await findNext() // a form may have brought another one meanwhile
      }
    }
    await pause()
  }
}

const longestRest = 4 * 3_600_000

/**
 * Whose turn it is. A record on which the server fails rests, each time twice as long, or its photos would leave
 * again and again for two days. One that got no answer lets the others go first: it may be too large to arrive.
 */
export function createTurns(firstRest: number, clock = Date.now) {
  const tried = new Map<string, { at: number; rest: number }>()
  const lastTry = (db_key: string) => tried.get(db_key) ?? { at: 0, rest: 0 }

  return {
    among(db_keys: readonly string[]) {
      // Somebody may have put the clock back.
      const isRested = (db_key: string) => Math.abs(clock() - lastTry(db_key).at) >= lastTry(db_key).rest
      return db_keys.filter(isRested).sort((one, other) => lastTry(one).at - lastTry(other).at)
    },
    note(db_key: string, end: StoredEnd) {
      const rest = Math.min(Math.max(firstRest, 2 * lastTry(db_key).rest), longestRest)
      if (end === 'failed') tried.set(db_key, { at: clock(), rest })
      if (end === 'silence') tried.set(db_key, { at: clock(), rest: 0 })
    },
  }
}
