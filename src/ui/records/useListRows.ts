import type { Ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { schema, type PrimaryKey, type TableName } from '@/core/database/schema'
import type { ListOptions } from '@/core/modelStore'
import { makeRows, sortRecords } from './recordOrder'

/** Values to sort by, for orders that go by something else than the field that they are named after. */
export type OrderValues<Row> = Readonly<Record<string, (row: Row) => unknown>>

/** Enough to fill a screen: these are read before all others. */
const firstRows = 50
/** As many as a phone takes in between two frames; and how many are decrypted while it does. */
const portion = 250
const portionsAtOnce = 4

interface RowSettings<Row> {
  LocalTableName: Ref<TableName | ''>
  LocalPrimaryKey: Ref<string>
  SortingModel: Ref<ListOptions>
  orderValues?: OrderValues<Row>
  /** The key of the record from which the user comes back to the list. */
  lastOpened: () => unknown
}

/** The rows of a list as this device has them: those of a table, or the last answer where no table keeps it. */
export function useListRows<Row extends object>(settings: RowSettings<Row>) {
  const { LocalTableName, LocalPrimaryKey, SortingModel, orderValues = {}, lastOpened } = settings
  const database = useDatabaseStore()

  let held: { id?: unknown; rows: Row[] } = { rows: [] }
  /** None as long as those at hand belong to what the user saw before. */
  const rows = () => (held.id === SortingModel.value.id ? held.rows : [])

  async function readPart(table: TableName, keys: PrimaryKey[]) {
    const parts = makeRows(keys, portion).map(({ items }) => database.getRecordsOf(table, items))
    return (await Promise.all(parts)).flat() as Row[]
  }

  /** The keys of the rows in the order of the list. */
  async function readKeys(table: TableName) {
    const { id, order, dest } = SortingModel.value
    const keyStart = id ? String(id) : null
    const keys = await database.getSortedKeys(table, order, dest, LocalPrimaryKey.value, keyStart)

    // The user may have changed the last opened record, and with it its place.
    const opened = keys.find(key => key === lastOpened())
    return opened ? [opened, ...keys.filter(key => key !== opened)] : keys
  }

  /**
   * Reads the table in the order of the list. A list that has nothing yet gets its first rows through `onFirst`,
   * long before the last are decrypted. When the user turns to other records meanwhile, the rest stays unread.
   */
  async function read(onFirst: () => unknown) {
    const table = LocalTableName.value
    if (!table) return
    const { id, order } = SortingModel.value
    const keys = await readKeys(table)
    const isUrgent = !rows().length && keys.length > firstRows && schema[table].some(index => index === order)

    const found: Row[] = []
    for (let start = 0, end = firstRows; start < keys.length; start = end, end += portion * portionsAtOnce) {
      found.push(...(await readPart(table, keys.slice(start, end))))
      if (SortingModel.value.id !== id) return
      if (isUrgent && !start) {
        held = { id, rows: inKeyOrder(found) }
        await onFirst()
      }
    }
    held = { id, rows: inKeyOrder(found) }
  }

  /** From one order of the list to another, rows of the same time keep theirs. */
  function inKeyOrder(found: Row[]) {
    const keyOf = (row: Row) => (row as Record<string, PrimaryKey>)[LocalPrimaryKey.value] ?? ''
    return [...found].sort((a, b) => (keyOf(a) < keyOf(b) ? -1 : 1))
  }

  function sorted() {
    const { order, dest } = SortingModel.value
    const valueOf = orderValues[order] ?? (row => (row as Record<string, unknown>)[order])
    return sortRecords(rows(), valueOf, dest)
  }

  function hold(answer: Row[], { id }: ListOptions) {
    held = { id, rows: answer }
  }

  return { read, sorted, hold }
}
