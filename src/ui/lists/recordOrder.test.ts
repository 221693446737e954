/*
 * Checks sorting and grouping on plain arrays, with rows that tie or lack a value.
 */
import { expect, it } from 'vitest'
import { makeRows, sortRecords } from './recordOrder'

const old = { id: 1, rpt_at: '2024-03-01 08:00:00' }
const recent = { id: 2, rpt_at: '2024-05-01 08:00:00' }
const missing = { id: 3, rpt_at: undefined }
const empty = { id: 4, rpt_at: null }
const asRecent = { ...recent, id: 5 }

it.each([
  { descending: true, ids: [2, 5, 1, 3, 4] },
  { descending: false, ids: [1, 2, 5, 3, 4] },
])('leaves rows without a value last, and those of one time as they came: $ids', ({ descending, ids }) => {
  // Descending turns the comparison round, but a tie stays 0, so 2 comes before 5 both ways; 3 and
  // 4 are never compared.
  const sorted = sortRecords([missing, old, empty, recent, asRecent], row => row.rpt_at, descending)
  expect(sorted.map(({ id }) => id)).toEqual(ids)
})

// By code point پ (U+067E) would follow ت (U+062A); the Persian collator puts it right after ب.
it('sorts Persian names as people do', () => {
  const names = ['پل', 'چشمه', 'آبشار', 'بند', 'گلمکان', 'تنگه']
  const sorted = sortRecords(
    names.map(name => ({ name })),
    row => row.name,
    false,
  )
  expect(sorted.map(({ name }) => name)).toEqual(['آبشار', 'بند', 'پل', 'تنگه', 'چشمه', 'گلمکان'])
})

it('cuts a list into lines, the last one as long as it comes', () => {
  expect(makeRows(['a', 'b', 'c'])).toEqual([
    { rowId: 0, items: ['a', 'b'] },
    { rowId: 2, items: ['c'] },
  ])
})
