import { wholeMark } from '@/core/page/siteSetting'

/** The app's page, whatever address opened it. */
export const pageAddress = '/'

/** The caches of the builds for which this holds, the oldest first. */
async function findBuilds(holds: (cacheName: string) => Promise<boolean>) {
  const builds = (await caches.keys()).filter(name => name.startsWith('StaticCache-v'))
  const areMeant = await Promise.all(builds.map(holds))
  return builds.filter((_, place) => areMeant[place])
}

const isStored = async (file: string, cacheName: string) => Boolean(await caches.match(file, { cacheName }))

export const isWholeBuild = (cacheName: string) => isStored(wholeMark, cacheName)

export async function markWholeBuild(cacheName: string) {
  const cache = await caches.open(cacheName)
  await cache.put(wholeMark, new Response())
}

/** The given build if it is whole, else the last one that is. */
async function findWholeBuild(own: string) {
  const whole = await findBuilds(isWholeBuild)
  return whole.includes(own) ? own : whole.at(-1)
}

/** The builds that are needed until our own is whole: the app without a connection, and all that came after it. */
async function findStandIns(own: string) {
  const whole = await findWholeBuild(own)
  const builds = await findBuilds(async () => true)
  return whole && whole !== own ? builds.slice(builds.indexOf(whole)) : []
}

/** The builds of the open pages, whose main scripts are given. As long as those aren't known, it may be any. */
const findBuildsInUse = (mainScripts?: string[]) =>
  findBuilds(async cacheName => {
    const areStored = await Promise.all((mainScripts ?? []).map(script => isStored(script, cacheName)))
    return !mainScripts || areStored.includes(true)
  })

/** Deletes all caches that aren't listed, but no build that is still needed. */
export async function deleteOutdatedCaches(own: string, cacheList: string[], mainScripts?: string[]) {
  const kept = [...cacheList, ...(await findStandIns(own)), ...(await findBuildsInUse(mainScripts))]
  const outdated = (await caches.keys()).filter(name => !kept.includes(name))
  await Promise.all(outdated.map(name => caches.delete(name)))
}

/** The page to open without a connection: that of the given build if it is whole, else of the last one that is. */
export async function findStoredPage(own: string) {
  const cacheName = (await findWholeBuild(own)) ?? own
  return (await caches.match(pageAddress, { cacheName })) ?? caches.match(pageAddress)
}

/** The pages of all whole builds. */
export async function findWholePages() {
  const builds = await findBuilds(isWholeBuild)
  const pages = await Promise.all(builds.map(cacheName => caches.match(pageAddress, { cacheName })))
  return pages.filter(page => page !== undefined)
}
