import { JalaliDate } from '@/core/values/dates'
import type { Field } from '@/ui/forms/field'

type Fields = Readonly<Record<string, Field | undefined>>
export type TableRow = Readonly<Record<string, unknown>>

export interface Column extends Field {
  key: string
}

/** The fields that have a label and aren't hidden, in their order. */
export const columnsOf = (fields: Fields): Column[] =>
  Object.entries(fields).flatMap(([key, field]) =>
    field?.label && field.shown !== false ? { ...field, key } : [],
  )

/** What a row says in a column: dates as people read them, all else as it is stored. */
export function cellText(row: TableRow, { key, type, display = 'jYYYY/jMM/jDD' }: Column) {
  const value = row[key] ?? ''
  if (value === '') return '-'
  if (type !== 'date') return String(value)

  const day = JalaliDate.format(value as string, display)
  if (!day) console.warn('DynamicTable date format error:', value)
  return day || String(value)
}
