/*
 * Checks the seconds and the percentage that a code has left against its age and a clock that may
 * disagree with it. The rows share one moment of arrival, and the smaller of the two remainders
 * wins.
 */
import { expect, it } from 'vitest'
import { timeLeft } from './timeLeft'

const came = Date.parse('2025-08-01T08:00:00Z')
const at = (seconds: number) => came + seconds * 1000
const endingAt = (seconds: number) => new Date(at(seconds)).toISOString()
const usual = { expired_at: endingAt(120), total: 120 }

// In the second row both remainders are 29.6 s, rounded down to 29, and 29 / 120 gives 24.2 %. The
// last row has no total, so 180 s count: 180 - 60 = 120, or 66.7 %.
it.each([
  { ...usual, age: 0, clock: 0, seconds: 120, percent: 100, because: 'it has just come' },
  { ...usual, age: 90.4, clock: 90.4, seconds: 29, percent: 24.2, because: 'whole seconds count' },
  { ...usual, age: 5, clock: 3600, seconds: 0, percent: 0, because: 'the phone was asleep' },
  { ...usual, age: 30, clock: -3600, seconds: 90, percent: 75, because: 'the clock was put back by an hour' },
  {
    ...usual,
    age: 120,
    clock: -3600,
    seconds: 0,
    percent: 0,
    because: 'it is over, whatever the clock says',
  },
  {
    ...usual,
    age: 1,
    clock: 6,
    seconds: 114,
    percent: 95,
    because: 'the clock was put right by some seconds',
  },
  {
    expired_at: endingAt(90),
    age: 0,
    clock: 0,
    seconds: 90,
    percent: 50,
    because: 'the usual life stands for an unknown one',
  },
  { age: 60, clock: 60, seconds: 120, percent: 66.7, because: 'without an end its age alone counts' },
])(
  'leaves $seconds s ($percent %): $because',
  ({ age, clock, seconds, percent, because: _, ...activation }) => {
    const left = timeLeft(activation, age, at(clock))
    expect(left.seconds).toBe(seconds)
    expect(left.percent).toBeCloseTo(percent, 1)
  },
)
