import { useDatabaseStore } from '@/core/database/databaseStore'
import { Toast } from '@/core/page/toast'
import { attempt } from '@/core/values/attempt'

/** Not in the browser's own types yet; absent where the browser has no background sync. */
interface SyncingRegistration extends ServiceWorkerRegistration {
  sync: { register(tag: string): Promise<void> }
}

/** Some browsers refuse it. The page sends what waits by itself, so nobody needs to know. */
async function askForBackgroundSend() {
  if (!('serviceWorker' in navigator && 'SyncManager' in window)) return
  const registration = (await navigator.serviceWorker.ready) as SyncingRegistration
  await registration.sync.register('SyncNewReport')
}

/**
 * Keeps on the device what could not be sent. `store` writes the record to the queue and gives what the write
 * answered; `leave` follows only when that was something. Otherwise the screen stays, with all that was typed.
 */
export function useLocalSave(store: () => unknown = () => {}, leave: () => unknown = () => {}) {
  async function isWritten() {
    await attempt('database', () => useDatabaseStore().createDatabase())
    try {
      return Boolean(await store())
    } catch (error) {
      console.error('[local save] The write failed:', error)
      return false
    }
  }

  async function saveToDB() {
    if (!('indexedDB' in window))
      return Toast.vesk('error', 'دستگاه شما از قابلیت ذخیره محلی اطلاعات پشتیبانی نمی کند.')
    if (!(await isWritten())) return Toast.vesk('error', 'ذخیره سازی گزارش دچار مشکل شده است.')

    attempt('background sync', askForBackgroundSend) // a service worker that is not ready yet must hold nobody up
    Toast.vesk('info', 'گزارش به صورت موقت روی دستگاه ذخیره شد')
    await attempt('leaving after the save', leave)
  }

  return { saveToDB }
}
