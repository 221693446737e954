/*
 * Runs the polling loop and its hook on fake timers, so that seconds of waiting pass at once. The
 * first two tests drive the plain loop; the others go through a Vue effect scope, because the hook
 * ends its polling when the scope around it is disposed.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { RequestBusy } from './requestStore'
import { pollServer, usePolling } from './usePolling'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The async variant also lets promises settle between timers. The loop sets its next timeout only
 * after the loader's answer has been awaited.
 */
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)

/** The hook on a screen that can be closed. */
function openScreen(fetch: () => unknown) {
  const screen = effectScope()
  const { setFetch } = screen.run(() => usePolling(fetch)) as ReturnType<typeof usePolling>
  return { setFetch, close: () => screen.stop() }
}

it('asks every 500 ms until the road is free', async () => {
  const fetch = vi.fn().mockResolvedValue(undefined).mockResolvedValueOnce(RequestBusy)
  pollServer(fetch)

  await pass(499)
  expect(fetch).not.toHaveBeenCalled()
  await pass(501)
  expect(fetch).toHaveBeenCalledTimes(2)
  await pass(5000)
  expect(fetch).toHaveBeenCalledTimes(2)
})

it('stops and logs when the loader throws', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const failure = new Error('no such table')
  const fetch = vi.fn(() => {
    throw failure
  })
  pollServer(fetch)

  await pass(5000)
  expect(fetch).toHaveBeenCalledOnce()
  expect(log).toHaveBeenCalledWith(expect.any(String), failure)
  log.mockRestore()
})

it('never runs two calls at once, not even when started anew', async () => {
  let running = 0
  let most = 0
  const fetch = vi.fn(async () => {
    most = Math.max(most, ++running)
    await new Promise(resolve => setTimeout(resolve, 1200))
    running--
  })
  const { setFetch } = openScreen(fetch)

  setFetch()
  setFetch() // leaves no first timer behind
  // The loader starts at 500 ms and runs until 1700. The start at 600 finds it busy at 1100 and
  // 1600, and calls it again at 2100: two calls, never overlapping.
  await pass(600)
  setFetch() // while the loader runs: it runs once more afterwards
  await pass(10_000)

  expect(most).toBe(1)
  expect(fetch).toHaveBeenCalledTimes(2)
})

it('ends with the screen', async () => {
  const fetch = vi.fn(() => RequestBusy)
  const { setFetch, close } = openScreen(fetch)
  setFetch()
  // The busy answer at 500 ms leaves a next timer pending, which closing has to clear.
  await pass(500)

  close()
  setFetch() // a step that the screen was still waiting for
  await pass(5000)
  expect(fetch).toHaveBeenCalledOnce()
})
