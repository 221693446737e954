/*
 * Checks against the browser's real caches when a page of the server gives way to the stored
 * build. Each test starts with one stored page, and most mark its build as whole. Then they move
 * the date or change what the stubbed `fetch` brings, and ask `isHeldBack` again. The note of a
 * page's first arrival lives in a cache, so it carries over between calls within a test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { markWholeBuild, pageAddress } from './builds'
import { StaticCache } from './cacheNames'
import { isHeldBack } from './heldBack'

const hour = 60 * 60 * 1000
/**
 * A body can be read once, so each question gets a new response. The build's name in the script
 * address is what tells pages apart.
 */
const pageOf = (build: string) =>
  new Response(`<script src="/assets/index-${build}.js"></script>`, {
    headers: { 'Content-Type': 'text/html' },
  })

/** What the line brings when the worker tries the main script of a new page. */
const line = vi.fn<typeof fetch>()

beforeEach(async () => {
  // Only the date is faked; real timers and cache work go on as usual.
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.stubGlobal(
    'fetch',
    line.mockImplementation(async () => new Response('a script')),
  )
  // This also drops the arrival note of the test before.
  for (const name of await caches.keys()) await caches.delete(name)
  await (await caches.open(StaticCache)).put(pageAddress, pageOf('stored'))
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

it('lets the page of another build wait for a day while a whole one is stored', async () => {
  await markWholeBuild(StaticCache)

  expect(await isHeldBack(pageOf('new'))).toBe(true)
  vi.setSystemTime(Date.now() + 23 * hour)
  expect(await isHeldBack(pageOf('new'))).toBe(true)
  // 23 + 2 = 25 hours since the first arrival, so the day is over and the answer hangs on whether
  // the script comes.
  vi.setSystemTime(Date.now() + 2 * hour)
  expect(await isHeldBack(pageOf('new'))).toBe(false)
  // Other files replace the note, so the day starts again.
  expect(await isHeldBack(pageOf('newer'))).toBe(true)
})

it.each<{ answer: () => Promise<Response>; because: string }>([
  { answer: async () => new Response('', { status: 404 }), because: 'the server lacks its files' },
  {
    answer: async () => new Response('', { headers: { 'Content-Type': 'text/html' } }),
    because: 'a network asks for a sign-in',
  },
  { answer: async () => Promise.reject(new TypeError()), because: 'the line breaks off' },
])('lets it wait after that day too where $because', async ({ answer }) => {
  await markWholeBuild(StaticCache)
  // This first call leaves the note from which the day is counted.
  await isHeldBack(pageOf('new'))
  vi.setSystemTime(Date.now() + 25 * hour)
  line.mockImplementation(answer)

  expect(await isHeldBack(pageOf('new'))).toBe(true)
  expect(line).toHaveBeenLastCalledWith('/assets/index-new.js', expect.objectContaining({ cache: 'reload' }))
})

it.each([
  { page: pageOf('stored'), isWhole: true, because: 'its files are here' },
  { page: pageOf('new'), isWhole: false, because: 'the stored one lacks files too' },
  { page: new Response('%PDF /assets/a.js'), isWhole: true, because: 'a document is not the app' },
  { page: pageOf('new'), isWhole: true, isFull: true, because: 'a full device could wait for good' },
])('opens the page of the server at once: $because', async ({ page, isWhole, isFull }) => {
  if (isWhole) await markWholeBuild(StaticCache)
  // Without a note the arrival counts as 0, which is far more than a day ago, so the script is
  // tried at once, and it comes.
  if (isFull) vi.spyOn(Cache.prototype, 'put').mockRejectedValue(new DOMException('', 'QuotaExceededError'))

  expect(await isHeldBack(page)).toBe(false)
})
