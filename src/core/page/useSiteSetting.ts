import type { SettingMessage } from './siteSetting'

/** The page's sending end of the channel that it shares with the service worker. */
const channel = new BroadcastChannel('SiteSetting')

export function useSiteSetting() {
  return { PostMessage: (message: SettingMessage) => channel.postMessage(message) }
}
