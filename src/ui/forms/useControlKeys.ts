import { shallowReactive, watch } from 'vue'
import type { FieldName } from './fieldDefinition'
import { namesOf } from './formEngine'

/**
 * A control reads its field's value once. A value that the form itself writes later shows in a new control,
 * so the field gets a new key then.
 */
export function useControlKeys<Data extends object>(data: Data) {
  type Field = FieldName<Data>
  const seen = { ...data }
  const drawings = shallowReactive(new Map<Field, number>())

  watch(data, () => {
    for (const field of namesOf(data)) {
      if (data[field] === seen[field]) continue
      seen[field] = data[field]
      drawings.set(field, (drawings.get(field) ?? 0) + 1)
    }
  })

  return {
    keyOf: (field: Field) => `${field}-${drawings.get(field) ?? 0}`,

    /** Takes over what the user entered in a control, which therefore shows it already. */
    enter(field: Field, value: unknown) {
      seen[field] = data[field] = value as Data[Field]
    },
  }
}
