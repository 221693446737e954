/*
 * Reads stored plates and writes them back as parts, so that each row tests both directions at
 * once. Whatever is no whole plate must end as an empty list.
 */
import { expect, it } from 'vitest'
import { platePartsOf, readPlate } from './plate'

it.each([
  { stored: '["36","12","ب","345"]', parts: ['36', '12', 'ب', '345'], because: 'it is complete' },
  { stored: '["۳۶","۱۲","ب","۳۴۵"]', parts: ['36', '12', 'ب', '345'], because: 'digits are digits' },
  { stored: '["3","12","ب","345"]', parts: [], because: 'the region lacks a digit' },
  { stored: '["05","12","ب","345"]', parts: [], because: 'there is no such region' },
  { stored: '["36","00","ب","345"]', parts: [], because: 'plates count from 1' },
  { stored: '["36","12","ب","000"]', parts: [], because: 'plates count from 1' },
  { stored: '["36","12"]', parts: [], because: 'letter and number are missing' },
  { stored: '12 ب 345', parts: [], because: 'it is not JSON' },
  { stored: '{"region":"36"}', parts: [], because: 'it is no list' },
])('reads $stored as $parts: $because', ({ stored, parts }) => {
  // Unreadable text becomes an empty plate, and a readable one with a wrong part fails its
  // pattern; both give [].
  expect(platePartsOf(readPlate(stored))).toEqual(parts)
})
