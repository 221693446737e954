/** Labels (or other entries) by code, in the order in which screens list them. */
export type CodeTable<Entry = string> = Readonly<Record<string, Entry>>

/** A code as records hold it: the server sends some as numbers and some as texts. */
export type StoredCode = string | number | null | undefined

/** The entry of a code. Only the table's own entries count, so that "constructor" finds nothing. */
export function lookUp<Entry>(table: CodeTable<Entry>, code: StoredCode): Entry | undefined {
  return code != null && Object.hasOwn(table, code) ? table[code] : undefined
}

/** Writes a stored code with leading zeros; the empty text for what is no whole number. */
export function paddedCode(code: StoredCode, digits: number): string {
  const text = String(code ?? '').trim()
  return /^\d+$/.test(text) ? String(Number(text)).padStart(digits, '0') : ''
}
