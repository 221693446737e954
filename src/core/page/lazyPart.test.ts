/*
 * Loads a part whose first fetch fails, once through a tap, which shows a toast, and once through
 * awaitPart, which waits silently and tries again.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { lazyPart } from './lazyPart'
import { toasts } from './toast'

beforeEach(() => {
  toasts.length = 0
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

const lostOnce = () =>
  vi.fn().mockRejectedValueOnce(new TypeError('Failed to fetch')).mockResolvedValue('map')

it('says that a part could not be fetched, and fetches it at the next tap, once for all', async () => {
  const load = lostOnce()
  const { openPart } = lazyPart(load)

  expect(await openPart()).toBeUndefined()
  expect(toasts).toHaveLength(1)
  // The second call loads anew, the third gets the promise that was kept, hence two loads for
  // three calls.
  expect([await openPart(), await openPart()]).toEqual(['map', 'map'])
  expect(load).toHaveBeenCalledTimes(2)
})

it('tries without a word until a part is there that shows by itself', async () => {
  const { awaitPart } = lazyPart(lostOnce())
  const part = awaitPart()
  // Long enough for the pause of 30 seconds after the failure.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await part).toBe('map')
  expect(toasts).toEqual([])
})
