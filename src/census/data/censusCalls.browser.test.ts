/*
 * Runs the census calls in a real browser, with real encryption and cache storage; only `fetch` is
 * replaced by an answer made from the `server` object. Before each test the cache is emptied and a
 * first file published, so a first load has to download. Another call of `createCensusCalls` works
 * like a reopened app: its memory is empty, but the cached files remain. Tests therefore tell the
 * cache from the server by the owner they read and by the methods listed in `server.asked`.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { VeskCache } from '@/core/page/siteSetting'
import { createCensusCalls } from './censusCalls'
import { fileOf } from './dataset.testing'

const password = 'رمز'
const url = new URL('/api/census/42/11.vesk', location.href).href
const well = { key: 'Well:11', url, password, sourceType: 'Well' } as const
const fileWith = (owner: string, secret = password) => fileOf(['owner'], [[owner]], { password: secret })

/** The company's server: what it answers, and what it was asked. */
const server = {
  file: undefined as Blob | undefined,
  headers: {} as Record<string, string>,
  asked: [] as string[],
  // The length follows from the file, so a test that wants a server without these marks must
  // change `headers` after publishing.
  publish(file: Blob, date = 'Mon, 03 Mar 2025 08:00:00 GMT') {
    server.file = file
    server.headers = { 'Last-Modified': date, 'Content-Length': String(file.size) }
  },
}
beforeEach(async () => {
  await caches.delete(VeskCache)
  server.asked = []
  server.publish(await fileWith('علی'))
  // Reads `server` at the time of each request, so a test can publish another file between two
  // loads. HEAD gets the same headers as GET, but no body.
  const answer = async (_: string, { method = 'GET' }: RequestInit = {}) => {
    server.asked.push(method)
    const { file, headers } = server
    if (!file) return new Response(null, { status: 404 })
    return new Response(method === 'HEAD' ? null : file, { headers })
  }
  vi.stubGlobal('fetch', vi.fn(answer))
})
afterEach(() => void vi.unstubAllGlobals())

/** Opens the app anew, loads the wells and gives the owner of the first. */
async function firstOwner(secret = password) {
  const calls = createCensusCalls()
  await calls.load({ ...well, password: secret })
  return calls.search({ key: well.key, searchKey: 'owner' })[0]?.[0]
}
/**
 * A load doesn't wait for the renewal of the kept file, so this waits for its HEAD. The pause then
 * leaves time for a GET to follow; without it, a list of only HEAD would prove nothing.
 */
const askedSince = async (step: () => Promise<unknown>) => {
  server.asked = []
  await step()
  await vi.waitFor(() => expect(server.asked).toContain('HEAD'))
  await new Promise(resolve => setTimeout(resolve, 50))
  return server.asked
}

it('answers with the kept file and brings a newer one for the next time', async () => {
  expect(await firstOwner()).toBe('علی')
  expect(await askedSince(firstOwner)).toEqual(['HEAD'])

  // Both names take six bytes in UTF-8, so the length alone might not tell the files apart; the
  // later date does.
  server.publish(await fileWith('رضا'), 'Tue, 04 Mar 2025 08:00:00 GMT')
  expect(await askedSince(async () => expect(await firstOwner()).toBe('علی'))).toEqual(['HEAD', 'GET'])
  expect(await firstOwner()).toBe('رضا')
})

it('changes nothing for a server that tells neither date nor length, nor for a file that does not open', async () => {
  await firstOwner()
  server.publish(await fileWith('رضا'))
  server.headers = {}
  expect(await askedSince(firstOwner)).toEqual(['HEAD'])

  // The new date leads to a GET, but this file doesn't open with the password in use. Decryption
  // fails before the cache is written, so the old owner remains.
  server.publish(await fileWith('رضا', 'رمز دیگر'), 'Tue, 04 Mar 2025 08:00:00 GMT')
  expect(await askedSince(firstOwner)).toEqual(['HEAD', 'GET'])
  expect(await firstOwner()).toBe('علی')
})

// The kept answer has no marks to compare, so the size of its body is held against the length from
// HEAD: first equal, then different because of the longer name.
it('goes by the length of the kept file where only the answer to HEAD tells one', async () => {
  server.headers = {}
  await firstOwner()
  server.headers = { 'Content-Length': String(server.file?.size) }
  expect(await askedSince(firstOwner)).toEqual(['HEAD'])

  server.publish(await fileWith('علیرضا'))
  delete server.headers['Last-Modified']
  expect(await askedSince(firstOwner)).toEqual(['HEAD', 'GET'])
})

// The share is an average over the keys asked for: half of one file and nothing of the other give
// (0.5 + 0) / 2 = 0.25.
it('tells how much has come while a file is downloaded, where the server says how long it is', async () => {
  const calls = createCensusCalls()
  const arrived = () => calls.arrived({ keys: [well.key, 'Samab:11'] })
  expect(arrived()).toBeNull()

  const file = new Uint8Array((await server.file?.arrayBuffer()) ?? [])
  let send: ReadableStreamDefaultController<Uint8Array> | undefined
  // The stream hands over its controller while it is constructed, so `send` is set before the load
  // begins.
  vi.mocked(fetch).mockResolvedValueOnce(
    new Response(new ReadableStream({ start: controller => void (send = controller) }), {
      headers: server.headers,
    }),
  )
  const load = calls.load(well)
  send?.enqueue(file.subarray(0, file.length / 2))
  await vi.waitFor(() => expect(arrived()).toBeCloseTo(0.25, 1))
  send?.enqueue(file.subarray(file.length / 2))
  send?.close()
  await load
  // The end of a load removes its share, and without any share the answer is null, even though one
  // dataset is now here.
  expect(arrived()).toBeNull()
})

/** The line brings nothing of the next file until `deliver` is called. */
function holdLine() {
  // Does nothing until `fetch` has been called, so a test that delivers must first be sure that
  // the request is out.
  let deliver = () => {}
  vi.mocked(fetch).mockImplementationOnce(
    (_, { signal } = {}) =>
      new Promise((resolve, reject) => {
        deliver = () => resolve(new Response(server.file, { headers: server.headers }))
        signal?.addEventListener('abort', () => reject(signal.reason))
      }),
  )
  return { deliver: () => deliver() }
}
const spring = { ...well, key: 'Fount:11', url: new URL('/api/census/51/11.vesk', location.href).href }

// The first instance puts the file of `spring` into the cache. The second can open it because a
// download holds up only other downloads, not the reading of kept files.
it('opens what lies on the device while another file is still on its way', async () => {
  await createCensusCalls().load(spring)
  const calls = createCensusCalls()
  const line = holdLine()
  const load = calls.load(well)
  expect((await calls.load(spring)).count).toBe(1)

  line.deliver()
  expect((await load).count).toBe(1)
})

it('gives up a download that nobody waits for as soon as somebody waits for another one', async () => {
  const calls = createCensusCalls()
  const line = holdLine()
  const givenUp = calls.load(well)
  // Released any earlier, the load would fail before its request, and there would be no download
  // to give up.
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledOnce())
  calls.release(well)
  // Attached before the next load starts, since that load causes the rejection and it would
  // otherwise go unhandled for a while.
  const failure = expect(givenUp).rejects.toThrow()
  expect((await calls.load(spring)).count).toBe(1)
  await failure

  // The promise has been rejected already, so this late answer changes nothing, and the next load
  // sends a request of its own.
  line.deliver()
  expect((await calls.load(well)).count).toBe(1)
})

it('keeps the file of a download that nobody waits for any more, but does not open it', async () => {
  const calls = createCensusCalls()
  const line = holdLine()
  const load = calls.load(well)
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledOnce())
  calls.release(well)
  line.deliver()
  await expect(load).rejects.toThrow('Nobody waits for this dataset any more.')
  expect(() => calls.filter(well)).toThrow('Census dataset is not loaded.')

  // With the server answering 404, only the kept file can make the last load succeed.
  server.file = undefined
  const kept = calls.load(well)
  calls.release(well)
  await expect(kept).rejects.toThrow('Nobody waits for this dataset any more.')
  expect((await calls.load(well)).count).toBe(1)
})

it('fetches a file anew that is damaged, or of an earlier password', async () => {
  await firstOwner()
  server.publish(await fileWith('رضا', 'رمز تازه'))
  expect(await firstOwner('رمز تازه')).toBe('رضا')

  const kept = await caches.open(VeskCache)
  await kept.put(url, new Response('<!doctype html>'))
  expect(await firstOwner('رمز تازه')).toBe('رضا')
})

// Only the bytes are passed on to be unpacked, so the format has to be found from them.
it.each<CompressionFormat>(['gzip', 'deflate', 'deflate-raw'])('unpacks %s', async packing => {
  server.publish(await fileOf(['owner'], [['زهرا']], { packing }))
  expect(await firstOwner()).toBe('زهرا')
})

it('loads a dataset once for all who ask, and counts by the filter of each', async () => {
  const calls = createCensusCalls()
  server.publish(await fileOf(['study'], [['6001'], ['6002'], ['6002']]))
  // The first two share a key and thus one download, yet each gets the count of its own filter.
  // The third has another key and address, which makes the second GET.
  const counts = await Promise.all([
    calls.load(well),
    calls.load({ ...well, studyFilters: ['6002'] }),
    calls.load({ ...well, key: 'Well:12', url: `${url}?12` }),
  ])

  expect(counts.map(({ count }) => count)).toEqual([3, 2, 3])
  expect(server.asked).toEqual(['GET', 'GET'])
})

it('says what is wrong with a load, and can still do the next', async () => {
  const calls = createCensusCalls()
  await expect(calls.load({ ...well, password: '' })).rejects.toThrow('Census password is empty.')
  server.file = undefined
  // A failed load is forgotten once it settles, so the same key can be loaded again below.
  await expect(calls.load(well)).rejects.toThrow('Census file request failed: 404')
  expect(() => calls.filter({ key: well.key })).toThrow('Census dataset is not loaded.')

  server.publish(await fileWith('علی'))
  expect((await calls.load(well)).count).toBe(1)
  calls.release({ key: well.key })
  expect(() => calls.select({ key: well.key, rowIndex: 0 })).toThrow('Census dataset is not loaded.')
})

it('gives one source by its row, with its type', async () => {
  const calls = createCensusCalls()
  // The rows differ in length on purpose: an empty or absent type falls back to that of the
  // dataset, and cells that a short row lacks give no property at all.
  server.publish(await fileOf(['id', 'type', 'flow'], [[7, '', 1], [8, 'Samab'], [9]]))
  await calls.load(well)
  const select = (rowIndex: number) => calls.select({ key: well.key, rowIndex })

  expect([0, 1, 2].map(select)).toEqual([
    { id: 7, type: 'Well', flow: 1 },
    { id: 8, type: 'Samab' },
    { id: 9, type: 'Well' },
  ])
  expect([2.5, -1, 3].map(select)).toEqual([null, null, null])
})
