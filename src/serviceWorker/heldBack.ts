import { findWholePages } from './builds'
import { SettingCache } from './cacheNames'
import { checkFile, filesOfPage } from './checkAnswer'

/** With a stored page at hand, a weak line has this long to bring a fresh one. */
export const linePatience = 5_000

/** So long the stored build opens in place of the server's. A device that never gets all files can't wait for good. */
const patience = 24 * 60 * 60 * 1000

const noteAddress = '/page-held-back'

/**
 * Whether the server's page has to wait: it is the app's, but of another build than those that are whole on this device.
 * Where its files don't come, nobody could work.
 */
export async function isHeldBack(page: Response) {
  const files = await filesOfPage(page)
  return mustWait(files).catch(() => false)
}

async function mustWait(files: string[]) {
  const stored = await Promise.all((await findWholePages()).map(filesOfPage))
  const [mainScript] = files
  if (!mainScript || !stored.length || stored.some(known => String(known) === String(files))) return false

  const since = await noteArrival(String(files)).catch(() => 0) // a full device can't note it
  const isNew = Math.abs(Date.now() - since) < patience // the clock may have been wrong
  return isNew || !(await comesSoon(mainScript))
}

/** When the page of these files came for the first time. */
async function noteArrival(files: string): Promise<number> {
  const cache = await caches.open(SettingCache)
  const note = await (await cache.match(noteAddress))?.json()
  if (note?.files === files) return note.since
  const since = Date.now()
  await cache.put(noteAddress, Response.json({ files, since }))
  return since
}

/** Whether the line brings a file at all. A copy that the browser has kept would say nothing about that. */
async function comesSoon(file: string) {
  try {
    const response = await fetch(file, { cache: 'reload', signal: AbortSignal.timeout(linePatience) })
    return (await checkFile(response)).ok
  } catch {
    return false
  }
}
