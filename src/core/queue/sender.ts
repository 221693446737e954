import type { StoredEnd } from './queue'

interface Surroundings {
  /** Keys of the records that wait. */
  waitingKeys: () => Promise<string[]>
  send: (db_key: string) => Promise<StoredEnd>
  /** Whether nobody else needs the way to the server. */
  mayGoOn: () => Promise<boolean>
  /** Lets others have their turn. */
  pause: () => Promise<unknown>
}

/** Sends what waits, record by record, until the server is out of reach or somebody else needs the way to it. */
export async function sendWaiting({ waitingKeys, send, mayGoOn, pause }: Surroundings) {
  const [...left] = await waitingKeys()
  while (left[0] && (await mayGoOn())) {
    const end = await send(left[0])
    if (end === 'silence') return
    if (end !== 'busy') left.shift()
    await pause()
  }
}
