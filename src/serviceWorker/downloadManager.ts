import type { CacheProgress } from '@/core/page/siteSetting'
import { attempt } from '@/core/values/attempt'
import { fetchRetry, type Line } from './fetchRetry'

const concurrency = 5

interface Surroundings extends Line {
  caches: Pick<CacheStorage, 'open'>
  /** Where a file belongs that nobody named a cache for. */
  getCacheName: (url: string) => string
  /** Whether a stored file is still the one that the server has under this name. */
  isCurrent: (request: Request, stored: Response) => Promise<boolean>
  tellPages: (progress: CacheProgress) => void
}

/** One file on its way into one cache, for all who wait for it. */
interface Job {
  start: () => void
  result: Promise<Response>
}

type Group = Omit<CacheProgress, 'type'>

/**
 * Fetches files into the caches, five at a time. Who asks for a file that is already on its way shares that
 * download, and what a page waits for comes before what is fetched in advance.
 */
export function createDownloadManager({ caches, getCacheName, isCurrent, tellPages, ...line }: Surroundings) {
  const jobs = new Map<string, Job>()
  let queue: Job[] = []
  let running = 0
  /** Downloads that pages caused: it has no total and never finishes. */
  const onDemand: Group = { id: 'runtime-fetch', done: 0, total: 0, finished: false, failed: [] }

  const keyOf = (request: Request, cacheName: string) => `${cacheName}::${request.url}`

  async function findStored(request: Request, cacheName: string) {
    const cache = await caches.open(cacheName)
    return cache.match(request, { ignoreSearch: true, ignoreVary: true })
  }

  /**
   * The file, from its cache or from the network. With priority it goes to the front of the queue. A page doesn't wait
   * for the new form of a file while the old one is there.
   */
  async function enqueue(request: Request, cacheName: string, groupId: string, priority: boolean) {
    const stored = await findStored(request, cacheName)
    if (stored && (groupId === onDemand.id || (await isCurrent(request, stored)))) return stored

    const job = jobs.get(keyOf(request, cacheName)) ?? addJob(request, cacheName, groupId)
    if (priority && queue.includes(job)) queue = [job, ...queue.filter(other => other !== job)]
    startNextJobs()
    return (await job.result).clone()
  }

  function addJob(request: Request, cacheName: string, groupId: string) {
    const key = keyOf(request, cacheName)
    let start = () => {}
    const turn = new Promise<void>(resolve => (start = resolve))
    const job = { start, result: turn.then(() => findOrFetch(request, cacheName)) }
    const end = (isFine: boolean) => {
      jobs.delete(key)
      running--
      if (groupId === onDemand.id) countDownload(onDemand, key, isFine)
      startNextJobs()
    }
    job.result.then(
      () => end(true),
      () => end(false),
    )
    jobs.set(key, job)
    queue.push(job)
    return job
  }

  function startNextJobs() {
    for (const job of queue.splice(0, concurrency - running)) {
      running++
      job.start()
    }
  }

  async function findOrFetch(request: Request, cacheName: string) {
    const stored = await findStored(request, cacheName)
    if (stored && (await isCurrent(request, stored))) return stored

    const isChanged = Boolean(stored) // and the browser itself may have kept the old one, too
    const response = await fetchRetry(isChanged ? new Request(request, { cache: 'reload' }) : request, line)
    // A full device keeps nothing, but the page gets its file all the same.
    await attempt('keep a file', async () => (await caches.open(cacheName)).put(request, response.clone()))
    return response
  }

  function countDownload(group: Group, key: string, isFine: boolean) {
    if (!isFine) group.failed.push(key)
    group.done++
    const isLast = group.done === group.total
    if (isLast || group.done % 5 === 0) tellPages({ type: 'CACHE_PROGRESS', ...group })
    if (!isLast) return
    group.finished = true
    tellPages({ type: 'CACHE_FINISHED', ...group })
  }

  /** For a page that waits. */
  function get(request: Request, cacheName = getCacheName(request.url)) {
    return enqueue(request, cacheName, onDemand.id, true)
  }

  /**
   * Fetches files in advance, tells the pages how far it is, and gives the keys of those that failed. When as many fail
   * in a row as are fetched at a time, the server is out of reach or the device full: all others wait for the next call.
   */
  async function preCache(groupId: string, urls: string[], cacheName?: string, priority = false) {
    const group: Group = { id: groupId, done: 0, total: urls.length, finished: !urls.length, failed: [] }
    const waiting = urls.values()
    let failedInARow = 0

    async function fetchInAdvance(url: string) {
      const request = new Request(url)
      const name = cacheName ?? getCacheName(request.url)
      const isKept =
        failedInARow < concurrency &&
        (await enqueue(request, name, groupId, priority).then(
          () => findStored(request, name),
          () => undefined,
        ))
      failedInARow = isKept ? 0 : failedInARow + 1
      countDownload(group, keyOf(request, name), Boolean(isKept))
    }
    async function fetchNext() {
      for (const url of waiting) await fetchInAdvance(url)
    }
    await Promise.all(Array.from({ length: concurrency }, fetchNext))
    return group.failed
  }

  return { get, preCache, enqueue }
}
