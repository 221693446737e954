import { cellNumber, cellText, cellYesNo, type Cell } from '@/census/fields/cells'
import { CensusFilterFields, fieldOf } from '@/census/fields/fields'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { classOf, ValueClasses } from '@/census/fields/valueClasses'
import { BasinNames, SubBasinNames } from '@/core/tables/basins'
import { lookUp } from '@/core/tables/codeTable'
import type { Dataset } from './dataset'

/** One value that sources can be narrowed down to. */
export interface FilterOption {
  value: string
  name: string
}
export type FilterOptions = Record<string, FilterOption[]>

/** A study area's code begins with those of its basins. */
const basins = {
  main: (study: Cell) => lookUp(BasinNames, cellText(study).slice(0, 1)),
  basin: (study: Cell) => lookUp(SubBasinNames, cellText(study).slice(0, 2)),
}
const isBasin = (field: string): field is keyof typeof basins => Object.hasOwn(basins, field)

/** By which value a source is found in a field: its class, yes or no, or what its cell says. */
function readerOf(type: DatasetType, field: string): (cell: Cell) => string | undefined {
  const classes = lookUp(ValueClasses, field)
  if (classes) return cell => classOf(classes, cellNumber(cell))?.[0]
  return fieldOf(type, field)?.kind === 'yesNo' ? cellYesNo : cellText
}

/** The filter value of each row; nothing where the field is none to filter by. */
export function filterValues(dataset: Dataset, field: string) {
  if (!Object.hasOwn(CensusFilterFields[dataset.sourceType], field)) return undefined
  return isBasin(field)
    ? dataset.map('study', basins[field])
    : dataset.map(field, readerOf(dataset.sourceType, field))
}

function nameOf(type: DatasetType, field: string, value: string) {
  const valueClass = lookUp(ValueClasses, field)?.find(([code]) => code === value)
  return valueClass?.[2] ?? lookUp(fieldOf(type, field)?.names ?? {}, value) ?? value
}

const { compare } = new Intl.Collator('fa')

/** What users may choose from: the values of each field in which the sources differ. */
export function filterOptions(dataset: Dataset): FilterOptions {
  const type = dataset.sourceType
  const options = Object.keys(CensusFilterFields[type]).map(field => {
    const values = [...new Set(filterValues(dataset, field)?.values)].filter(value => value !== undefined)
    const sorted = values.filter(Boolean).sort(compare)
    return [field, sorted.map(value => ({ value, name: nameOf(type, field, value) }))] as const
  })
  return Object.fromEntries(options.filter(([, values]) => values.length > 1))
}
