const { compare } = new Intl.Collator('fa')

/** Sorted by a text of each row. Rows without it always come last, and those of the same text keep their order. */
export function sortRecords<Row extends object>(
  rows: readonly Row[],
  valueOf: (row: Row) => unknown,
  descending: boolean,
) {
  const given = rows.filter(valueOf)
  const missing = rows.filter(row => !valueOf(row))
  const direction = descending ? -1 : 1
  given.sort((a, b) => direction * compare(String(valueOf(a)), String(valueOf(b))))
  return [...given, ...missing]
}

/** Consecutive groups, as the lines of a grid: each with the position of its first item in the list. */
export function makeRows<Item>(list: readonly Item[], size = 2) {
  const rows: { rowId: number; items: Item[] }[] = []
  for (let rowId = 0; rowId < list.length; rowId += size)
    rows.push({ rowId, items: list.slice(rowId, rowId + size) })
  return rows
}
