/*
 * Checks which queries let a row show, going by its texts taken together.
 */
import { expect, it } from 'vitest'
import { searchFor } from './recordSearch'

/**
 * Written with the Arabic ك and ي, while the queries use the Persian letters, so only folding both
 * sides makes them meet.
 */
const name = 'سد كيان (شمالي)'

it.each([
  { query: 'کیان', shows: true, because: 'any keyboard finds it' },
  { query: '۱۲', shows: true, because: 'any digits find it' },
  { query: ' کیان ', shows: true, because: 'blanks around it say nothing' },
  { query: '(', shows: false, because: 'one character finds nothing' },
  { query: '(شم', shows: true, because: 'signs stand for themselves' },
  { query: 'ک.ان', shows: false, because: 'a point is a point' },
  { query: '', shows: true, because: 'nobody searches' },
])('"$query" shows the row: $shows, because $because', ({ query, shows }) => {
  // The number is searched as text: ۱۲ is found at the end of 2112.
  expect(searchFor(query)(name, null, 2112)).toBe(shows)
})

it('never hides a row that has no text to search', () => {
  expect(searchFor('کیان')(null, undefined, '')).toBe(true)
})
