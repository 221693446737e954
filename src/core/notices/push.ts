import { settings } from '@/core/values/settings'

/** How messages reach this device while the app is closed. */
export interface PushService {
  /** The state of the permission, or why there can be none: a key of `NotifyStatusTable`. */
  permission(): Promise<string>
  /** Asks the user, and gives the state after that. */
  ask(): Promise<string>
  /** Hands over the token under which the server reaches this device. */
  register(take: (token: string) => Promise<unknown>, fail: () => void): Promise<unknown>
  unregister(): Promise<unknown>
}

/** None where this build has not been given one. It is loaded when it is first needed. */
export async function findPushService(isNative: boolean): Promise<PushService | undefined> {
  // In a package without its push project, a call to the phone's service ends the app.
  if (isNative) return settings.phonePush ? (await import('./phonePush')).phonePush : undefined
  return settings.pushProject && settings.pushKey ? (await import('./webPush')).webPush : undefined
}
