/*
 * Counts how often the work runs while `navigator.onLine` changes between and during the calls.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { onceOnline } from './onceOnline'

afterEach(() => void vi.unstubAllGlobals())

it.each([
  { line: [true, true, true], times: 1, because: 'once is enough' },
  { line: [false, true, true], times: 1, because: 'the line comes later' },
  { line: [true, false, true, true], times: 2, because: 'it was lost on the way' },
])('works $times times over the line $line: $because', async ({ line, times }) => {
  const state = { onLine: line[0] }
  vi.stubGlobal('navigator', state)
  const work = vi.fn(async () => {})
  const workOnce = onceOnline(work)

  for (const onLine of line) {
    // Each call starts under the state set in the round before and ends under this one's. With
    // true, false, true, true, the second call ends offline and clears the work, the third returns
    // at once and the fourth works again.
    const end = workOnce()
    state.onLine = onLine
    await end
  }

  expect(work).toHaveBeenCalledTimes(times)
})
