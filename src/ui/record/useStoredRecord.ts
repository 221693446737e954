import { onScopeDispose, type Ref } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useModelStore } from '@/core/page/modelStore'
import { attempt } from '@/core/values/attempt'
import type { LocalCopy } from '@/ui/lists/useServerCopy'
import type { ThreadEntry } from '@/ui/thread/thread'

/** A record as lists hand it over and the server sends it. */
export interface StoredRecord {
  id?: number | string
  updated_at?: string | null
  robots?: ThreadEntry[] | null
}

interface Places extends LocalCopy {
  /** Where the store `model` holds the record. */
  storeKey: Ref<'User' | 'Tool' | 'Report' | ''>
}

/** The database tells 12 from "12"; routes and records don't. */
const databaseKey = (value: unknown) => Number(value) || (value ? String(value) : undefined)

/**
 * The two places where a screen's record lies: the store `model`, through which the list hands it over, and its
 * row on this device. `toRow` gives the row to keep of a record, or nothing.
 */
export function useStoredRecord<Stored extends StoredRecord>(
  { table, keyField, storeKey }: Places,
  toRow: (record: Stored) => Stored | null | undefined | void,
) {
  const models = useModelStore()
  const database = useDatabaseStore()
  /**
   * The key in the address, which may have been typed, or else in the history of this tab. It is that of this screen for
   * good: another gets its own.
   */
  const named = databaseKey(useRoute().query.id ?? useRouter().options.history.state[storeKey.value])
  /** The one that the screen shows. */
  let shown: Stored | undefined
  let isClosed = false
  onScopeDispose(() => (isClosed = true))

  const keyOf = (record: Stored | undefined) =>
    databaseKey((record as Record<string, unknown> | undefined)?.[keyField.value])

  /** Kinds that share a table can share ids too: what has a key is told by that. */
  function isSame(a: Stored | undefined, b: Stored | undefined) {
    const [keyA, keyB] = [keyOf(a), keyOf(b)]
    if (keyA && keyB) return keyA === keyB
    return a?.id !== undefined && String(a.id) === String(b?.id)
  }

  const handedOver = () => (storeKey.value && (models[storeKey.value] as Stored | null)) || undefined

  function handOver(record: Stored | null) {
    if (storeKey.value) models[storeKey.value] = record
  }

  /** What the device has of the record that the address names, else of the one that was handed over last. */
  async function loadRecord() {
    const handedKey = keyOf(handedOver())
    if (named && handedKey && named !== handedKey) handOver(null)
    shown = handedOver()
    await attempt('row of the record', () => readRow(named ?? keyOf(shown)))
    if (shown && !isClosed && !handedOver()) handOver(shown)
    return shown
  }

  async function readRow(key: string | number | undefined) {
    if (!table.value || !key) return
    const row = await database.getRecord(table.value, key)
    if (row && 'id' in row) {
      shown = row as Stored
      return
    }
    const copy = shown && toRow(shown)
    if (!copy) return
    shown = copy
    await database.putRecord(table.value, key, copy)
  }

  /** Whether the screen is about this record, and the store about no other by now. */
  function isAwaited(record: Stored) {
    const held = handedOver()
    if (held) return isSame(held, record)
    return !isClosed && (shown ? isSame(shown, record) : named === keyOf(record))
  }

  /** Keeps what the server sent. Tells whether it is the record that the screen shows and the store holds. */
  async function keepRecord(record: Stored) {
    const row = toRow(record)
    const key = row && keyOf(row)
    const isCurrent = isAwaited(row || record)
    if (isCurrent) handOver(row ?? record)
    await attempt('row of the record', async () => {
      if (table.value && key) await database.addRecord(table.value, key, row)
    })
    return isCurrent
  }

  async function keepThread(robots: ThreadEntry[]) {
    const held = handedOver()
    const key = keyOf(shown)
    if (held && isSame(held, shown)) handOver({ ...held, robots })
    await attempt('thread of the record', async () => {
      if (table.value && key) await database.updateRecord(table.value, key, { robots })
    })
  }

  /** Forgets the record in both places. Tells whether there was a row to forget. */
  async function dropRecord() {
    const key = keyOf(shown)
    if (!table.value || !key) return false
    if (isSame(handedOver(), shown)) handOver(null)
    await attempt('row of the record', async () => table.value && database.deleteRecord(table.value, key))
    return true
  }

  return {
    shownId: () => shown?.id,
    handedOver,
    loadRecord,
    keepRecord,
    keepThread,
    dropRecord,
    isShown: (record: Stored) => isSame(shown, record),
  }
}
