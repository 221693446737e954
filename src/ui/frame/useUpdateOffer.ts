import { computed } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useUpdaterStore } from '@/core/page/updaterStore'

/** The newer version that the phone can install now, if there is one. A browser brings its own. */
export function useUpdateOffer() {
  const device = useDeviceStore()
  const updater = useUpdaterStore()

  const readyText = () =>
    updater.isHeldByForm ? 'نسخه جدید پس از بستن فرم نصب می‌شود' : 'نسخه جدید آماده نصب است'
  const offer = computed(() => {
    if (!device.isNative) return null
    if (updater.apkUpdateRequired && updater.apkUrl)
      return updater.apkReady
        ? { text: readyText(), size: 0, install: updater.installDownloadedApk }
        : { text: 'نسخه جدید موجود است', size: updater.apkSize, install: updater.downloadApk }
    if (updater.updateAvailable)
      return {
        text: 'بروزرسانی جدید موجود است',
        size: updater.appSize,
        install: updater.downloadAndInstall,
      }
    return null
  })

  /** Per cent done; 0 while nothing is downloaded. */
  const progress = computed(() => Math.min(updater.downloadProgress, 100))

  async function installUpdate() {
    if (!updater.apkDownloading && !progress.value) await offer.value?.install()
  }

  return { offer, progress, installUpdate }
}
