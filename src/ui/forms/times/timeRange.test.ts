/*
 * Checks how bounds and the opening time of a picker are counted from now, and how a chosen time
 * is pulled between the bounds. Now goes in as a fixed text, as `BaseTime` or as an argument, so
 * no result depends on the real clock.
 */
import { expect, it } from 'vitest'
import { moveIntoRange, timeBoundsOf, timeRangeOf } from './timeRange'

const now = '2024-05-10 06:30:00'
const time = 'YYYY-MM-DD HH:mm:ss'

// A negative `max` puts the upper bound in the past: -15 years from 2024 gives 2009. Without a
// unit only the number 0 means now, so `{ min: 0 }` bounds below and leaves the top open.
it.each([
  { field: { str: 'minutes', min: 720, max: 0 }, lower: '2024-05-09 18:30:00', upper: now },
  { field: { str: 'years', min: 50, max: -15 }, lower: '1974-05-10 06:30:00', upper: '2009-05-10 06:30:00' },
  { field: { min: 0 }, lower: now, upper: '' },
  { field: {}, lower: '', upper: '' },
] as const)('$field allows $lower to $upper', ({ field, lower, upper }) => {
  expect(timeRangeOf({ ...field, format: time }, { BaseTime: now })).toMatchObject({ lower, upper })
})

it('puts the value of another field before what is counted from now', () => {
  const field = { str: 'days', min: 2, max: 0, format: time } as const
  const bounds = { BaseTime: now, MinTime: '2024-05-10 05:00:00', MaxTime: '2024-05-10 06:00:00' }

  expect(timeRangeOf(field, bounds)).toMatchObject({ lower: bounds.MinTime, upper: bounds.MaxTime })
})

it.each([
  { init: 'now', opensAt: now },
  { init: -35, opensAt: '1989-05-10 06:30:00' },
  { init: '2020-01-01 19:00:00', opensAt: '2020-01-01 19:00:00' },
  { init: undefined, opensAt: '' },
])('with init $init the picker opens at "$opensAt"', ({ init, opensAt }) => {
  expect(timeRangeOf({ str: 'years', init }, { BaseTime: now }).opensAt).toBe(opensAt)
})

it('counts both bounds in units of their own, "now" meaning now', () => {
  const limits = { format: 'YYYY-MM-DD', minStr: 'years', minNum: 1, maxStr: 'now', maxNum: 0 }

  expect(timeBoundsOf(now, limits)).toEqual({ lower: '2023-05-10', upper: '2024-05-10' })
})

it('moves the time of a chosen day into the range', () => {
  const range = { lower: '2024-05-09 18:30:00', upper: now, opensAt: '' }

  // 06:30 on 9 May lies before 18:30 of that day, so the lower bound replaces it. Texts compare
  // like times because the biggest unit stands first.
  expect(moveIntoRange('2024-05-09 06:30:00', range)).toBe(range.lower)
  expect(moveIntoRange('2024-05-10 19:00:00', range)).toBe(range.upper)
  expect(moveIntoRange('2024-05-09 20:00:00', range)).toBe('2024-05-09 20:00:00')
})
