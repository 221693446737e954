import { expect, it } from 'vitest'
import { timeLeft } from './timeLeft'

const opened = Date.parse('2025-08-01T08:00:00Z')
const at = (seconds: number) => opened + seconds * 1000
const endingAt = (seconds: number) => new Date(at(seconds)).toISOString()

it.each([
  { expired_at: endingAt(120), total: 120, now: 0, seconds: 120, percent: 100, because: 'it has just come' },
  {
    expired_at: endingAt(120),
    total: 120,
    now: 90.4,
    seconds: 29,
    percent: 24.2,
    because: 'whole seconds count',
  },
  {
    expired_at: endingAt(120),
    total: 120,
    now: 3600,
    seconds: 0,
    percent: 0,
    because: 'the phone was asleep',
  },
  {
    expired_at: endingAt(90),
    total: 60,
    now: 0,
    seconds: 90,
    percent: 50,
    because: 'a life can not be shorter than its rest',
  },
  {
    expired_at: endingAt(90),
    now: 0,
    seconds: 90,
    percent: 50,
    because: 'the usual life stands for an unknown one',
  },
  { now: 60, seconds: 120, percent: 66.7, because: 'without an end it counts from the opening' },
])('leaves $seconds s ($percent %): $because', ({ now, seconds, percent, because: _, ...activation }) => {
  const left = timeLeft(activation, opened, at(now))
  expect(left.seconds).toBe(seconds)
  expect(left.percent).toBeCloseTo(percent, 1)
})
