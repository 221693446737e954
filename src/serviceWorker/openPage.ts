import { sleep } from '@/core/values/sleep'
import { findStoredPage, pageAddress } from './builds'
import { StaticCache } from './cacheNames'
import { checkPage, isAcceptable } from './checkAnswer'
import { isHeldBack } from './heldBack'
import { runtimeCache } from './runtimeCache'

/** With a stored page at hand, a weak line has this long to bring a fresh one. */
const patience = 5_000

/** The server's page, or the stored one where there is no connection or hardly one, or while a new build comes. */
export async function openPage(request: Request) {
  const arrival = fetchPage(request).catch(() => undefined)
  const isDocument = new URL(request.url).pathname.includes('.') // a slow one is worth waiting for
  const fresh = await Promise.race([arrival, isDocument ? arrival : sleep(patience)])
  const response = fresh ?? (await findStoredPage(StaticCache)) ?? (await arrival)
  return response && isAcceptable(response) ? response : new Response('Offline', { status: 408 })
}

async function fetchPage(request: Request) {
  const response = await fetch(request)
  if (!response.ok) return response
  await keepPage(response.clone())
  return (await isHeldBack(response.clone())) ? undefined : response
}

/** A page of a later build stays out: its files are not here yet. */
async function keepPage(response: Response) {
  try {
    const own = await checkPage(response, runtimeCache)
    await (await caches.open(StaticCache)).put(pageAddress, own)
  } catch {
    // The one that is stored stays.
  }
}
