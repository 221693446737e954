/** The rows by the value of one of their fields, each list in the order of the rows. */
export function groupBy<Row extends object>(rows: readonly Row[], field: keyof Row) {
  const groups: Record<string, Row[]> = Object.create(null) // a value may read "constructor"
  for (const row of rows) (groups[String(row[field])] ??= []).push(row)
  return groups
}

/** A list that may have come as its JSON text. A text that should be one and is not holds nothing. */
export function readJsonList(stored: unknown): unknown[] {
  if (Array.isArray(stored)) return stored
  try {
    const list: unknown = JSON.parse(String(stored))
    return Array.isArray(list) ? list : []
  } catch {
    return []
  }
}

/** Whether two values hold the same, member by member, with their keys in the same order. A file is only itself. */
export function isSame(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object') return false
  if (a instanceof Blob) return false
  const [members, others] = [Object.entries(a), Object.entries(b)]
  return (
    members.length === others.length &&
    members.every(([key, value], place) => key === others[place]?.[0] && isSame(value, others[place][1]))
  )
}

/** A new record with those of the keys that the record has itself, in the order of the keys. */
export function pickKeys<Source extends object, Key extends keyof Source>(
  record: Source,
  keys: readonly Key[],
): Pick<Source, Key>
export function pickKeys<Source extends object, Key extends keyof Source>(
  record: Source | null | undefined,
  keys: readonly Key[],
): Partial<Pick<Source, Key>>
export function pickKeys(record: Record<string, unknown> | null | undefined, keys: readonly string[]) {
  if (!record) return {}
  return Object.fromEntries(keys.filter(key => Object.hasOwn(record, key)).map(key => [key, record[key]]))
}
