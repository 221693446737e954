import { createPinia } from 'pinia'
import persistence from 'pinia-plugin-persistedstate'
import { createApp } from 'vue'
import { router } from '@/core/routes/router'
import { useGuard } from '@/core/routes/useGuard'
import { useNewBuild } from '@/core/routes/useNewBuild'
import { useOtherTabs } from '@/core/session/useOtherTabs'
import { useThemeStore } from '@/core/themeStore'
import { Toast } from '@/core/toast'
import { useSourceStore } from '@/reference/sourceStore'
import { replaceBrokenPictures } from '@/ui/frame/brokenPictures'
import App from './App.vue'
import { startUp } from './startUp'
import '@/ui/styles/index.css'

declare module 'vue' {
  interface ComponentCustomProperties {
    $toast: typeof Toast
  }
}

replaceBrokenPictures()

const app = createApp(App)
app.use(createPinia().use(persistence))
useThemeStore().initTheme() // a dark screen must not turn white until the server has answered
useGuard(router) // before the router starts, so that the first screen is guarded too
app.use(router)
useOtherTabs()
useNewBuild(router, () => useSourceStore().SourceLoading)
app.config.globalProperties.$toast = Toast
if (import.meta.env.DEV) {
  // Vue takes the capital of an event such as "Accepted" for a slip.
  app.config.warnHandler = (text, _component, trace) =>
    text.includes('is emitted in component') || console.warn(`[Vue warn]: ${text}${trace}`)
}

startUp(app, router)
