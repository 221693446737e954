import { render } from 'vitest-browser-vue'
import { defineComponent, type Component } from 'vue'
import { createMemoryHistory, createRouter, createWebHistory } from 'vue-router'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { useRequestStore } from '@/core/request/requestStore'
import { routes } from '@/routes'

const EmptyScreen = { render: () => null }

/** For tests: a signed-in user on a device whose tables are empty, before the app stands. */
export async function prepareDevice() {
  const database = useDatabaseStore()
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret', DeviceSecret: 'secret' })
  await database.createDatabase()
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await database.setSecretKey(key)
  return database
}

/** For tests: the paths of the app with these screens by the names of their routes, and nothing on the others. */
export const routerTo = (screens: Readonly<Record<string, Component>>) =>
  createRouter({
    history: createWebHistory(),
    routes: routes.map(({ path, name }) => ({ path, name, component: screens[String(name)] ?? EmptyScreen })),
  })

/** For tests: a screen that uses a controller, and can be left. The app stands from then on. */
export async function openTestScreen<Controller extends object>(use: () => Controller, path = '/') {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', name: 'screen', component: EmptyScreen },
      { path: '/list', name: 'app_tools', component: EmptyScreen },
      { path: '/record', name: 'app_tool', component: EmptyScreen },
    ],
  })
  await router.push(path)

  const controllers: Controller[] = []
  const Screen = defineComponent({
    setup() {
      controllers.push(use())
      return () => null
    },
  })
  const { unmount } = await render(Screen, { global: { plugins: [router] } })
  useAppStore().Mounted = true
  return { ...(controllers[0] as Controller), router, close: unmount }
}
