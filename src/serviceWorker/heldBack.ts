import { findWholePage } from './builds'
import { SettingCache, StaticCache } from './cacheNames'
import { filesOfPage } from './checkAnswer'

/** So long the stored build opens in place of the server's. A device that never gets all files can't wait for good. */
const patience = 24 * 60 * 60 * 1000

const noteAddress = '/page-held-back'

/**
 * Whether the server's page has to wait: it is the app's, of another build than the whole one on this device, and
 * where its own files don't come nobody could work.
 */
export async function isHeldBack(page: Response) {
  const files = await filesOfPage(page)
  if (!files.length) return false
  return isNew(String(files)).catch(() => false) // a full device can't note when the page came
}

async function isNew(files: string) {
  const stored = await findWholePage(StaticCache)
  if (!stored || files === String(await filesOfPage(stored))) return false

  const cache = await caches.open(SettingCache)
  const note = await (await cache.match(noteAddress))?.json()
  if (note?.files === files) return Math.abs(Date.now() - note.since) < patience // the clock may have been wrong
  await cache.put(noteAddress, Response.json({ files, since: Date.now() }))
  return true
}
