import { realtime } from '@/core/page/realtime'
import { settings } from '@/core/values/settings'

let connecting: Promise<void> | undefined

/** Opens the app's live connection, once it is first needed. A build without a key for it has none. */
export function connectLive() {
  if (realtime.client || !settings.liveKey) return
  connecting ??= import('./liveClient')
    .then(({ createLiveClient }) => void (realtime.client ??= createLiveClient()))
    .finally(() => (connecting = undefined))
  return connecting
}
