import { attempt } from '@/core/values/attempt'
import type { SettingMessage } from './siteSetting'

/** The page's sending end of the channel that it shares with the service worker. */
const channel = new BroadcastChannel('SiteSetting')

/** The browser stops an idle worker, which then hears no channel. What is posted to itself starts it. */
async function wakeWorker(message: SettingMessage) {
  const registration = await navigator.serviceWorker?.ready
  registration?.active?.postMessage(message)
}

export function useSiteSetting() {
  return {
    PostMessage(message: SettingMessage) {
      channel.postMessage(message)
      attempt('message to the service worker', () => wakeWorker(message))
    },
  }
}
