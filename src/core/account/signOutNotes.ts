import type { KeptQueue } from '@/core/database/messages'
import { toBase64 } from '@/core/values/base64'

/**
 * What must not be forgotten of a user who leaves this device. The browser writes what the stores keep up to a minute
 * late: after a device has died, it brings a session back that was over. These notes are on the disk at once.
 */
const databaseName = 'SIGN_OUTS'
const table = 'notes'

/** Beside it, each session that was signed out has a note under the hash of its token. */
const unfinished = 'unfinished'

/** A hash tells no time: whoever has put the clock back can still sign in. */
async function hashOf(token: string) {
  const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(token))
  return toBase64(new Uint8Array(hash))
}

function openNotes() {
  return new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(databaseName)
    request.onupgradeneeded = () => request.result.createObjectStore(table)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

async function withNotes<Result>(
  mode: IDBTransactionMode,
  step: (notes: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result> {
  const database = await openNotes()
  try {
    return await new Promise((resolve, reject) => {
      const transaction = database.transaction(table, mode, { durability: 'strict' })
      const request = step(transaction.objectStore(table))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(transaction.error)
    })
  } finally {
    database.close()
  }
}

/** Notes that the local tables are being emptied, and which session ends with that, if one does. */
export async function noteEmptying(keep: KeptQueue, token?: string | null) {
  const session = token && (await hashOf(token))
  await withNotes('readwrite', notes => {
    if (session) notes.put(true, session)
    return notes.put(keep, unfinished)
  })
}

export const noteEmptied = () => withNotes('readwrite', notes => notes.delete(unfinished))

/** What is to be kept of tables that were not emptied to the end. */
export const unfinishedEmptying = () =>
  withNotes<KeptQueue | undefined>('readonly', notes => notes.get(unfinished))

export async function isSignedOut(token: string) {
  const session = await hashOf(token)
  return Boolean(await withNotes('readonly', notes => notes.getKey(session)))
}
