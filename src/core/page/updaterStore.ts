import { defineStore } from 'pinia'
import { reactive, toRefs, watch } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { attempt } from '@/core/values/attempt'
import { settings } from '@/core/values/settings'
import { useAppStore } from './appStore'
import { fetchManifest, isLower, valuesOf } from './updateManifest'

/** What needs the phone is loaded there only. */
const onPhone = () => import('@/core/device/appUpdates')

const readyText = 'نسخه جدید آماده نصب است'

/**
 * Keeps the app in the phone shell up to date: the package of the phone, and the bundle of pages and scripts that runs
 * in it. In a browser the service worker does that.
 */
export const useUpdaterStore = defineStore('updater', () => {
  const device = useDeviceStore()
  const app = useAppStore()

  const state = reactive({
    /** A newer bundle is on offer. */
    updateAvailable: false,
    /** The package is older than the server still accepts. */
    apkUpdateRequired: false,
    /** Per cent done; 0 while nothing is downloaded. */
    downloadProgress: 0,
    apkDownloading: false,
    /** A package that was checked waits on the phone. */
    apkReady: false,
    /** The user is in the system's settings, to let this app install packages. */
    waitingForInstallPermission: false,
    /** The new version is ready, and takes over once no form is open. */
    isHeldByForm: false,
    message: '',
    appSize: 0,
    ...valuesOf({}),
  })

  /** Both a new bundle and an installer end the running app. What stands in an open form would be lost. */
  async function untilNoFormIsOpen() {
    if (!app.OpenForms) return
    state.isHeldByForm = true
    await new Promise(resolve => watch(() => !app.OpenForms, resolve, { once: true }))
    state.isHeldByForm = false
  }

  /** Gives whether the check ran. */
  async function checkUpdate() {
    if (!device.isNative) return false
    Object.assign(state, { updateAvailable: false, apkUpdateRequired: false, apkReady: false })
    Object.assign(state, { downloadProgress: 0, message: '' })
    try {
      const { App } = await import('@/core/device/plugins')
      const installed = await App.getInfo()
      const running = await runningBundle()
      const manifest = await fetchManifest(settings.webHost)
      Object.assign(state, valuesOf(manifest))

      state.apkUpdateRequired = isLower(installed.version, manifest.minApkVersion)
      await (state.apkUpdateRequired ? verifyCachedApk() : deleteApk())
      state.updateAvailable = isLower(running, manifest.minWebVersion) || isLower(running, manifest.version)

      if (state.apkUpdateRequired) state.message = state.apkReady ? readyText : 'نسخه جدید موجود است'
      else if (state.updateAvailable) {
        state.message = 'بروزرسانی جدید موجود است'
        state.appSize = manifest.size ?? 0
      }
      return true
    } catch (error) {
      console.error('Updater check failed:', error)
      return false
    }
  }

  /** The bundle that came with the package has no version of its own. */
  async function runningBundle() {
    try {
      const { CapacitorUpdater } = await onPhone()
      const { bundle, native } = await CapacitorUpdater.current()
      return bundle.version && bundle.version !== 'builtin' ? bundle.version : native
    } catch (error) {
      console.error('Unable to get current Web Bundle version', error)
      return ''
    }
  }

  async function deleteApk() {
    const { packageFile } = await onPhone()
    await packageFile.remove()
    state.apkReady = false
    state.downloadProgress = 0
    return true
  }

  /** Whether the package on the phone is the one that the manifest names. Any other is deleted. */
  async function verifyCachedApk() {
    state.apkReady = false
    if (!state.apkUrl || !state.apkChecksum) return false
    try {
      const { packageFile } = await onPhone()
      if (await packageFile.exists()) {
        state.apkReady = await packageFile.matches(state.apkChecksum)
        if (!state.apkReady) await packageFile.remove()
      }
    } catch (error) {
      console.error('Cached APK verification failed:', error)
    }
    state.downloadProgress = 0
    return state.apkReady
  }

  function refuse(message: string) {
    state.message = message
    return false
  }

  async function downloadApk(): Promise<boolean | 'permission'> {
    if (state.apkDownloading) return false
    if (!state.apkUrl) return refuse('آدرس بسته موجود نیست')
    if (!state.apkChecksum) return refuse('اعتبارسنجی بسته موجود نیست')
    state.apkDownloading = true
    try {
      if (await verifyCachedApk()) {
        state.message = readyText
        return true
      }
      await deleteApk()
      const { packageFile } = await onPhone()
      await packageFile.download(state.apkUrl, percent => (state.downloadProgress = percent))
      return await installDownloadedApk()
    } catch (error) {
      console.error('APK download failed:', error)
      state.downloadProgress = 0
      return refuse('دانلود بسته انجام نشد')
    } finally {
      state.apkDownloading = false
    }
  }

  /** Each further tap meanwhile is about the same installation. */
  let installation: ReturnType<typeof installApk> | undefined
  const installDownloadedApk = () => (installation ??= installApk().finally(() => (installation = undefined)))

  async function installApk(): Promise<boolean | 'permission'> {
    try {
      const { mayInstall, openInstallSettings, packageFile } = await onPhone()
      if (!(await packageFile.exists())) return (state.apkReady = false)
      if (!(await verifyCachedApk())) return refuse('اعتبار بسته تأیید نشد')
      state.message = readyText

      state.waitingForInstallPermission = !(await mayInstall())
      if (state.waitingForInstallPermission) {
        state.message = 'برای نصب بسته، اجازه نصب برنامه را فعال کنید'
        await openInstallSettings()
        return 'permission'
      }
      await untilNoFormIsOpen()
      await packageFile.install()
      return true
    } catch (error) {
      console.error('APK installation failed:', error)
      return false
    }
  }

  /** Goes on where the user was sent to the settings. */
  async function handleAppResume() {
    if (!state.waitingForInstallPermission) return
    state.waitingForInstallPermission = false
    const { mayInstall } = await onPhone()
    if (await mayInstall()) await installDownloadedApk()
    else Object.assign(state, { downloadProgress: 0, apkReady: true, message: readyText })
  }
  attempt('return to the app', async () => {
    const { App, Capacitor } = await import('@/core/device/plugins')
    if (Capacitor.isNativePlatform())
      await App.addListener('appStateChange', ({ isActive }) => {
        if (isActive) attempt('installation', handleAppResume)
      })
  })

  /** Fetches the newest bundle and lets the app run in it. */
  async function downloadAndInstall() {
    if (!state.remoteUrl) return false
    Object.assign(state, { message: 'در حال دانلود آپدیت...', downloadProgress: 0 })
    try {
      const { CapacitorUpdater } = await onPhone()
      const listener = await CapacitorUpdater.addListener('download', ({ percent = 0 }) => {
        state.downloadProgress = Math.min(99, Math.floor(percent))
      })
      const { remoteUrl: url, newVersion: version, remoteChecksum: checksum } = state
      const bundle = await CapacitorUpdater.download({ url, version, checksum }).finally(() =>
        listener.remove(),
      )
      if (!bundle?.id) throw new Error('Web bundle download failed')

      state.downloadProgress = 100
      await untilNoFormIsOpen()
      await CapacitorUpdater.set({ id: bundle.id })
      Object.assign(state, { updateAvailable: false, downloadProgress: 0 })
      state.message = 'نصب انجام شد. اپ در حال بارگذاری مجدد است...'
      return true
    } catch (error) {
      console.error('Web update failed:', error)
      state.downloadProgress = 0
      return refuse('خطا در دانلود یا نصب آپدیت.')
    }
  }

  return {
    ...toRefs(state),
    checkUpdate,
    verifyCachedApk,
    deleteApk,
    downloadApk,
    installDownloadedApk,
    handleAppResume,
    downloadAndInstall,
  }
})
