import { settingsIn, type NoticeMessage } from '@/core/page/siteSetting'
import { attempt } from '@/core/values/attempt'
import { worker } from './scope'

let channel: BroadcastChannel | undefined

/** Opens the channel on which pages send their settings. */
export function init() {
  if (!('BroadcastChannel' in globalThis))
    return worker.addEventListener('message', ({ data }) => handleMessage(data))
  channel = new BroadcastChannel('SiteSetting')
  channel.onmessage = ({ data }) => handleMessage(data)
}

export function handleMessage(message: unknown) {
  Object.assign(globalThis.WorkerSettings, settingsIn(message))
}

/** Tells every open page. */
export function SendMessage(message: NoticeMessage) {
  return attempt('message', async () => {
    if (channel) return channel.postMessage(message)
    const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
    for (const page of pages) page.postMessage(message)
  })
}
