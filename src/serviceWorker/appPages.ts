import type { BuildQuestion, CacheProgress } from '@/core/page/siteSetting'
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
  const answers = Promise.all((await openPages()).map(askForBuild))
  return Promise.race([answers, sleep(patience).then(() => undefined)])
}

function askForBuild(page: Client) {
  const question: BuildQuestion = { type: 'WHICH_BUILD' }
  const { port1, port2 } = new MessageChannel()
  return new Promise<string>(resolve => {
    port1.onmessage = ({ data }) => resolve(data)
    page.postMessage(question, [port2])
  })
}
