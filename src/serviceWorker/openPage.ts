import { sleep } from '@/core/values/sleep'
import { findStoredPage, pageAddress } from './builds'
import { StaticCache } from './cacheNames'
import { checkPage, isAcceptable } from './checkAnswer'
import { isHeldBack, linePatience } from './heldBack'
import { runtimeCache } from './runtimeCache'

/** The server's page, or the stored one where the line or the server hardly answers, or while a new build comes. */
export async function openPage(request: Request) {
  const arrival = fetchPage(request).catch(() => undefined)
  const isDocument = new URL(request.url).pathname.includes('.') // a slow one is worth waiting for
  const fresh = await Promise.race([arrival, isDocument ? arrival : sleep(linePatience)])
  return (
    fresh ??
    (await findStoredPage(StaticCache)) ??
    (await arrival) ??
    new Response('Offline', { status: 408 })
  )
}

async function fetchPage(request: Request) {
  const response = await fetch(request)
  if (!isAcceptable(response)) return undefined // such as 503 while the server is being updated
  if (!response.ok) return response // leads elsewhere, as to the sign-in page of a network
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
