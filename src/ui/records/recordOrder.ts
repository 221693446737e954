const { compare } = new Intl.Collator('fa')

/** Sorted by the text of one field. Rows without it come last, whichever end the others start from. */
export function sortRecords<Row extends object>(rows: readonly Row[], field: string, descending: boolean) {
  const textOf = (row: Row) => String((row as Record<string, unknown>)[field] ?? '')
  const direction = descending ? -1 : 1

  return [...rows].sort((a, b) => {
    const [first, second] = [textOf(a), textOf(b)]
    if (!first || !second) return Number(!first) - Number(!second)
    return compare(first, second) * direction
  })
}

/** Consecutive groups, as the lines of a grid: each with the position of its first item in the list. */
export function makeRows<Item>(list: readonly Item[], size = 2) {
  const rows: { rowId: number; items: Item[] }[] = []
  for (let rowId = 0; rowId < list.length; rowId += size)
    rows.push({ rowId, items: list.slice(rowId, rowId + size) })
  return rows
}
