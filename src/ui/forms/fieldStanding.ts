import type { Field } from './field'
import { isEmpty } from './fieldValues'

/**
 * How a field stands, as the class that shows it. `Err` tells whether its rules fail; it is undefined where
 * nobody judges the field.
 *
 * | Err       | empty      | filled                             |
 * |-----------|------------|------------------------------------|
 * | yes       | is-missing | is-error                           |
 * | no        |            | is-valid if required, or `Success` |
 * | undefined |            | is-valid if `Success`              |
 */
export function standingOf(field: Field, value: unknown, Err?: boolean | string) {
  if (Err) return isEmpty(value) ? 'is-missing' : 'is-error'
  if (isEmpty(value)) return undefined
  return field.Success || (field.required && Err === false) ? 'is-valid' : undefined
}
