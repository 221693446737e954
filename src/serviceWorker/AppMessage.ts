import { settingsIn, type NoticeMessage, type WorkerSettings } from '@/core/page/siteSetting'
import { attempt } from '@/core/values/attempt'
import { SettingCache } from './cacheNames'
import { worker } from './scope'

const keptAt = '/worker-settings'

let channel: BroadcastChannel | undefined
/** What pages have set in this run of the worker. */
const heard: Partial<WorkerSettings> = {}
let restored: Promise<void> | undefined

/** Opens the ways on which pages send their settings. A message posted to the worker itself also starts it. */
export function init() {
  restored = attempt('settings of the last run', restore)
  worker.addEventListener('message', event => event.waitUntil(handleMessage(event.data)))
  if (!('BroadcastChannel' in globalThis)) return
  channel = new BroadcastChannel('SiteSetting')
  channel.onmessage = ({ data }) => handleMessage(data)
}

/** The browser stops a worker that has nothing to do, and with it all that it remembers. */
async function restore() {
  const kept = await caches.match(keptAt, { cacheName: SettingCache })
  Object.assign(globalThis.WorkerSettings, settingsIn(await kept?.json()), heard)
}

/** The settings of the pages, also right after the worker has started. */
export async function knownSettings() {
  await restored
  return globalThis.WorkerSettings
}

export async function handleMessage(message: unknown) {
  const settings = settingsIn(message)
  if (!Object.keys(settings).length) return
  Object.assign(heard, settings)
  Object.assign(globalThis.WorkerSettings, settings)
  await attempt('keep the settings', async () => {
    const cache = await caches.open(SettingCache)
    await cache.put(keptAt, Response.json(await knownSettings()))
  })
}

/** Tells every open page. */
export function SendMessage(message: NoticeMessage) {
  return attempt('message', async () => {
    if (channel) return channel.postMessage(message)
    const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
    for (const page of pages) page.postMessage(message)
  })
}
