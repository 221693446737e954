import { VeskCache, type CompletionRequest, type PrecacheRequest } from '@/core/page/siteSetting'
import { attempt } from '@/core/values/attempt'
import { sleep } from '@/core/values/sleep'
import { askForBuilds, tellPages } from './appPages'
import { deleteOutdatedCaches, isWholeBuild, markWholeBuild, pageAddress } from './builds'
import { AssetsCache, cacheList, getCacheName, JsonCache, MapCache, StaticCache } from './cacheNames'
import { checkFile, checkPage, isAcceptable } from './checkAnswer'
import { createDownloadManager } from './downloadManager'
import { openPage } from './openPage'
import { isBuiltFile, roadOf, type Road } from './roads'
import { isOfThisBuild, runtimeCache } from './runtimeCache'
import { worker } from './scope'
import { untilDone } from './untilDone'

const BuildTypes: RequestDestination[] = ['script', 'style', 'image', 'font']

const anyQuery = { ignoreSearch: true, ignoreVary: true }

/** A built file that any build has left on the device: under this name it is the very same. */
const findBuiltFile = async (request: Request) =>
  isBuiltFile(request.url) ? caches.match(request, anyQuery) : undefined

const DownloadManager = createDownloadManager({
  caches,
  sleep,
  getCacheName,
  isCurrent: isOfThisBuild,
  check: ({ url }, response) =>
    new URL(url).pathname === pageAddress ? checkPage(response, runtimeCache) : checkFile(response),
  fetch: async (request, options) => (await findBuiltFile(request)) ?? fetch(request, options),
  tellPages,
})

export function init() {
  worker.addEventListener('install', event => event.waitUntil(worker.skipWaiting()))
  worker.addEventListener('activate', event => event.waitUntil(attempt('activation', activate)))
  worker.addEventListener('fetch', event => {
    const answer = fetchApp(event.request)
    if (answer) event.respondWith(answer)
    event.waitUntil(completion.begin()) // or the browser would stop the worker in the middle of it
  })
  worker.addEventListener('message', event => {
    const message: Partial<PrecacheRequest | CompletionRequest> | null = event.data
    if (message?.type === 'PRECACHE') event.waitUntil(precache(event.data))
    if (message?.type === 'COMPLETE_BUILD')
      event.waitUntil(completion.goOn().then(missing => event.ports[0]?.postMessage(missing)))
  })
}

function precache({ groupId, urls, cacheName, priority }: PrecacheRequest) {
  return attempt('precache', () => DownloadManager.preCache(groupId, urls, cacheName, priority))
}

/** The worker has only just taken over. */
let isNew = false

async function activate() {
  isNew = true
  await worker.clients.claim()
  completion.begin() // not awaited, since no page gets an answer before the activation has ended
}

/** Fetches what the build still lacks, and tells how many files that leaves: each run of the worker goes on with them. */
const completion = untilDone(async () => {
  let missing = runtimeCache.length
  await attempt('precache', async () => {
    await deleteOutdatedCaches(StaticCache, cacheList, await askForBuilds())
    // A build that comes back after another one was whole before, but pictures and pages are those of the other.
    if (!isNew && (await isWholeBuild(StaticCache))) return (missing = 0)
    missing = (await DownloadManager.preCache('runtime', [pageAddress, ...runtimeCache])).length
    if (!missing) await markWholeBuild(StaticCache)
  })
  return missing
})

const answers: Record<Exclude<Road, 'network'>, (request: Request) => Promise<Response>> = {
  nowhere: async () => noAnswer(),
  reload: request => fetch(request, { cache: 'reload' }),
  page: openPage,
  async tile(request) {
    const { MapCached } = await globalThis.AppMessage.knownSettings()
    return AssetsCacheFunction(request, true, MapCache, MapCached === 'noCached')
  },
  data: request => AssetsCacheFunction(request, true, JsonCache),
  census: request => AssetsCacheFunction(request, true, VeskCache),
  // Without waiting for its turn: on a line that brings nothing, that would never come.
  file: async request => (await findBuiltFile(request)) ?? AssetsCacheFunction(request),
  media: async request => (await caches.match(request, anyQuery)) ?? fetch(request),
}

const noAnswer = () => new Response(null, { status: 408 })

/**
 * The answer to a page's request. Where there is none, the browser sends the request as if there were no
 * worker, so that an upload can tell how far it is.
 */
export function fetchApp(request: Request) {
  const road = roadOf(request)
  return road === 'network' ? undefined : answers[road](request).catch(() => noAnswer())
}

/** Cache first: a stored file answers; others are fetched and kept. */
export async function AssetsCacheFunction(
  request: Request,
  ignoreSearch = true,
  cacheName?: string,
  networkOnly = false,
) {
  const isQueued =
    BuildTypes.includes(request.destination) || cacheName === VeskCache || isBuiltFile(request.url)
  if (isQueued && !networkOnly) return DownloadManager.get(request, cacheName).catch(() => Response.error())

  const stored = await caches.match(request, { ignoreSearch, ignoreVary: true })
  if (stored) return stored

  const response = await fetch(request)
  const name = cacheName ?? AssetsCache[request.destination]
  if (name && !networkOnly && isAcceptable(response)) await keepFile(name, request, response.clone())
  return response
}

function keepFile(cacheName: string, request: Request, response: Response) {
  return attempt('keep a file', async () =>
    (await caches.open(cacheName)).put(request, await checkFile(response)),
  )
}
