import { findWholePages } from './builds'
import { SettingCache } from './cacheNames'
import { filesOfPage } from './checkAnswer'

/** So long the stored build opens in place of the server's. A device that never gets all files can't wait for good. */
const patience = 24 * 60 * 60 * 1000

const noteAddress = '/page-held-back'

/**
 * Whether the server's page has to wait: it is the app's, but of another build than those that are whole on this device.
 * Where its files don't come, nobody could work.
 */
export async function isHeldBack(page: Response) {
  const files = await filesOfPage(page)
  if (!files.length) return false
  return isNew(String(files)).catch(() => false) // a full device can't note when the page came
}

async function isNew(files: string) {
  const stored = await Promise.all((await findWholePages()).map(filesOfPage))
  if (!stored.length || stored.some(known => String(known) === files)) return false

  const cache = await caches.open(SettingCache)
  const note = await (await cache.match(noteAddress))?.json()
  if (note?.files === files) return Math.abs(Date.now() - note.since) < patience // the clock may have been wrong
  await cache.put(noteAddress, Response.json({ files, since: Date.now() }))
  return true
}
