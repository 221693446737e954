const { compare } = new Intl.Collator('fa')

/**
 * Sorted by a text of each row. Descending is the same order from its other end, except that rows without the text
 * always come last.
 */
export function sortRecords<Row extends object>(
  rows: readonly Row[],
  valueOf: (row: Row) => unknown,
  descending: boolean,
) {
  const given = rows.filter(valueOf)
  const missing = rows.filter(row => !valueOf(row))
  given.sort((a, b) => compare(String(valueOf(a)), String(valueOf(b))))
  return [...(descending ? given.reverse() : given), ...missing]
}

/** Consecutive groups, as the lines of a grid: each with the position of its first item in the list. */
export function makeRows<Item>(list: readonly Item[], size = 2) {
  const rows: { rowId: number; items: Item[] }[] = []
  for (let rowId = 0; rowId < list.length; rowId += size)
    rows.push({ rowId, items: list.slice(rowId, rowId + size) })
  return rows
}
