/** The page's sending end of the channel that it shares with the service worker. */
const channel = new BroadcastChannel('SiteSetting')

export function useSiteSetting() {
  return { PostMessage: (message: Record<string, unknown>) => channel.postMessage(message) }
}
