import { createPinia } from 'pinia'
import persistence from 'pinia-plugin-persistedstate'
import { createApp } from 'vue'
import { useOtherTabs } from '@/core/account/useOtherTabs'
import { outliveClockChange } from '@/core/page/clockChange'
import { shieldPresses } from '@/core/page/pressShield'
import { router } from '@/core/page/router'
import { useThemeStore } from '@/core/page/themeStore'
import { Toast } from '@/core/page/toast'
import { setRecordRules } from '@/core/queue/recordRules'
import { useGuard } from '@/core/routes/useGuard'
import { useNewBuild } from '@/core/routes/useNewBuild'
import { useSourceStore } from '@/reference/sourceStore'
import { replaceBrokenPictures } from '@/ui/frame/brokenPictures'
import App from './App.vue'
import { recordRules } from './recordRules'
import { routes } from './routes'
import { startUp } from './startUp'
import '@/ui/styles/index.css'

declare module 'vue' {
  interface ComponentCustomProperties {
    $toast: typeof Toast
  }
}

outliveClockChange()
shieldPresses()
replaceBrokenPictures()

const app = createApp(App)
app.use(createPinia().use(persistence))
useThemeStore().initTheme() // a dark screen must not turn white until the server has answered
routes.forEach(route => router.addRoute(route))
setRecordRules(recordRules)
useGuard(router) // before the router starts, so that the first screen is guarded too
useOtherTabs()
useNewBuild(router, () => useSourceStore().SourceLoading)
app.config.globalProperties.$toast = Toast
if (import.meta.env.DEV) {
  // Vue takes the capital of an event such as "Accepted" for a slip.
  app.config.warnHandler = (text, _component, trace) =>
    text.includes('is emitted in component') || console.warn(`[Vue warn]: ${text}${trace}`)
}

startUp(app, router)
