/** Labels (or other entries) by code, in the order in which screens list them. */
export type CodeTable<Entry = string> = Readonly<Record<string, Entry>>

/** A code as records hold it: the server sends some as numbers and some as texts. */
export type StoredCode = string | number | null | undefined

/** The entry of a code. Only the table's own entries count, so that "constructor" finds nothing. */
export function lookUp<Entry>(table: CodeTable<Entry>, code: StoredCode): Entry | undefined {
  const key = code ?? ''
  return Object.hasOwn(table, key) ? table[key] : undefined
}

/** A table with the same codes in the same order and other entries. */
export function mapTable<From, To>(table: CodeTable<From>, entryOf: (from: From) => To): CodeTable<To> {
  return Object.fromEntries(Object.entries(table).map(([code, from]) => [code, entryOf(from)]))
}

/** The labels of a table of bit flags that a field's sum holds, as a view prints them. */
export function flagLabels(table: CodeTable, sum: StoredCode): string {
  const flags = Number(sum)
  return Object.keys(table)
    .filter(flag => flags & Number(flag))
    .map(flag => table[flag])
    .join(' | ')
}
