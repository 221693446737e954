/*
 * Checks the filter on three small records: which choices it offers, which sources a choice
 * leaves, and how a value reads. The records mix numbers with texts and leave fields out, so the
 * same three also cover padded codes, missing values and codes without a name.
 */
import { describe, expect, it } from 'vitest'
import type { SourceRecord } from '@/reference/sourceRecord'
import { filterOptions, filterSources, filterTextOf, type FilterField } from './filterFields'

const station: SourceRecord = {
  id: 1,
  type: 21,
  company: '010',
  study: 6001,
  river: 'کشف رود',
  special: 1,
  status: 1,
}
const well: SourceRecord = {
  id: 2,
  type: 42,
  company: 120,
  study: '4201',
  aquifer: 'constructor',
  special: 0,
}
const unknown: SourceRecord = { id: 3, type: '42', company: 10, study: 9999 }
const sources = [well, station, unknown]

describe('the choices of the filter', () => {
  it('offers what the sources differ in, by names and in the order of the codes', () => {
    const options = filterOptions(sources)

    // Aquifer, river and status are absent because only one record fills each, and a single value
    // leaves nothing to choose.
    expect(Object.keys(options)).toEqual(['state', 'company', 'type', 'study', 'main', 'basin', 'special'])
    expect(options.state).toEqual({ '01': 'تهران', 12: 'اصفهان' })
    expect(Object.keys(options.study ?? {})).toEqual(['4201', '6001']) // 9999 has no name
    expect(options.special).toEqual({ yes: 'بلی', no: 'خیر' })
  })

  it('keeps what it offered before a source went away', () => {
    // With the well alone no field has two values, so these choices can come only from the former
    // options.
    const former = filterOptions(sources)
    expect(filterOptions([well], former)).toEqual(former)
    expect(filterOptions([well])).toEqual({})
  })
})

it.each<{ field: FilterField; value: string; ids: number[] }>([
  { field: 'study', value: 'all', ids: [2, 1, 3] },
  { field: 'state', value: '01', ids: [1, 3] },
  { field: 'company', value: '010', ids: [1, 3] },
  { field: 'type', value: '42', ids: [2, 3] },
  { field: 'main', value: '6', ids: [1] },
  { field: 'basin', value: '42', ids: [2] },
  { field: 'aquifer', value: 'constructor', ids: [2] },
  { field: 'special', value: 'yes', ids: [1] },
  { field: 'special', value: 'no', ids: [2] },
])('narrows by $field $value to $ids', ({ field, value, ids }) => {
  // The third source has no flag. Its filter value is "no" like the well's, yet neither case of
  // `special` may return it.
  expect(filterSources(sources, field, value).map(({ id }) => id)).toEqual(ids)
})

it('names only what a table holds', () => {
  expect(filterTextOf('company', well)).toBe('شرکت آب منطقه‌ای اصفهان')
  expect(filterTextOf('aquifer', well)).toBe('constructor')
  // No study has this code, but every plain object inherits a property of that name, which the
  // lookup must not return.
  expect(filterTextOf('study', { ...well, study: 'constructor' })).toBe('')
  expect(filterTextOf('state', { ...well, company: null })).toBe('')
})
