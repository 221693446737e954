/*
 * Checks that callers share one run of the work and that `goOn` repeats it only while something is
 * left.
 */
import { expect, it, vi } from 'vitest'
import { untilDone } from './untilDone'

it('begins once, goes on only with what is left, and never twice at a time', async () => {
  // The first run leaves 7, later ones 0.
  const work = vi.fn<() => Promise<number>>().mockResolvedValue(0).mockResolvedValueOnce(7)
  const { begin, goOn } = untilDone(work)

  expect(await Promise.all([begin(), goOn(), begin()])).toEqual([7, 7, 7])
  expect(await begin()).toBe(7)
  expect(work).toHaveBeenCalledOnce()

  expect(await Promise.all([goOn(), goOn()])).toEqual([0, 0])
  // Nothing is left, so this gets the finished run's result.
  expect(await goOn()).toBe(0)
  expect(work).toHaveBeenCalledTimes(2)
})
