import { beforeEach, expect, it } from 'vitest'
import type { CacheProgress } from '@/core/page/siteSetting'
import { createDownloadManager } from './downloadManager'

const cacheName = 'DownloadTest'
const paths = ['/1', '/2', '/3', '/4', '/5', '/6', '/7']
const asRequest = (path: string) => new Request(new URL(path, location.href))

beforeEach(() => caches.delete(cacheName))

/** A manager whose server answers each file when the test says so, and never lets a failed attempt rest. */
function connect(storage: Pick<CacheStorage, 'open'> = caches) {
  const asked: string[] = []
  const answers = new Map<string, (response: Response) => void>()
  const told: CacheProgress[] = []
  const manager = createDownloadManager({
    caches: storage,
    getCacheName: () => cacheName,
    // Reads a clone, because a body can be read only once and the stored answer may still go to a
    // page.
    isCurrent: async (_, stored) => (await stored.clone().text()) !== 'outdated',
    check: async (_, response) => response,
    // Short pauses end at once, so a further attempt follows without delay; those of 25 seconds or
    // more never end, so nothing that waits for them happens during a test.
    sleep: milliseconds => (milliseconds < 25_000 ? Promise.resolve() : new Promise(() => {})),
    // Keeps a copy, so a later change to the same object can't alter what was recorded.
    tellPages: progress => told.push({ ...progress }),
    fetch: ({ url, cache }) => {
      const path = new URL(url).pathname
      asked.push(cache === 'reload' ? `${path} anew` : path)
      return new Promise(resolve => answers.set(path, resolve))
    },
  })

  /** Waits until the file is asked for. */
  async function answer(path: string, status = 200) {
    await expect.poll(() => answers.has(path)).toBe(true)
    answers.get(path)?.(new Response(path, { status }))
    // Forgetting the request makes the next call for this path wait until it is asked for again,
    // which is how a test fails several attempts in a row.
    answers.delete(path)
  }
  return { ...manager, asked, answer, told }
}

it('fetches five files at a time, what a page waits for first, and each only once', async () => {
  const { get, preCache, asked, answer, told } = connect()
  const all = preCache('runtime', paths)
  await expect.poll(() => asked).toEqual(paths.slice(0, 5))

  // `/7` is still waiting for its turn and `/1` is already under way; neither may cause a second
  // request.
  const wanted = [get(asRequest('/7')), get(asRequest('/7')), get(asRequest('/1'))]
  await new Promise(resolve => setTimeout(resolve, 50)) // they look into the cache first
  await answer('/1')
  // The place that `/1` frees goes to `/7`, ahead of `/6`, which was queued earlier but has no
  // page waiting.
  await expect.poll(() => asked.slice(5)).toEqual(['/7'])
  for (const path of paths.slice(1)) await answer(path)

  expect(await Promise.all(wanted.map(async response => (await response).text()))).toEqual(['/7', '/7', '/1'])
  expect(await all).toEqual([])
  expect(asked).toHaveLength(7)
  expect(told.map(({ type, done, total }) => [type, done, total])).toEqual([
    ['CACHE_PROGRESS', 5, 7],
    ['CACHE_PROGRESS', 7, 7],
    ['CACHE_FINISHED', 7, 7],
  ])
})

it('names a file that failed three times, and counts stored ones at once', async () => {
  const { get, preCache, asked, answer, told } = connect()
  const cache = await caches.open(cacheName)
  await cache.put('/1', new Response('stored'))

  // The query doesn't matter: `/1?v=2` is found as the stored `/1` and never asked for.
  const all = preCache('runtime', ['/1?v=2', '/2'])
  const wanted = get(asRequest('/2'))
  for (const status of [404, 503, 404]) await answer('/2', status)

  await expect(wanted).rejects.toThrow('404')
  expect(await all).toEqual([`${cacheName}::${asRequest('/2').url}`])
  // The page and the precaching share the same three attempts; separate ones would make six
  // requests.
  expect(asked).toEqual(['/2', '/2', '/2'])
  // `done` counts files that are settled, failed ones too: one stored and one failed give 2.
  expect(told.at(-1)).toMatchObject({ type: 'CACHE_FINISHED', done: 2, failed: await all })
})

it('fetches a file anew that has changed under its name, and gives pages the old one meanwhile', async () => {
  const { get, preCache, asked, answer } = connect()
  const cache = await caches.open(cacheName)
  await cache.put('/1', new Response('outdated'))
  await cache.put('/2', new Response('the same'))
  const all = preCache('runtime', ['/1', '/2'])
  await expect.poll(() => asked).toEqual(['/1 anew'])

  expect(await (await get(asRequest('/1'))).text()).toBe('outdated')
  await answer('/1')
  expect(await all).toEqual([])
  expect(await (await get(asRequest('/1'))).text()).toBe('/1')
  // Only `/1` was fetched; `/2` is current and stays as it is.
  expect(asked).toHaveLength(1)
})

it('reports every fifth download that pages cause, and nothing for an empty list', async () => {
  const { get, preCache, answer, told } = connect()
  const wanted = paths.map(path => get(asRequest(path)))
  for (const path of paths) await answer(path)
  await Promise.all(wanted)
  await preCache('later', [])

  // Seven downloads give one message, at the fifth. The empty list adds none, not even that it has
  // finished.
  expect(told).toEqual([expect.objectContaining({ type: 'CACHE_PROGRESS', id: 'runtime-fetch', done: 5 })])
})

it('answers a page although the device is full, but counts the file as missing', async () => {
  const full = await caches.open(cacheName)
  // The manager gets this very object each time it opens a cache, so the failing `put` is the one
  // it meets.
  full.put = () => Promise.reject(new DOMException('', 'QuotaExceededError'))
  const { get, preCache, answer } = connect({ open: async () => full })
  const all = preCache('runtime', ['/1'])
  const wanted = get(asRequest('/1'))
  await answer('/1')

  expect(await (await wanted).text()).toBe('/1')
  expect(await all).toHaveLength(1)
})

it('leaves the rest for another time when one file after the other fails', async () => {
  const { preCache, asked, answer } = connect()
  const many = Array.from({ length: 100 }, (_, place) => `/${place}`)
  const all = preCache('runtime', many)
  // Five files start together, and the first four failures each let another one in: 5 + 4 = 9. The
  // fifth failure lets in no more.
  const tried = many.slice(0, 9) // the last ones were under way when the fifth failed
  for (const path of tried) for (let attempt = 0; attempt < 3; attempt++) await answer(path, 503)
  expect(await all).toHaveLength(100)
  expect(new Set(asked)).toEqual(new Set(tried))

  // Giving up holds only for that run: these seven paths failed a moment ago and are fetched
  // again.
  const next = preCache('runtime', paths)
  for (const path of paths) await answer(path)
  expect(await next).toEqual([])
})
