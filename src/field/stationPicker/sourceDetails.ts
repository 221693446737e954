/*
 * Turns a source into labelled rows of text for display. A fixed table gives each row its label, a
 * condition for being shown and a way to read its text. `sourceDetails` drops the rows whose
 * condition fails before it reads any text, and keeps the order of the table.
 */
import type { SourceRecord } from '@/reference/sourceRecord'
import { filterFields, filterTextOf, type FilterField } from './filterFields'
import { searchFields } from './sourceSearch'

interface Detail {
  label: string
  textOf: (source: SourceRecord) => string
  isShown: (source: SourceRecord) => boolean
}

/**
 * Only null, undefined and empty text count as missing; 0 and false are values and get a row.
 */
const has = (field: keyof SourceRecord) => (source: SourceRecord) => (source[field] ?? '') !== ''

const stored = (field: keyof SourceRecord, label: string): Detail => ({
  label,
  // Relies on `isShown` having been asked before: a missing value would read as "undefined" or
  // "null" here.
  textOf: source => String(source[field]),
  isShown: has(field),
})
/**
 * Without a condition the row is shown even where the source has no value, and its text is then
 * empty.
 */
const named = (field: FilterField, isShown: Detail['isShown'] = () => true): Detail => ({
  label: filterFields[field].label,
  textOf: source => filterTextOf(field, source),
  isShown,
})

const isBaseStation = (source: SourceRecord) => filterFields.special.valueOf(source) === 'yes'
/** Type codes from here on mean wells, springs and the like. */
const firstNonStation = 30

const details: readonly Detail[] = [
  named('status', has('status')),
  stored('id', searchFields.id),
  named('state'),
  named('company', has('company')),
  named('main'),
  named('basin'),
  named('study'),
  stored('study', 'کد محدوده'),
  stored('aquifer', filterFields.aquifer.label),
  stored('river', filterFields.river.label),
  stored('code', searchFields.code),
  {
    ...named('special', isBaseStation),
    // Has to follow the spread, whose `textOf` it replaces. A flagged well of type 42 keeps its
    // row but gets no answer.
    textOf: source => (Number(source.type) < firstNonStation ? filterTextOf('special', source) : ''),
  },
  stored('village', searchFields.village),
  stored('tamab', searchFields.tamab),
  stored('lng', searchFields.lng),
  stored('lat', searchFields.lat),
  stored('alt', 'ارتفاع از سطح دریا'),
]

/** What the picker shows of the chosen source, row by row. */
export const sourceDetails = (source: SourceRecord) =>
  details
    .filter(({ isShown }) => isShown(source))
    .map(({ label, textOf }) => ({ label, text: textOf(source) }))
