import { randomId } from '@/core/values/ids'
import { plainCopy } from './databaseClient'
import type { KeptQueue } from './messages'
import { isOwnWork } from './ownWork'
import { resultOf } from './resultOf'
import type { PrimaryKey } from './schema'

/**
 * What people have begun and not yet filed, one value a key. It stands apart from the encrypted tables, since it must
 * be there before a session is. Files have keys of their own below that of their draft: each is written once, however
 * often the texts around it change.
 *
 * The names of drafts and the shape of what lies under them are a promise to the phones, as those of the tables are
 * (`schema`).
 */
const databaseName = 'vesk'
const drafts = 'ReportsDB'

function open(version?: number) {
  const request = indexedDB.open(databaseName, version)
  // The first version has files only.
  request.onupgradeneeded = ({ oldVersion }) =>
    request.result.createObjectStore(oldVersion ? drafts : 'files')
  return resultOf(request)
}

async function openDrafts(): Promise<IDBDatabase> {
  const database = await open()
  if (database.objectStoreNames.contains(drafts)) return database
  database.close()
  return open(database.version + 1)
}

async function inDrafts<Value>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => Promise<Value>) {
  const database = await openDrafts()
  try {
    return await work(database.transaction(drafts, mode).objectStore(drafts))
  } finally {
    database.close()
  }
}

const changes = new BroadcastChannel('drafts')

/** Tells of every draft that another tab has written or deleted, until the function that it gives is called. */
export function hearOfDrafts(hear: (key: string) => unknown) {
  const listen = ({ data }: MessageEvent<string>) => hear(data)
  changes.addEventListener('message', listen)
  return () => changes.removeEventListener('message', listen)
}

/** Whether there was room for a file shows only at the end. */
const endOf = (transaction: IDBTransaction) =>
  new Promise<unknown>((resolve, reject) => {
    transaction.oncomplete = resolve
    transaction.onabort = () => reject(transaction.error)
  })

async function changeDraft(key: string, work: (store: IDBObjectStore) => Promise<unknown>) {
  await inDrafts('readwrite', async store => {
    await work(store)
    await endOf(store.transaction)
  })
  changes.postMessage(key)
}

// Where a file belongs, the stored draft has `{ fileKey }`.
const fileKeyIn = (part: unknown) => (Object(part) as { fileKey?: string }).fileKey
const filesOf = (key: string) => IDBKeyRange.bound(`${key}/`, `${key}0`) // "0" follows "/"
const keysOfFiles = new WeakMap<File, string>()

function fileKeyFor(draftKey: string, file: File) {
  const known = keysOfFiles.get(file)
  if (known?.startsWith(`${draftKey}/`)) return known
  const fileKey = `${draftKey}/${randomId()}`
  keysOfFiles.set(file, fileKey)
  return fileKey
}

export const readDraft = (key: string): Promise<unknown> =>
  inDrafts('readonly', async store => {
    const [draft, keys, files] = await Promise.all([
      resultOf(store.get(key)),
      resultOf(store.getAllKeys(filesOf(key))),
      resultOf<File[]>(store.getAll(filesOf(key))),
    ])
    files.forEach((file, place) => keysOfFiles.set(file, String(keys[place])))
    return plainCopy(draft, part => files.find(file => keysOfFiles.get(file) === fileKeyIn(part)))
  })

export const writeDraft = (key: string, value: unknown) =>
  changeDraft(key, async store => {
    const files = new Map<string, File>()
    const draft = plainCopy(value, part => {
      if (!(part instanceof File)) return
      const fileKey = fileKeyFor(key, part)
      files.set(fileKey, part)
      return { fileKey }
    })
    const stored = (await resultOf(store.getAllKeys(filesOf(key)))).map(String)
    await Promise.all([
      ...stored.filter(fileKey => !files.has(fileKey)).map(fileKey => resultOf(store.delete(fileKey))),
      ...[...files].map(([fileKey, file]) => stored.includes(fileKey) || resultOf(store.put(file, fileKey))),
      resultOf(store.put(draft, key)),
    ])
  })

export const deleteDraft = (key: string) =>
  changeDraft(key, store => Promise.all([resultOf(store.delete(key)), resultOf(store.delete(filesOf(key)))]))

// Each user has drafts of their own: the key begins with their id.

type UserId = PrimaryKey | null | undefined
export const draftKey = (name: string, userId: UserId) => `${userId} ${name}`
const ownerOf = (key: string) => ({ queued_by: key.split(' ')[0] })

/** The keys of all drafts that begin like this. */
export const draftKeys = (beginning = '') =>
  inDrafts('readonly', async store => {
    const keys = (await resultOf(store.getAllKeys())).map(String)
    return keys.filter(key => key.startsWith(beginning) && !key.includes('/'))
  })

/** What is read of a draft from which a record is to be made. */
interface RecordDraft {
  db_key: string
  replaces?: string
}

/** The records that a user has begun, each once: one may be typed in several forms. */
export async function begunRecords(userId: UserId) {
  const own = (await draftKeys()).filter(key => isOwnWork(ownerOf(key), userId))
  const drafts = await Promise.all(own.map(readDraft))
  const begun = drafts.filter((draft): draft is RecordDraft => Boolean((Object(draft) as RecordDraft).db_key))
  return [...new Map(begun.map(draft => [draft.db_key, draft])).values()]
}

/** Leaves what is left of the queue, too. */
export async function emptyDrafts(keep: KeptQueue) {
  if (keep.queue === 'all') return
  const own = (await draftKeys()).filter(key => isOwnWork(ownerOf(key), keep.userId))
  await Promise.all(own.map(deleteDraft))
}

export const deleteAllDrafts = () => resultOf(indexedDB.deleteDatabase(databaseName))
