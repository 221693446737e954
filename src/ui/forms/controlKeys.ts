import type { FieldName } from './fieldDefinition'

/**
 * A control reads its field's value once. A value that the form itself writes later shows in a new control,
 * so the field gets a new key then.
 */
export function controlKeys<Data extends object>(data: Data) {
  const seen = { ...data }
  const drawings = new Map<FieldName<Data>, number>()

  return {
    keyOf(field: FieldName<Data>) {
      if (data[field] !== seen[field]) drawings.set(field, (drawings.get(field) ?? 0) + 1)
      seen[field] = data[field]
      return `${field}-${drawings.get(field) ?? 0}`
    },

    /** Takes over what the user entered in a control, which therefore shows it already. */
    enter(field: FieldName<Data>, value: unknown) {
      seen[field] = data[field] = value as Data[typeof field]
    },
  }
}
