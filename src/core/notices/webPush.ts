/*
 * Gets a push token from Firebase Cloud Messaging and hands it to the caller. The messaging
 * instance that register makes is kept, and unregister deletes the token through it.
 */
import { initializeApp } from 'firebase/app'
import { deleteToken, getMessaging, getToken, isSupported, type Messaging } from 'firebase/messaging'
import { settings } from '@/core/values/settings'
import type { PushService } from './push'

let messaging: Messaging | undefined

export const webPush: PushService = {
  // Where messaging isn't supported, the answer names the part that the browser lacks, or is
  // 'unable_sub' if both parts are there.
  async permission() {
    if (await isSupported()) return Notification.permission
    if (!('showNotification' in (globalThis.ServiceWorkerRegistration?.prototype ?? {}))) return 'show_not'
    return 'PushManager' in globalThis ? 'unable_sub' : 'push_not'
  },
  ask: () => Notification.requestPermission(),

  async register(take) {
    messaging ??= getMessaging(initializeApp(JSON.parse(settings.pushProject)))
    // Without a registration of the app's own, Firebase would register a worker file under its
    // default name.
    const serviceWorkerRegistration = await navigator.serviceWorker.ready
    await take(await getToken(messaging, { vapidKey: settings.pushKey, serviceWorkerRegistration }))
  },

  async unregister() {
    if (messaging) await deleteToken(messaging)
  },
}
