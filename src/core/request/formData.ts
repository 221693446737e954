/** What a caller may post: texts, numbers, flags, files, and lists and records of these. */
export type RequestData = Record<string, unknown>

const isPlain = (value: unknown) =>
  typeof value !== 'object' || value instanceof Blob || value instanceof Date

/**
 * The multipart form of a record, named as the server reads it: a list as `key[]`, a record as `key[member]`.
 * A list of records is numbered, `key[0][member]`, or the server would take each member for an entry.
 * A field without a value is left out, which tells the server "not sent" instead of "empty".
 */
export function toFormData(data: RequestData) {
  const form = new FormData()

  const add = (name: string, value: unknown) => {
    if (value === null || value === undefined) return
    if (value instanceof Blob) form.append(name, value)
    else if (value instanceof Date) form.append(name, value.toISOString())
    else if (Array.isArray(value))
      value.forEach((item, index) => add(isPlain(item) ? `${name}[]` : `${name}[${index}]`, item))
    else if (typeof value === 'object')
      Object.entries(value).forEach(([member, item]) => add(`${name}[${member}]`, item))
    else form.append(name, String(value))
  }

  Object.entries(data).forEach(([name, value]) => add(name, value))
  return form
}

export function hasFiles(form: FormData) {
  return [...form.values()].some(value => value instanceof Blob)
}
