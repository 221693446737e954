import { Dexie, type DBCore, type Middleware } from 'dexie'
import type { KeptQueue } from './messages'
import { isOwnWork } from './ownWork'
import {
  databaseName,
  queueTable,
  rowsHoldSince,
  schema,
  schemaVersion,
  type QueuedRow,
  type TableName,
} from './schema'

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

/** Dexie counts versions in tenths. */
const tenths = 10

const isTable = (name: string): name is TableName => Object.hasOwn(schema, name)

/** Whether a table that an older build made can stay, rows and all. The queue of unsent work always does. */
function keepsRows({ name, keyPath, indexNames }: IDBObjectStore, oldVersion: number) {
  if (name === queueTable) return true
  if (!isTable(name) || oldVersion < (rowsHoldSince[name] ?? 0) * tenths) return false
  const [key, ...indexes] = schema[name]
  return keyPath === key && String([...indexNames]) === String([...indexes].sort())
}

/**
 * Makes the tables that are missing, and anew those that have changed. It is one transaction: a page that is closed in
 * the middle leaves the old database.
 */
function makeTables(database: IDBDatabase, upgrade: IDBTransaction, oldVersion: number) {
  for (const name of [...database.objectStoreNames])
    if (!keepsRows(upgrade.objectStore(name), oldVersion)) database.deleteObjectStore(name)

  for (const [name, [key, ...indexes]] of Object.entries(schema)) {
    if (database.objectStoreNames.contains(name)) continue
    const table = database.createObjectStore(name, { keyPath: key })
    indexes.forEach(index => table.createIndex(index, index))
  }
}

/** Brings the database to our version; one that a newer build has made stays as it is. */
function prepareDatabase() {
  return new Promise<void>((resolve, reject) => {
    const request = indexedDB.open(databaseName, schemaVersion * tenths)
    request.onupgradeneeded = ({ oldVersion }) => {
      if (request.transaction) makeTables(request.result, request.transaction, oldVersion)
    }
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
