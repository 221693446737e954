import type { Ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { ListOptions } from '@/core/page/modelStore'
import { makeRows, sortRecords } from './recordOrder'
import type { LocalCopy } from './useServerCopy'

/** Values to sort by, for orders that go by something else than the field that they are named after. */
export type OrderValues<Row> = Readonly<Record<string, (row: Row) => unknown>>

/** As many rows as a phone takes in between two frames, and more than fit on its screen. */
const portion = 250

interface RowSettings<Row> extends LocalCopy {
  /** How the user wants the list. */
  options: Ref<ListOptions>
  orderValues?: OrderValues<Row>
  /** Gets the rows, sorted as the user wants them. */
  onRecords: (rows: Row[]) => unknown
}

/** The rows of a list as this device has them: those of a table, or the last answer where no table keeps it. */
export function useListRows<Row extends object>(settings: RowSettings<Row>) {
  const { table, keyField, options, orderValues = {}, onRecords } = settings
  const database = useDatabaseStore()

  /** The rows at hand, and the `id` of the list that they belong to: the user may have turned to another. */
  let held: { id?: unknown; rows: Row[] } = { rows: [] }
  const rows = () => (held.id === options.value.id ? held.rows : [])
  let reads = 0

  function showSorted() {
    const { order, dest } = options.value
    const valueOf = orderValues[order] ?? (row => (row as Record<string, unknown>)[order])
    return onRecords(sortRecords(rows(), valueOf, dest))
  }

  function holdRows(rows: Row[], id: unknown) {
    held = { id, rows }
    return showSorted()
  }

  /**
   * Reads the table portion by portion, beginning with what is seen first: a list that is still empty shows that
   * long before the last rows are decrypted. A newer call takes the place of one under way.
   */
  async function readTable() {
    const tableName = table.value
    if (!tableName) return showSorted()
    const call = ++reads
    const { id, order, dest } = options.value
    const keys = await database.getSortedKeys(tableName, order, dest, keyField.value, id as string)

    const found: Row[] = []
    for (const { items } of makeRows(keys, portion)) {
      if (call !== reads) return
      found.push(...((await database.getRecordsOf(tableName, items)) as Row[]))
      if (!rows().length && found.length < keys.length) await holdRows(found, id)
    }
    if (call === reads) return holdRows(found, id)
  }

  /** Whether a row of that last change is at hand. */
  const hasChangeOf = (updated_at: string) =>
    rows().some(row => (row as Record<string, unknown>).updated_at === updated_at)

  return { showSorted, holdRows, readTable, hasChangeOf }
}
