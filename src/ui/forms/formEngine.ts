import { isSame } from '@/core/values/records'
import { normalizePersian } from '@/core/values/text'
import { ValidationMessages } from '@/core/values/validationMessages'
import { required, type Failure, type Rules } from '@/core/values/validators'
import { choicesOf } from './choices'
import type { Field, FieldName, FieldsOf } from './field'

/** How a form takes over the values of a record. */
export interface Intake {
  /** Whether a value fills its field. */
  fills: (value: unknown) => boolean
  /** A value as the form keeps it. */
  asStored: (value: unknown) => unknown
}

export const asTexts: Intake = {
  fills: value => Boolean(value) || value === 0 || value === false,
  asStored: value => {
    if (typeof value === 'boolean') return value ? '1' : '0'
    if (typeof value === 'number') return String(value)
    return Array.isArray(value) ? JSON.stringify(value) : value
  },
}

export const asTheyAre: Intake = { fills: Boolean, asStored: value => value }

export const fieldNamesOf = <Fields extends object>(fields: Fields) =>
  Object.keys(fields) as FieldName<Fields>[]

type InitialValue<Data, Source> = (field: FieldName<Data>, record: Source) => unknown

const valueIn = (record: unknown, field: string) =>
  record && typeof record === 'object' ? (record as Record<string, unknown>)[field] : undefined

/** The form's data, filled from a record where that or its `info` has a value. */
export function fillFromRecord<Data extends object, Source extends object>(
  empty: Data,
  record: Source | null | undefined,
  { fills, asStored }: Intake,
  getInitData?: InitialValue<Data, Source>,
): Data {
  const data = { ...empty }
  if (!record) return data
  for (const field of fieldNamesOf(empty)) {
    const value = valueIn(record, field) || valueIn(valueIn(record, 'info'), field)
    if (!fills(value)) continue
    data[field] = (getInitData?.(field, record) || asStored(value)) as Data[typeof field]
  }
  return data
}

const isChoice = ({ type }: Field) => type === 'checklist' || type === 'select'

/** Whether a field can have this value now: it is asked for, and doesn't offer other choices by now. */
export function takesValue(field: Field, value: unknown) {
  const { shown, keepsValue, orders } = field
  if (shown === false) return Boolean(keepsValue)
  return !isChoice(field) || !orders || !value || orders.some(code => String(code) === String(value))
}

/** Whether a field can have its former answer back. Of changed choices it must be one. */
export const takesBack = (field: Field, answer: unknown) =>
  takesValue(field, answer) &&
  (!isChoice(field) ||
    choicesOf(field.options).some(
      ({ value }) => normalizePersian(value) === normalizePersian(String(answer)),
    ))

/** Fields that still hold a value which they can't have any more. */
export const fieldsToEmpty = <Data extends object>(data: Data, fields: FieldsOf<Data>) =>
  fieldNamesOf(data).filter(name => data[name] && !takesValue(fields[name] ?? {}, data[name]))

/** What is left of these answers once every hidden question has lost its own, which may hide others. */
export function settledAnswers<Data extends object>(
  fieldsAfter: (answers: Data) => FieldsOf<Data>,
  answers: Data,
): Data {
  const hidden = fieldsToEmpty(answers, fieldsAfter(answers))
  if (!hidden.length) return answers
  return settledAnswers(fieldsAfter, {
    ...answers,
    ...Object.fromEntries(hidden.map(name => [name, ''])),
  })
}

/** Every field's rules, in the order of the data. That a required field is filled needs no rule of its own. */
export function addRequiredRules<Data extends object>(
  data: Data,
  rules: Rules<Data>,
  isRequired: (field: FieldName<Data>) => boolean | undefined,
): Rules<Data> {
  const all: Rules<Data> = {}
  for (const field of fieldNamesOf(data)) {
    all[field] = { required: value => !isRequired(field) || required(value), ...rules[field] }
  }
  return all
}

/** The sentence of each failing field, that of the first rule that it breaks; `true` for a rule without one. */
export function messageOfEachField<Data>(failures: readonly Failure<Data>[]) {
  const messages: { [Field in keyof Data]?: string | true } = {}
  for (const { $property, $validator } of failures)
    messages[$property] ??= ValidationMessages[$validator] ?? true
  return messages
}

/** The new fields, but the former object for each that didn't change: only the others are drawn anew. */
export function reuseUnchangedFields<Fields extends object>(
  former: Fields | undefined,
  next: Fields,
): Fields {
  if (!former) return next
  if (isSame(former, next)) return former
  const fields = { ...next }
  for (const name of fieldNamesOf(fields)) if (isSame(former[name], next[name])) fields[name] = former[name]
  return fields
}
