import { Dexie } from 'dexie'
import { emptyDatabase, openDatabase, putUnsent } from './localDatabase'
import type { AnswerOf, DatabaseCall, PayloadOf, SaveProgress } from './messages'
import { databaseName, encryptedTables, queueTable, type Row } from './schema'
import { dropUnreadable, storedRows, type DatabaseTable } from './storedRows'

type ReportProgress = (progress: SaveProgress) => void

/** The session's key. It lives in this thread's memory only. */
let key: CryptoKey | undefined
let opened: Promise<Dexie> | undefined

async function openWithKey() {
  const database = await openDatabase()
  database.on('close', () => (opened = undefined))
  await tryKey(database)
  return database
}

async function tryKey(database: Dexie) {
  const copies = database.tables.filter(({ name }) => encryptedTables.some(table => table === name))
  if (key) await dropUnreadable(copies, key)
}

/** The open database. When another tab or the browser has closed it, it's opened again. */
function theDatabase() {
  opened ??= openWithKey().catch(error => {
    opened = undefined
    throw error
  })
  return opened
}

async function tableNamed(name: string) {
  const table: DatabaseTable = (await theDatabase()).table(name)
  return { table, rows: storedRows(table, key) }
}

/** The rows whose field `pKey` begins with `startKey`, in the order of that field, if the request asks so. */
function rowsWithPrefix(table: DatabaseTable, { pKey = 'id', startKey }: PayloadOf<'GET_RECORDS'>) {
  return pKey !== 'id' && startKey ? table.where(pKey).startsWith(startKey) : undefined
}

/**
 * The keys of the selected rows by the value of an index field, and those of rows without one. Only keys are read:
 * a long list is sorted before any of its rows is decrypted.
 */
async function sortedKeys(table: DatabaseTable, field: string, selection: PayloadOf<'GET_RECORDS'>) {
  const isIndex = table.schema.indexes.some(({ name }) => name === field)
  const [all, selected] = await Promise.all([
    isIndex ? table.orderBy(field).primaryKeys() : [],
    (rowsWithPrefix(table, selection) ?? table.toCollection()).primaryKeys(),
  ])
  const others = new Set(selected)
  const sorted = all.filter(key => others.delete(key))
  return { sorted, others: [...others] }
}

/** The selected row with the greatest `updated_at`; of equal ones the last. */
async function newestRow(table: DatabaseTable, selection: PayloadOf<'LAST_RECORD'>) {
  const { sorted, others } = await sortedKeys(table, 'updated_at', selection)
  const key = sorted.at(-1) ?? others.at(-1)
  return key === undefined ? undefined : table.get(key)
}

/**
 * Lays changes over a stored row, which keeps its key. Reading and writing are one transaction, held open
 * while the row is decrypted and encrypted, so that nobody else's change to the row is lost in between.
 */
async function mergeIntoRow({ table: name, pKey, data }: PayloadOf<'UPDATE_RECORD'>, insert: boolean) {
  const { table, rows } = await tableNamed(name)
  const keyField = String(table.schema.primKey.keyPath)

  return table.db.transaction('rw', table, async () => {
    const stored = await table.get(pKey)
    if (!stored && !insert) return 0
    const row = stored
      ? { ...(await Dexie.waitFor(rows.fromStored(stored))), ...data, [keyField]: pKey }
      : { ...data }
    await table.put(await Dexie.waitFor(rows.toStored(row)))
    return 1
  })
}

async function saveBulk(
  { table: name, data, batch = 500 }: PayloadOf<'SAVE_BULK'>,
  reportProgress: ReportProgress,
) {
  if (!Array.isArray(data)) throw new Error('SAVE_BULK data must be an array.')
  if (!(batch > 0)) throw new Error('Batch size must be greater than zero.')
  const { table, rows } = await tableNamed(name)
  const total = data.length

  const encrypted = (start: number) => rows.allToStored(data.slice(start, start + batch) as Row[])

  let next = encrypted(0)
  for (let start = 0; start < total; start += batch) {
    const stored = await next
    next = encrypted(start + batch) // while this batch is written
    await table.bulkPut(stored)
    const processed = Math.min(start + batch, total)
    reportProgress({ processed, total, table: name, percentage: Math.round((processed / total) * 100) })
  }
  return { table: name, total }
}

/** What the worker does for each request. */
export const databaseCalls: {
  [Call in DatabaseCall]: (payload: PayloadOf<Call>, report: ReportProgress) => Promise<AnswerOf<Call>>
} = {
  async SET_SECRET_KEY(payload) {
    if (!payload.key) throw new Error('Secret key is empty.')
    key = payload.key
    if (opened) await tryKey(await opened)
    return {}
  },

  async CREATE_DB() {
    const { verno, tables } = await theDatabase()
    return { result: { version: verno, tables: tables.map(table => table.name) } }
  },

  async DELETE_DATABASE({ keep }) {
    if (keep) {
      await emptyDatabase(await theDatabase(), keep)
    } else {
      const database = await opened
      database?.close()
      await Dexie.delete(databaseName)
    }
    return {}
  },

  SAVE_BULK: saveBulk,

  async CLEAR_TABLE({ table: name }) {
    const { table } = await tableNamed(name)
    await table.clear()
    return { table: name }
  },

  async UPDATE_RECORD(payload) {
    return { result: await mergeIntoRow(payload, false) }
  },

  async ADD_RECORD(payload) {
    return { table: payload.table, result: await mergeIntoRow(payload, true) }
  },

  async PUT_RECORD({ table: name, data }) {
    if (name === queueTable) {
      await putUnsent(await theDatabase(), data)
      return { table: name }
    }
    const { table, rows } = await tableNamed(name)
    await table.put(await rows.toStored({ ...data }))
    return { table: name }
  },

  async DELETE_RECORD({ table: name, pKey }) {
    const { table } = await tableNamed(name)
    await table.delete(pKey)
    return { pKey }
  },

  async DELETE_RECORDS(payload) {
    const { table } = await tableNamed(payload.table)
    return { table: payload.table, counts: (await rowsWithPrefix(table, payload)?.delete()) ?? 0 }
  },

  async GET_RECORD({ table: name, pKey }) {
    const { table, rows } = await tableNamed(name)
    const stored = await table.get(pKey)
    return { record: stored && (await rows.fromStored(stored)) }
  },

  async LAST_RECORD(payload) {
    const { table, rows } = await tableNamed(payload.table)
    const last = rowsWithPrefix(table, payload)
      ? await newestRow(table, payload)
      : await table.orderBy('updated_at').last()
    return { table: payload.table, result: last ? await rows.fromStored(last) : null }
  },

  async GET_RECORDS(payload) {
    const { table, rows } = await tableNamed(payload.table)
    const stored = await (rowsWithPrefix(table, payload) ?? table).toArray()
    return { table: payload.table, records: await rows.allFromStored(stored) }
  },

  async GET_RECORDS_COUNT(payload) {
    const { table } = await tableNamed(payload.table)
    return { table: payload.table, counts: await (rowsWithPrefix(table, payload) ?? table).count() }
  },

  async GET_SORTED_KEYS({ order, descending, ...selection }) {
    const { table } = await tableNamed(selection.table)
    const { sorted, others } = await sortedKeys(table, order, selection)
    return { keys: [...(descending ? sorted.reverse() : sorted), ...others] }
  },

  async GET_RECORDS_OF({ table: name, keys }) {
    const { table, rows } = await tableNamed(name)
    const stored = await table.bulkGet(keys)
    return { table: name, records: await rows.allFromStored(stored.filter(row => row !== undefined)) }
  },

  async GET_ORDER_RECORDS(payload) {
    const { table, rows } = await tableNamed(payload.table)
    const stored = await (rowsWithPrefix(table, payload)?.sortBy(payload.order) ??
      table.orderBy(payload.order).toArray())
    return { table: payload.table, records: await rows.allFromStored(stored) }
  },

  async GET_QUERY_RECORDS({ table: name, where, equals }) {
    const { table, rows } = await tableNamed(name)
    return {
      table: name,
      records: await rows.allFromStored(await table.where(where).equals(equals).toArray()),
    }
  },

  // Value by value: the database's own way to look for several takes three times as long.
  async GET_ANY_OF_RECORDS({ table: name, where, anyOf }) {
    const { table, rows } = await tableNamed(name)
    const values = [...new Set(anyOf)].sort((one, other) => indexedDB.cmp(one, other))
    const found = await Promise.all(values.map(value => table.where(where).equals(value).toArray()))
    return { table: name, records: await rows.allFromStored(found.flat()) }
  },
}
