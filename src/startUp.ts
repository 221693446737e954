import type { App } from 'vue'
import type { RouteLocationNormalized, Router } from 'vue-router'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useAppFilesStore } from '@/core/page/appFilesStore'
import { useAppStore } from '@/core/page/appStore'
import { Toast } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import { deepLinkPath } from '@/core/routes/deepLink'
import { isPageOutdated } from '@/core/routes/outdated'
import { attempt } from '@/core/values/attempt'
import { inTime } from '@/core/values/inTime'
import { settings } from '@/core/values/settings'

const patience = 10_000

type Steps = Record<string, () => unknown>

/** One step after the other. A step that fails is logged, and the next one runs all the same. */
export async function runSteps(steps: Steps) {
  for (const [what, step] of Object.entries(steps)) await attempt(what, step)
}

/** From the loaded page to the running app: nobody is left before an empty page because one part fails. */
export async function startUp(app: App, router: Router) {
  router.onError(tellFailure)
  await runSteps({
    session: settleSession,
    'first screen': () => app.use(router) && router.isReady(),
    page: () => app.mount('#app'),
    'BOOT ERROR': () => inTime(startPhone(router), patience),
    'service worker': startServiceWorker,
    'local database': () => inTime(useDatabaseStore().createDatabase(), patience),
  })
  useAppStore().Mounted = true
  console.info('[App] mounted')
}

/** The first screen only waits where there is a session, which may be over. */
function settleSession() {
  const settled = attempt('session', () => inTime(useUserStore().settleSession(), patience))
  return useRequestStore().Token ? settled : undefined
}

/**
 * A screen comes over the line when it is first opened: without a line the user stays and is told. When an
 * update took its files away, a fresh page opens it; the user has already agreed to leave this one.
 */
async function tellFailure(error: unknown, { fullPath }: RouteLocationNormalized) {
  console.error('[navigation] failed:', error)
  if (await isPageOutdated()) return location.assign(fullPath)
  Toast.vesk('error', 'پاسخی از سرور دریافت نشد')
}

async function startPhone(router: Router) {
  const { App: PhoneApp, Capacitor, SystemBars } = await import('@/core/device/plugins')
  const isNative = Capacitor.getPlatform() !== 'web'
  useDeviceStore().isNative = isNative
  if (!isNative) return

  await SystemBars.show()
  setTimeout(() => attempt('live update', vouchForBundle), 500)
  await PhoneApp.addListener('appUrlOpen', ({ url }) => {
    const path = deepLinkPath(url, settings.webHost)
    if (path) attempt('DeepLink error', () => router.push(path))
  })
}

/** Without this word the shell takes a new bundle for broken, and goes back to the last one. */
async function vouchForBundle() {
  const { CapacitorUpdater } = await import('@/core/device/appUpdates')
  await CapacitorUpdater.notifyAppReady()
}

/** Nothing waits for it. Only the built app has one: while it is developed, every file must come fresh. */
function startServiceWorker() {
  if (import.meta.env.PROD) attempt('service worker', () => useAppFilesStore().fetchAll())
}
