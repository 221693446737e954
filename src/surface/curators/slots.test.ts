/*
 * Checks when a reading can be taken and which slots of a date are offered. The current time is
 * passed in as text, so no test depends on the real clock.
 */
import { expect, it } from 'vitest'
import { isOpen, openSlots, type Slot } from './slots'

const morning: Slot = { prefix: 'm_', word: 'صبح', time: '06:30' }
const evening: Slot = { prefix: 'e_', word: 'عصر', time: '18:30' }

// The reading of 06:30 opens after 06:00 and closes 30 days after that opening, on 9 June at
// 06:00.
it.each([
  { now: '2024-05-10 06:00:00', open: false, because: 'its time has not come' },
  { now: '2024-05-10 06:00:01', open: true, because: 'it opens half an hour early' },
  { now: '2024-06-09 05:59:59', open: true, because: '30 days are not over' },
  { now: '2024-06-09 06:00:00', open: false, because: 'they are now' },
  { now: '2024-05-09 12:00:00', open: false, because: 'the day has not come' },
])('takes the morning of 10 May at $now: $open, because $because', ({ now, open }) => {
  expect(isOpen(morning, '2024-05-10', now)).toBe(open)
})

it('opens with the clock, and closes only with another date', () => {
  const slots = [morning, evening]
  const opened = (date: string, now: string, former?: ReturnType<typeof openSlots>) =>
    openSlots(slots, date, now, former)

  const atNoon = opened('2024-05-10', '2024-05-10 12:00:00')
  expect(atNoon.slots).toEqual([morning])
  const atNight = opened('2024-05-10', '2024-05-10 18:00:01', atNoon)
  expect(atNight.slots).toEqual(slots)
  // By now both slots are past their 30 days; only the former result of the same date keeps them.
  expect(opened('2024-05-10', '2024-06-20 12:00:00', atNight).slots).toEqual(slots)
  expect(opened('2024-05-11', '2024-06-20 12:00:00', atNight).slots).toEqual([])
})
