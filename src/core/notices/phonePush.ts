/*
 * Reaches the phone's push service through the Capacitor plugin. The token doesn't come back from
 * `register` but through a listener, so the listeners have to stand before the plugin is told to
 * register.
 */
import { PushNotifications } from '@capacitor/push-notifications'
import type { PushService } from './push'

const channel = {
  id: 'highChannel',
  name: 'highChannel',
  description: 'پیامهای سیستم',
  sound: 'm1.wav', // in the package itself
  importance: 5,
  visibility: 1,
  lights: true,
  lightColor: '#FFFF00',
  vibration: true,
} as const

export const phonePush: PushService = {
  permission: async () => (await PushNotifications.checkPermissions()).receive,
  ask: async () => (await PushNotifications.requestPermissions()).receive,

  async register(take, fail) {
    await PushNotifications.createChannel(channel)
    // Registration may run many times while the app is open. Without this, each run would add
    // another set of listeners, and one token would be taken several times.
    await PushNotifications.removeAllListeners()
    await PushNotifications.addListener('registration', ({ value }) => void take(value))
    await PushNotifications.addListener('registrationError', fail)
    // The system shows them itself. Unheard, the phone would keep them for whoever listens one day.
    await PushNotifications.addListener('pushNotificationReceived', () => {})
    await PushNotifications.addListener('pushNotificationActionPerformed', () => {})
    await PushNotifications.register()
  },

  unregister: () => PushNotifications.unregister(),
}
