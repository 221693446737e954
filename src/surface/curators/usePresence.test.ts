/*
 * Moves a faked clock through an evening and the next morning, with one instance carrying its
 * start from each check to the next, so their order matters.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { usePresence } from './usePresence'

afterEach(() => void vi.useRealTimers())

const morning = { prefix: 'm_', word: 'صبح', time: '06:30' } as const
const secondsAt = (time: string, presence: () => number) => {
  vi.setSystemTime(new Date(time))
  return presence()
}

it('counts from the opening, the last success, or the first reading of a new day', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-05-10 18:30:00') })
  const { presence, beginPresence } = usePresence([morning])
  expect(secondsAt('2024-05-10 18:35:00', presence)).toBe(300)
  beginPresence()
  expect(secondsAt('2024-05-10 18:36:00', presence)).toBe(60)
  // The new day's slot opens at 06:00, half an hour before its time, so 06:01 gives 60.
  expect(secondsAt('2024-05-11 06:01:00', presence)).toBe(60)
  // An hour before that opening the difference is -3600, which is held at 0.
  expect(secondsAt('2024-05-11 05:00:00', presence)).toBe(0)
})
