import { resultOf } from './resultOf'

/**
 * What people have begun and not yet filed, one value a key, files included. It stands apart from the encrypted
 * tables, since it must be there before a session is.
 */
const databaseName = 'vesk'
const drafts = 'ReportsDB'

function open(version?: number) {
  const request = indexedDB.open(databaseName, version)
  // The first version has files only; that is how the devices in use know it.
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

async function inDrafts<Value>(mode: IDBTransactionMode, ask: (store: IDBObjectStore) => IDBRequest<Value>) {
  const database = await openDrafts()
  try {
    return await resultOf(ask(database.transaction(drafts, mode).objectStore(drafts)))
  } finally {
    database.close()
  }
}

export const readDraft = (key: string): Promise<unknown> => inDrafts('readonly', store => store.get(key))

export const writeDraft = (key: string, value: unknown) =>
  inDrafts('readwrite', store => store.put(value, key))

export const deleteDraft = (key: string) => inDrafts('readwrite', store => store.delete(key))

export const deleteAllDrafts = () => resultOf(indexedDB.deleteDatabase(databaseName))
