/** The app's page, whatever address opened it. */
export const pageAddress = '/'

/** Stands in the cache of a build that has all its files. */
const wholeMark = '/whole-build'

const buildCaches = (names: string[]) => names.filter(name => name.startsWith('StaticCache-v'))

export async function isWholeBuild(cacheName: string) {
  const cache = await caches.open(cacheName)
  return Boolean(await cache.match(wholeMark))
}

export async function markWholeBuild(cacheName: string) {
  const cache = await caches.open(cacheName)
  await cache.put(wholeMark, new Response())
}

/** The newest of these caches that holds a whole build; they come oldest first. */
async function lastWholeBuild(cacheNames: string[]) {
  const areWhole = await Promise.all(cacheNames.map(isWholeBuild))
  return cacheNames[areWhole.lastIndexOf(true)]
}

/**
 * Deletes all caches that aren't listed, but neither the last whole build nor what came after it: open pages
 * still run on those files, and they are the app without a connection until the next build is whole.
 */
export async function deleteOutdatedCaches(cacheList: string[]) {
  const names = await caches.keys()
  const builds = buildCaches(names)
  const whole = await lastWholeBuild(builds)
  const kept = [...cacheList, ...builds.slice(whole ? builds.indexOf(whole) : -1)]
  await Promise.all(names.filter(name => !kept.includes(name)).map(name => caches.delete(name)))
}

/** The page of the given build if that is whole, else of the last one that is. */
export async function findWholePage(cacheName: string) {
  const isReady = await isWholeBuild(cacheName)
  const whole = isReady ? cacheName : await lastWholeBuild(buildCaches(await caches.keys()))
  return whole && caches.match(pageAddress, { cacheName: whole })
}

/** The page to open without a connection: where no build is whole, any that is stored. */
export async function findStoredPage(cacheName: string) {
  return (
    (await findWholePage(cacheName)) ||
    (await caches.match(pageAddress, { cacheName })) ||
    caches.match(pageAddress)
  )
}
