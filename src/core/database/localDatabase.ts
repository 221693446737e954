import { Dexie, type DBCore, type Middleware } from 'dexie'
import type { KeptQueue } from './messages'
import { isOwnWork } from './ownWork'
import { databaseName, queueTable, schema, schemaVersion, type QueuedRow } from './schema'

/** A record that waits to be sent must outlive a power cut; copies of the server's rows needn't. */
const durableQueue: Middleware<DBCore> = {
  stack: 'dbcore',
  name: 'durable queue',
  create: core => ({
    ...core,
    transaction: (tables, mode, options) =>
      core.transaction(tables, mode, tables.includes(queueTable) ? { durability: 'strict' } : options),
  }),
}

/**
 * Makes the tables where none are, or where an older build made others. The queue of unsent work stays as it
 * is, files and all. It is one transaction: a page that is closed in the middle leaves the old database.
 */
function makeTables(database: IDBDatabase) {
  const old = [...database.objectStoreNames]
  old.filter(name => name !== queueTable).forEach(name => database.deleteObjectStore(name))

  for (const [name, [key, ...indexes]] of Object.entries(schema)) {
    if (name === queueTable && old.includes(name)) continue
    const table = database.createObjectStore(name, { keyPath: key })
    indexes.forEach(index => table.createIndex(index, index))
  }
}

/** Brings the database to our version; one that a newer build has made stays as it is. */
function prepareDatabase() {
  return new Promise<void>((resolve, reject) => {
    const request = indexedDB.open(databaseName, schemaVersion * 10) // Dexie counts versions in tenths
    request.onupgradeneeded = () => makeTables(request.result)
    request.onsuccess = () => {
      request.result.close()
      resolve()
    }
    request.onerror = () => (request.error?.name === 'VersionError' ? resolve() : reject(request.error))
  })
}

/** Opens the database with the tables that it has. It closes itself when another tab deletes or upgrades it. */
export async function openDatabase(): Promise<Dexie> {
  await prepareDatabase()
  const database = new Dexie(databaseName, { autoOpen: false, cache: 'disabled' })
  await database.use(durableQueue).open()
  if (database.tables.length) return database

  await database.delete()
  return openDatabase()
}

/**
 * Writes unsent work on the shortest way: people wait for it at every answer, and our library takes as long as the disk.
 */
export function putUnsent(database: Dexie, row: object) {
  return new Promise<void>((resolve, reject) => {
    const transaction = database.backendDB().transaction(queueTable, 'readwrite', { durability: 'strict' })
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error)
    transaction.objectStore(queueTable).put(row)
  })
}

/**
 * Empties the database, except for the unsent work that is to be kept. That work never moves, and all is one
 * transaction: whenever the page is closed, it is still there.
 */
export function emptyDatabase(database: Dexie, keep: KeptQueue) {
  const isKept = (row: QueuedRow) => keep.queue === 'all' || !isOwnWork(row, keep.userId)

  return database.transaction('rw', database.tables, () =>
    Promise.all(
      database.tables.map(table =>
        table.name === queueTable ? table.filter(row => !isKept(row)).delete() : table.clear(),
      ),
    ),
  )
}
