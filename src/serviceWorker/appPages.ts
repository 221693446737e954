import { ask, type CacheProgress } from '@/core/page/siteSetting'
import { sleep } from '@/core/values/sleep'
import { worker } from './scope'

/** A page that rests in the background doesn't answer. */
const patience = 5_000

const openPages = () => worker.clients.matchAll({ type: 'window' })

export async function tellPages(progress: CacheProgress) {
  for (const page of await openPages()) page.postMessage(progress)
}

/** The main scripts of all open pages, or nothing while one of them doesn't tell its own. */
export async function askForBuilds() {
  const pages = await openPages()
  const answers = Promise.all(pages.map(page => ask<string>(page, { type: 'WHICH_BUILD' })))
  return Promise.race([answers, sleep(patience).then(() => undefined)])
}
