/*
 * Mounts the gallery page for the part that the address names, or the overview if it names none,
 * with the stores, routes and toasts that components expect.
 */
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { useThemeStore } from '@/core/page/themeStore'
import { Toast } from '@/core/page/toast'
import { routes } from '@/routes'
import '@/ui/styles/index.css'
import GalleryOverview from './GalleryOverview.vue'
import GalleryPart from './GalleryPart.vue'
import { color, part, theme } from './pages'

// The store reads its choice from here.
localStorage.setItem('theme', theme)
localStorage.setItem('ThemeColor', color)

const app = createApp(part ? GalleryPart : GalleryOverview)
app.use(createPinia())
app.use(createRouter({ history: createMemoryHistory(), routes })) // links are drawn, and lead nowhere
app.config.globalProperties.$toast = Toast
// Has to follow the installation of Pinia, because outside a component the store is found through
// the active instance.
useThemeStore().initTheme()
app.mount('#app')
