/*
 * Checks the search from the typed text to the listed sources, and the words that tell equal names
 * apart. Entries come from `findableSources` and go on to `suggestSources` or `distinctionOf`,
 * which both compare the folded text prepared there.
 */
import { expect, it } from 'vitest'
import type { SourceRecord } from '@/reference/sourceRecord'
import { exampleSources } from './exampleSources.testing'
import { distinctionOf, findableSources, suggestSources, type SearchField } from './sourceSearch'

/**
 * 412 occurs in a code stored as text with leading zeros and in one stored as a number, while the
 * second source has no code at all.
 */
const sources: SourceRecord[] = [
  { id: 12, type: 21, name: 'کلات نادری', code: '00412', lat: 36.99 },
  { id: 120, type: 21, name: 'كلات علیا', tamab: 'KH-7' }, // with an Arabic kaf
  { id: 7, type: 21, name: 'پل سفید', code: 41200 },
]
const find = (field: SearchField, typed: string) =>
  suggestSources(findableSources(sources, field), typed).map(({ source }) => source.id)

it.each<{ field: SearchField; typed: string; ids: number[]; because: string }>([
  { field: 'name', typed: 'كلات', ids: [12, 120], because: 'an Arabic keyboard wrote the search' },
  { field: 'name', typed: ' علی ', ids: [120], because: 'blanks around it mean nothing' },
  { field: 'id', typed: '۱۲', ids: [12, 120], because: 'digits may be Persian' },
  { field: 'code', typed: '412', ids: [12, 7], because: 'texts and numbers are searched alike' },
  { field: 'code', typed: '', ids: [12, 7], because: 'a source without a code is not offered' },
  { field: 'tamab', typed: 'kh', ids: [120], because: 'capitals mean nothing' },
  { field: 'lat', typed: '36.9', ids: [12], because: 'positions are searched as they read' },
])('finds $ids for "$typed" in $field: $because', ({ field, typed, ids }) => {
  expect(find(field, typed)).toEqual(ids)
})

it('finds ten, and an eleventh that tells of others', () => {
  const entries = findableSources(exampleSources(50), 'name')
  // The search stops once it holds more than ten, so of 50 entries that all match the empty text
  // eleven come back.
  const found = suggestSources(entries, '').map(({ source }) => source.id)
  expect(found).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11])
})

it('tells sources apart whose names came as numbers', () => {
  const entries = findableSources(
    [1, 2].map(id => ({ id, name: 110, type: 11, code: id })),
    'name',
  )
  // Name and type agree and neither has a study, so the code is the first mark that separates
  // them.
  expect(entries.map(entry => distinctionOf(entry, entries))).toEqual(['کد 1', 'کد 2'])
})

it('names what tells sources apart that read the same, and no more', () => {
  const entries = findableSources(
    [
      { id: 1, name: 'صالح\u200cآباد', type: 11, study: 6001 },
      { id: 2, name: 'صالح آباد', type: 21, study: 6001 },
      { id: 3, name: 'صالح آباد', type: 21, study: 6002, code: '40003' },
      { id: 4, name: 'صالح آباد', type: 21, study: 6002, code: '40004' },
      { id: 5, name: 'صالح آباد', type: 21, study: 6002 },
      { id: 6, name: 'کلات', type: 11, study: 6001 },
    ],
    'name',
  )
  // Source 5 shares its type with 2 to 5 and its study with 3 to 5, has no code to offer, and so
  // ends with its id. Source 3 is alone once its code is told, so its id is left out. Source 6
  // shares its name with none and needs no words.
  expect(entries.map(entry => distinctionOf(entry, entries))).toEqual([
    'تبخیرسنجی',
    'هیدرومتری، قره قوم 1',
    'هیدرومتری، قره قوم 2، کد 40003',
    'هیدرومتری، قره قوم 2، کد 40004',
    'هیدرومتری، قره قوم 2، شناسه 5',
    '',
  ])
})
