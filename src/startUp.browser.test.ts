/*
 * Starts the app with one part broken at a time and checks that it runs in the end. The faults
 * come in through the component of a route or through replaced methods of the stores. What is
 * logged is silenced but recorded, because a failure has to leave a trace.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { createApp, h } from 'vue'
import { createMemoryHistory, createRouter, type RouteComponent } from 'vue-router'
import { router } from '@/appRouter.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { useAppStore } from '@/core/page/appStore'
import { Toast } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import App from './App.vue'
import { startUp } from './startUp'

const log = vi.spyOn(console, 'error').mockImplementation(() => {})
const tell = vi.spyOn(Toast, 'vesk')

beforeEach(() => {
  log.mockClear()
  loadPage()
  // startUp mounts into #app, so each test gets a new, empty one.
  document.body.innerHTML = '<div id="app"></div>'
})

const screen: RouteComponent = { render: () => h('p', 'صفحه') }
const noLine = () => Promise.reject(new Error('no line'))

interface Fault {
  what: string
  firstScreen?: () => Promise<RouteComponent>
  createDatabase?: () => Promise<never>
}

it.each<Fault>([
  { what: 'a first screen that does not arrive', firstScreen: noLine },
  { what: 'a local database that fails', createDatabase: noLine },
  { what: 'a local database that never answers', createDatabase: () => new Promise(() => {}) },
])('starts in spite of $what', async ({ firstScreen, createDatabase }) => {
  vi.useFakeTimers()
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: firstScreen ?? screen }],
  })
  if (createDatabase) useDatabaseStore().createDatabase = createDatabase

  // Not awaited: with a database that never answers, it only ends once the loop below has moved
  // the clock.
  startUp(createApp({ render: () => h('main', 'برنامه') }), router)
  await vi.waitFor(() => {
    // The database is given 10 000 ms, which is about ten rounds of this instead of ten real
    // seconds.
    vi.advanceTimersByTime(1000)
    expect(useAppStore().Mounted).toBe(true)
  }, 5000)
  vi.useRealTimers()

  expect(document.body.textContent).toContain('برنامه')
  expect(useDeviceStore().isNative).toBe(false)
  expect(log).toHaveBeenCalled()
  // The router's error handler first awaits the check for an outdated page, so the toast may come
  // after the mount.
  if (firstScreen)
    await vi.waitFor(() => expect(tell).toHaveBeenCalledWith('error', 'پاسخی از سرور دریافت نشد'), 5000)
})

it('prepares the page step by step, past one that throws', async () => {
  const initNotify = vi.fn()
  // Thrown at once, not as a rejected promise; the later step must still be reached.
  useNetworkStore().initNetworkStatus = () => {
    throw new Error('no network service')
  }
  useNotifyStore().initNotify = initNotify

  await render(App, { global: { plugins: [router] } })

  await vi.waitFor(() => expect(initNotify).toHaveBeenCalledOnce(), 5000)
  expect(log).toHaveBeenCalledWith('[network status] failed:', expect.any(Error))
})
