import type { CodeTable } from '@/core/tables/codeTable'
import { JalaliDate, type TimeValue } from '@/core/values/dates'
import { formatThousands } from '@/core/values/numbers'
import { plateText } from '@/core/values/text'

/** A record whose fields are only known by their names. */
type Source = Readonly<Record<string, unknown>>

/** Lists of fields, by how they are shown. */
export interface FieldsType {
  /** The screen's own `getTranslateValue` gives the text. */
  TranslateFiled?: readonly string[]
  DateFiled?: readonly string[]
  /** Shown only when greater than 0. */
  FloatNumberFiled?: readonly string[]
  /** Times of the server; `created_at`, `updated_at` and `deleted_at` are known as such. */
  ServerTimeField?: readonly string[]
  MaskFiled?: readonly string[]
  /** Times of a device. */
  DateTimeFiled?: readonly string[]
  /** The same to the second, where several may lie in one minute. */
  ExactTimeField?: readonly string[]
  JsonArrayField?: readonly string[]
  /** Above the table instead of in it; "brc" there is drawn as a barcode. */
  HeaderFiled?: readonly string[]
  NotShowField?: readonly string[]
  /** Shown even when empty. */
  ExistField?: readonly string[]
  /** The label stands over the value, each as wide as the table. */
  LargeField?: readonly string[]
}

export interface InformationOptions {
  /** Labels by field, in the order of the rows. */
  labels: CodeTable
  fields?: FieldsType
  translate?: (field: string, record: Source) => unknown
  /** The member in which a record keeps further fields. */
  infoKey?: string
  spacer?: string
}

const serverTimes = ['created_at', 'updated_at', 'deleted_at']

/** 0 is a value; an empty list, also as JSON text, is none. */
const isEmpty = (value: unknown) => value === false || ['', '[]'].includes(String(value ?? ''))

/** What a stored JSON text holds. A text that is none stands for itself. */
function parsed(value: unknown): unknown {
  try {
    return typeof value === 'string' ? JSON.parse(value) : value
  } catch {
    return value
  }
}

/** The records of a list, of one record, or of the JSON text of either. */
export function recordsOf(data: unknown): Source[] {
  return [parsed(data)]
    .flat()
    .filter((record): record is Source => Boolean(record) && typeof record === 'object')
}

type Format = (value: unknown, spacer: string) => unknown

/** The first kind that lists a field decides how it reads. */
const formats: readonly (readonly [keyof FieldsType, Format])[] = [
  ['DateFiled', value => JalaliDate.format(value as TimeValue)],
  ['FloatNumberFiled', value => (Number.isNaN(Number(value)) ? value : Number(value))],
  ['ServerTimeField', value => JalaliDate.formatServerTime(String(value))],
  ['MaskFiled', value => formatThousands(value as string)],
  ['DateTimeFiled', value => JalaliDate.format(value as TimeValue, 'jYYYY/jMM/jDD-HH:mm')],
  ['ExactTimeField', value => JalaliDate.format(value as TimeValue, 'jYYYY/jMM/jDD-HH:mm:ss')],
  ['JsonArrayField', (value, spacer) => [parsed(value)].flat().join(spacer)],
]

function fieldsOf(
  record: Source,
  { fields = {}, translate, infoKey = 'info', spacer = ' - ' }: InformationOptions,
) {
  const kinds = { ...fields, ServerTimeField: [...serverTimes, ...(fields.ServerTimeField ?? [])] }
  const is = (kind: keyof FieldsType, field: string) => Boolean(kinds[kind]?.includes(field))

  const nested = (parsed(record[infoKey]) ?? {}) as Source
  const valueOf = (field: string) => (isEmpty(record[field]) ? nested[field] : record[field])
  const isGiven = (field: string) => !isEmpty(valueOf(field))

  function textOf(field: string) {
    const value = valueOf(field)
    if (translate && is('TranslateFiled', field)) return String(translate(field, record) ?? '')
    if (field === 'car_tag') return plateText(value)
    if (isEmpty(value)) return ''
    const format = formats.find(([kind]) => is(kind, field))?.[1]
    return String(format?.(value, spacer) || value)
  }

  function hasRow(field: string) {
    if (is('HeaderFiled', field) || is('NotShowField', field)) return false
    if (is('FloatNumberFiled', field)) return Number(valueOf(field)) > 0
    return is('ExistField', field) || isGiven(field)
  }

  return { is, valueOf, isGiven, textOf, hasRow }
}

/** One record as a table to read: what stands above it, its rows, and its code for a barcode. */
export function informationOf(record: Source, options: InformationOptions) {
  const { is, valueOf, isGiven, textOf, hasRow } = fieldsOf(record, options)

  const rows = Object.entries(options.labels)
    .filter(([field]) => hasRow(field))
    .map(([field, label]) => ({ field, label, text: textOf(field), isLarge: is('LargeField', field) }))
  const heads = options.fields?.HeaderFiled?.filter(isGiven) ?? []

  return {
    rows,
    heads: heads.filter(field => field !== 'brc').map(textOf),
    barcode: heads.includes('brc') ? String(valueOf('brc')) : '',
    hasData: heads.length > 0 || rows.some(({ field }) => isGiven(field)),
  }
}
