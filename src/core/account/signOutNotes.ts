import type { KeptQueue } from '@/core/database/messages'
import { resultOf } from '@/core/database/resultOf'
import { sha256 } from '@/core/request/deviceSecret'

/**
 * What must not be forgotten of a user who leaves this device. The browser writes what the stores keep up to a minute
 * late: after a device has died, it brings a session back that was over. These notes are on the disk at once.
 */
const databaseName = 'SIGN_OUTS'
const table = 'notes'

/**
 * Beside it, each session that was signed out has a note under the hash of its token. That tells no time: whoever has
 * put the clock back can still sign in.
 */
const unfinished = 'unfinished'

/** Does the steps in one go, and gives what each has found. */
async function withNotes(mode: IDBTransactionMode, steps: (notes: IDBObjectStore) => IDBRequest[]) {
  const opening = indexedDB.open(databaseName)
  opening.onupgradeneeded = () => opening.result.createObjectStore(table)
  const database = await resultOf(opening)
  try {
    return await new Promise<unknown[]>((resolve, reject) => {
      const transaction = database.transaction(table, mode, { durability: 'strict' })
      const requests = steps(transaction.objectStore(table))
      transaction.oncomplete = () => resolve(requests.map(({ result }) => result))
      transaction.onabort = () => reject(transaction.error)
    })
  } finally {
    database.close()
  }
}

/** Notes that a session is over, and that its user's tables are still to be emptied. */
export async function noteSignOut(token: string, keep: KeptQueue) {
  const session = await sha256(token)
  await withNotes('readwrite', notes => [notes.put(true, session), notes.put(keep, unfinished)])
}

export const noteEmptying = (keep: KeptQueue) =>
  withNotes('readwrite', notes => [notes.put(keep, unfinished)])

export const noteEmptied = () => withNotes('readwrite', notes => [notes.delete(unfinished)])

/** Whether a session was signed out, and what is to be kept of tables that were not emptied to the end. */
export async function readNotes(token: string) {
  const session = await sha256(token)
  const [isOver, keep] = await withNotes('readonly', notes => [notes.get(session), notes.get(unfinished)])
  return { isOver: Boolean(isOver), keep: keep as KeptQueue | undefined }
}
