import { settings } from '@/core/values/settings'
import type { PushService } from './push'

/** None where this build has not been given one. It is loaded when it is first needed. */
export async function findPushService(isNative: boolean): Promise<PushService | undefined> {
  // In a package without its push project, a call to the phone's service ends the app.
  if (isNative) return settings.phonePush ? (await import('./phonePush')).phonePush : undefined
  return settings.pushProject && settings.pushKey ? (await import('./webPush')).webPush : undefined
}
