/*
 * Checks how stored tools become the meters offered in a report, and how the propellers of one of
 * them are found by its id.
 */
import { expect, it } from 'vitest'
import { currentMetersOf, propellersOf } from './currentMeters'

const now = '2025-08-03 09:30:00'
const meter = { type: 'molina', name: 'مولینه' }
const unknown = { number: 'ندارد', code: 'ندارد', manufacturer: 'نامشخص' }

it('names each current meter by what tells it from the others, and marks an old calibration', () => {
  // Each meter has one known mark at most, so each case shows a different fallback. The last tool
  // is of another type and must drop out. Against `now`, the first calibration ended the day
  // before and the second ends the day after.
  const tools = {
    key: 'Tools',
    0: { ...meter, ...unknown, id: 1, number: 'CM-7', expired_at: '2025-08-02' },
    1: { ...meter, ...unknown, id: 2, code: '861', expired_at: '2025-08-04' },
    2: { ...meter, ...unknown, id: 3, manufacturer: 'آبسنج' },
    3: { ...meter, ...unknown, id: 4, operator: 'رحیمی' },
    4: { ...meter, ...unknown, id: 5 },
    5: { id: 6, type: 'ph', name: 'پی‌اچ‌متر', number: 'PH-20' },
  }
  expect(currentMetersOf(tools, now).map(({ value, name }) => `${value}: ${name}`)).toEqual([
    '1: مولینه - ش.ا:CM-7 - منقضی شده',
    '2: مولینه - ش.ب:861',
    '3: مولینه - شرکت:آبسنج',
    '4: مولینه - کاربر:رحیمی',
    '5: مولینه',
  ])
  expect(currentMetersOf(undefined, now)).toEqual([])
})

it('finds the propellers of a meter, also those that came as a text', () => {
  const formula = [{ index: '1', lower: '0', upper: '5', last: '1', a: '0.25', b: '0' }]
  // The list is stored here as JSON text, yet must give the same ranges as a list would.
  const fans = JSON.stringify([{ fan_num: '1', calibration: '812', formula }])
  const meters = [{ value: '1', name: 'مولینه', fans }]

  expect([...propellersOf(meters, '1')]).toEqual([['1', formula]])
  expect(propellersOf(meters, '2').size).toBe(0)
})
