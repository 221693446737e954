/*
 * Runs `fetchRetry` on a fake clock against scripted answers and checks when each attempt starts
 * and how the whole ends. `ask` starts the fetch at once and hands back the growing list of
 * attempts with a promise of the outcome. The tests then run all timers before they await that
 * promise, because nothing else moves the clock.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { sleep } from '@/core/values/sleep'
import { checkFile } from './checkAnswer'
import { fetchRetry } from './fetchRetry'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Fetches one file from a server that gives these answers, one after the other; without one it stays silent. */
function ask(...answers: (Response | undefined)[]) {
  // Attempts are noted relative to this moment, so the expected times begin at 0.
  const start = Date.now()
  const attempts: { at: number; signal?: AbortSignal | null }[] = []
  const line = {
    sleep,
    check: (_: Request, response: Response) => checkFile(response),
    fetch: (_: Request, { signal }: RequestInit) => {
      attempts.push({ at: Date.now() - start, signal })
      const answer = answers.shift()
      if (answer) return Promise.resolve(answer)
      // Silence is a promise that settles only when the caller aborts, so it needs the signal that
      // came with the request.
      return new Promise<Response>((_, reject) =>
        signal?.addEventListener('abort', () => reject(signal.reason)),
      )
    },
  }
  // A rejection becomes the word 'failure', so it is handled from the start and can't surface
  // while the timers run.
  const outcome = fetchRetry(new Request('https://vesk.example/a.js'), line).then(
    response => response.status,
    () => 'failure',
  )
  return { attempts, outcome }
}
const answer = (status: number) => new Response('', { status })

it.each([
  { answers: [answer(200)], at: [0], ends: 200, because: 'the first answer is fine' },
  {
    answers: [answer(404), answer(500), answer(200)],
    at: [0, 1000, 3000],
    ends: 200,
    because: 'the last is fine',
  },
  {
    answers: [answer(404), answer(404), answer(404)],
    at: [0, 1000, 3000],
    ends: 'failure',
    because: 'none is',
  },
  { answers: [undefined, answer(200)], at: [0, 26_000], ends: 200, because: 'silence ends after 25 s' },
])('asks after $at ms and ends with $ends: $because', async ({ answers, at, ends }) => {
  const { attempts, outcome } = ask(...answers)
  await vi.runAllTimersAsync()

  expect(await outcome).toBe(ends)
  // Answers here come at once, so the times add up from the rests: 0, then 1000, then 1000 + 2000
  // = 3000. Silence adds its 25 s before the first rest: 25 000 + 1000 = 26 000.
  expect(attempts.map(attempt => attempt.at)).toEqual(at)
})

/** A file whose portions come after these milliseconds; without an end it stands still after the last. */
function fileArriving(delays: number[], hasEnd: boolean) {
  const body = new ReadableStream({
    async start(controller) {
      for (const delay of delays) {
        await sleep(delay)
        controller.enqueue(new Uint8Array(1))
      }
      if (hasEnd) controller.close()
    },
  })
  return new Response(body)
}

it('leaves a large file the time that it needs, but gives up one that stands still', async () => {
  // This takes 60 s in all, but no gap is longer than 20 s, so one attempt is enough.
  const slow = ask(fileArriving([20_000, 20_000, 20_000], true))
  const still = ask(fileArriving([20_000], false), answer(200))
  await vi.runAllTimersAsync()

  expect([await slow.outcome, slow.attempts.length]).toEqual([200, 1])
  // The portion at 20 s starts the wait anew: 20 000 + 25 000 of standstill + 1000 of rest = 46
  // 000.
  expect([await still.outcome, still.attempts.map(attempt => attempt.at)]).toEqual([200, [0, 46_000]])
})
