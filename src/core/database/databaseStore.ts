import { defineStore } from 'pinia'
import { ref } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useAppStore } from '@/core/page/appStore'
import { databaseKey, decryptDeviceSecret } from '@/core/request/deviceSecret'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { createDatabaseClient, type DatabaseClient } from './databaseClient'
import type { AnswerOf, KeptQueue, SaveProgress } from './messages'
import {
  encryptedTables,
  queueTable,
  type NewRowOf,
  type PrimaryKey,
  type RowOf,
  type TableName,
} from './schema'

/** What the database has to know of the page around it. */
interface Surroundings {
  session: { DeviceSecret: string | null }
  device: { DeviceID: { identifier: string } | null; getDeviceID(): Promise<unknown> }
  app: { Mounted: boolean }
}

/**
 * The values and actions of the store `database`, over one worker. Until the app stands or its database is
 * made, each action answers at once with a neutral value and asks the worker nothing.
 */
export function createDatabaseActions(call: DatabaseClient, { session, device, app }: Surroundings) {
  const DBCreated = ref(false)
  let creating: Promise<AnswerOf<'CREATE_DB'>['result'] | undefined> | undefined
  /** The device secret whose key the worker holds. */
  let secretInUse: string | null = null
  let storageKept = false

  const isReady = () => app.Mounted || DBCreated.value

  /**
   * Whether a table holds copies for a session that is over. An answer can come after a sign-out in another tab, and
   * what it left would be taken for all that there is at the next sign-in.
   */
  const isOver = (table: TableName) =>
    Boolean(secretInUse) && !session.DeviceSecret && encryptedTables.some(name => name === table)

  /**
   * Makes or opens the database, and sees to it that the worker holds the key of the current device secret.
   * Callers share one attempt. Without a device secret nothing happens.
   */
  function createDatabase() {
    creating ??= openWithSecret()
    return creating
  }

  async function openWithSecret() {
    try {
      await device.getDeviceID()
      let result
      // A sign-in can bring another secret while this runs.
      while (session.DeviceSecret && (!DBCreated.value || session.DeviceSecret !== secretInUse)) {
        const secret = session.DeviceSecret
        if (!device.DeviceID?.identifier) return
        const key = await databaseKey(await decryptDeviceSecret(secret, device.DeviceID.identifier))
        DBCreated.value = false // another key drops the rows that it can't read
        if (key) await setSecretKey(key)
        result = (await call('CREATE_DB', {})).result
        secretInUse = secret
        DBCreated.value = true
      }
      return result
    } finally {
      creating = undefined
    }
  }

  async function setSecretKey(key: CryptoKey) {
    await call('SET_SECRET_KEY', { key })
    return true
  }

  /**
   * Deletes everything, or all but the unsent work that is to be kept. The latter doesn't wait for the app to stand:
   * whoever leaves this device may have no device secret any more.
   */
  async function deleteDatabase(keep?: KeptQueue) {
    if (!keep && !isReady()) return
    DBCreated.value = false
    await call('DELETE_DATABASE', { keep })
    return true
  }

  /** Unsent work exists nowhere else: a device that runs full must not make room with it. */
  function keepStorage(table: TableName) {
    if (table !== queueTable || storageKept) return
    storageKept = true
    attempt('persistent storage', () => navigator.storage.persist())
  }

  async function saveBulk<Table extends TableName>(
    table: Table,
    rows: NewRowOf<Table>[],
    onProgress?: (progress: SaveProgress) => void,
    batch = 500,
  ) {
    if (!isReady() || isOver(table)) return
    keepStorage(table)
    return (await call('SAVE_BULK', { table, data: rows, batch }, onProgress)).total
  }

  /** Inserts a row, or lays its fields over the row that has the key. */
  async function addRecord<Table extends TableName>(
    table: Table,
    pKey: PrimaryKey,
    data: Partial<NewRowOf<Table>>,
  ) {
    if (!isReady() || isOver(table)) return
    keepStorage(table)
    return (await call('ADD_RECORD', { table, pKey, data })).table
  }

  /** Inserts a row, or replaces the row that has the key. */
  async function putRecord<Table extends TableName>(table: Table, pKey: PrimaryKey, data: NewRowOf<Table>) {
    if (!isReady() || isOver(table)) return
    keepStorage(table)
    return (await call('PUT_RECORD', { table, pKey, data })).table
  }

  /** Changes fields of a stored row; gives 0 when there is none. */
  async function updateRecord<Table extends TableName>(
    table: Table,
    pKey: PrimaryKey,
    data: Partial<NewRowOf<Table>>,
  ) {
    if (!isReady()) return
    return (await call('UPDATE_RECORD', { table, pKey, data })).result
  }

  async function getRecord<Table extends TableName>(
    table: Table,
    pKey: PrimaryKey,
  ): Promise<Partial<RowOf<Table>> | undefined> {
    if (!isReady()) return {}
    return (await call('GET_RECORD', { table, pKey })).record as Partial<RowOf<Table>>
  }

  async function deleteRecord(table: TableName, pKey: PrimaryKey) {
    if (!isReady()) return
    return (await call('DELETE_RECORD', { table, pKey })).pKey
  }

  /** Deletes the rows whose field `pKey` begins with `startKey`, all or none of them. */
  async function deleteRecords(table: TableName, pKey: string, startKey: string) {
    if (!isReady()) return
    return (await call('DELETE_RECORDS', { table, pKey, startKey })).counts
  }

  /** The row with the newest `updated_at`, of all or of those whose field `pKey` begins with `startKey`. */
  async function lastRecord<Table extends TableName>(
    table: Table,
    pKey = 'id',
    startKey: string | null = null,
  ) {
    if (!isReady()) return
    return (await call('LAST_RECORD', { table, pKey, startKey })).result as RowOf<Table> | null
  }

  /** All rows, or those whose field `pKey` begins with `startKey`. */
  async function getRecords<Table extends TableName>(
    table: Table,
    pKey = 'id',
    startKey: string | null = null,
  ) {
    if (!isReady()) return []
    return (await call('GET_RECORDS', { table, pKey, startKey })).records as RowOf<Table>[]
  }

  async function getRecordsCounts(table: TableName, pKey = 'id', startKey: string | null = null) {
    if (!isReady()) return 0
    return (await call('GET_RECORDS_COUNT', { table, pKey, startKey })).counts
  }

  /**
   * The keys of the same rows as `getRecords`, sorted by an index field; rows without it come last. With
   * `getRecordsOf` a long list is read portion by portion, beginning with what is seen first.
   */
  async function getSortedKeys(
    table: TableName,
    order: string,
    descending = false,
    pKey = 'id',
    startKey: string | null = null,
  ) {
    if (!isReady()) return []
    return (await call('GET_SORTED_KEYS', { table, order, descending, pKey, startKey })).keys
  }

  /** The rows that have these keys, in the order of the keys. */
  async function getRecordsOf<Table extends TableName>(table: Table, keys: PrimaryKey[]) {
    if (!isReady()) return []
    return (await call('GET_RECORDS_OF', { table, keys })).records as RowOf<Table>[]
  }

  /** The same rows as `getRecords`, sorted by a key or index field. */
  async function getOrderRecords<Table extends TableName>(
    table: Table,
    order: string,
    pKey = 'id',
    startKey: string | null = null,
  ) {
    if (!isReady()) return []
    return (await call('GET_ORDER_RECORDS', { table, order, pKey, startKey })).records as RowOf<Table>[]
  }

  async function getQueryRecords<Table extends TableName>(table: Table, where: string, equals: PrimaryKey) {
    if (!isReady()) return []
    return (await call('GET_QUERY_RECORDS', { table, where, equals })).records as RowOf<Table>[]
  }

  async function getAnyOfRecords<Table extends TableName>(table: Table, where: string, anyOf: PrimaryKey[]) {
    if (!isReady()) return []
    return (await call('GET_ANY_OF_RECORDS', { table, where, anyOf })).records as RowOf<Table>[]
  }

  async function clearTable(table: TableName) {
    if (!isReady()) return
    return (await call('CLEAR_TABLE', { table })).table
  }

  return {
    DBCreated,
    createDatabase,
    setSecretKey,
    deleteDatabase,
    saveBulk,
    addRecord,
    putRecord,
    updateRecord,
    getRecord,
    deleteRecord,
    deleteRecords,
    lastRecord,
    getRecords,
    getRecordsCounts,
    getSortedKeys,
    getRecordsOf,
    getOrderRecords,
    getQueryRecords,
    getAnyOfRecords,
    clearTable,
  }
}

/** A worker of its own, so that neither encryption nor a large table ever holds up the page. */
export function startDatabaseWorker() {
  return new Worker(new URL('./databaseWorker.ts', import.meta.url), { type: 'module', name: 'database' })
}

const pageWorker = createDatabaseClient(startDatabaseWorker())

/** The only door to the tables on this device. */
export const useDatabaseStore = defineStore('database', () =>
  createDatabaseActions(pageWorker, {
    session: useRequestStore(),
    device: useDeviceStore(),
    app: useAppStore(),
  }),
)
