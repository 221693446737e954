import { BasinNames, SubBasinNames } from '@/core/tables/basins'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { CompanyNames } from '@/core/tables/companies'
import { ProvinceNames } from '@/core/tables/provinces'
import { StationStatusNames, StationTypeNames } from '@/core/tables/stations'
import { codeText } from '@/core/values/numbers'
import type { SourceRecord } from '@/reference/sourceRecord'
import { Studies } from '@/reference/studyAreas'

interface Filter {
  label: string
  /** What of a source the filter compares; no text where the source has none. */
  valueOf: (source: SourceRecord) => string
  /** Names by value, where the value is no name itself. */
  names?: CodeTable
}

export type FilterField = keyof typeof filterFields

const text = (value: unknown) => String(value ?? '')
const companyOf = ({ company }: SourceRecord) => codeText(company, 3)

/** By what the sources can be narrowed, in the order in which it is offered. */
export const filterFields = {
  state: { label: 'استان', valueOf: source => companyOf(source).slice(0, 2), names: ProvinceNames },
  company: { label: 'شرکت', valueOf: companyOf, names: CompanyNames },
  type: { label: 'نوع ایستگاه یا منبع', valueOf: ({ type }) => text(type), names: StationTypeNames },
  study: { label: 'محدوده مطالعاتی', valueOf: ({ study }) => text(study), names: Studies },
  aquifer: { label: 'نام آبخوان', valueOf: ({ aquifer }) => text(aquifer) },
  river: { label: 'نام رودخانه', valueOf: ({ river }) => text(river) },
  main: { label: 'حوضه آبریز اصلی', valueOf: ({ study }) => text(study).slice(0, 1), names: BasinNames },
  basin: { label: 'حوضه درجه دو', valueOf: ({ study }) => text(study).slice(0, 2), names: SubBasinNames },
  special: {
    label: 'ایستگاه مبنا',
    valueOf: ({ special }) => (Number(special) ? 'yes' : 'no'),
    names: { yes: 'بلی', no: 'خیر' },
  },
  status: { label: 'وضعیت', valueOf: ({ status }) => text(status), names: StationStatusNames },
} as const satisfies Record<string, Filter>

const filters: Record<FilterField, Filter> = filterFields
const fields = Object.keys(filters) as FilterField[]

export const filterLabels = Object.fromEntries(fields.map(field => [field, filters[field].label])) as Record<
  FilterField,
  string
>

const nameOf = ({ names }: Filter, value: string) => (names ? lookUp(names, value) : value)

/** How a filter field of a source reads; no text where it has no value or the value no name. */
export const filterTextOf = (field: FilterField, source: SourceRecord) =>
  nameOf(filters[field], filters[field].valueOf(source)) ?? ''

/** Names by value. As in every object, whole numbers come first and in their order. */
export type FilterOptions = Partial<Record<FilterField, CodeTable>>

function namesOfValues(filter: Filter, values: Iterable<string>): CodeTable {
  const names = Array.from(values, value => [value, nameOf(filter, value) ?? ''] as const)
  return Object.fromEntries(names.filter(([, name]) => name))
}

/** The choices of every field in which the sources differ. One that had choices before keeps them. */
export function filterOptions(sources: readonly SourceRecord[], former: FilterOptions = {}): FilterOptions {
  const options: FilterOptions = {}
  for (const field of fields) {
    const values = new Set(sources.map(filters[field].valueOf))
    values.delete('')
    const choices = values.size > 1 ? namesOfValues(filters[field], values) : former[field]
    if (choices) options[field] = choices
  }
  return options
}

/** The choice that stands for every source. */
export const allValues = 'all'

/** Whether a record tells its value at all: without the flag a source is neither a base station nor none. */
const isTold = (field: FilterField, { special }: SourceRecord) =>
  field !== 'special' || (special ?? null) !== null

export function filterSources(sources: readonly SourceRecord[], field: FilterField, value: string) {
  if (value === allValues) return sources
  const { valueOf } = filters[field]
  return sources.filter(source => valueOf(source) === value && isTold(field, source))
}
