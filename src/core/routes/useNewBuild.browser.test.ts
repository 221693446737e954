/*
 * Checks when a page reloads after a message from the service worker, and how it finds out that
 * the server holds another build. The hook gets a mock in place of the real reload, and the
 * message is an event dispatched on the browser's own worker container. Fake timers drive the
 * check that the hook repeats every 2000 ms.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import type { CacheProgress } from '@/core/page/siteSetting'
import { loadPage } from '@/core/page/loadPage.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { isPageOutdated } from './outdated'
import { useNewBuild } from './useNewBuild'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const component = { render: () => null }
const routes = ['app_index', 'app_home', 'app_form'].map(name => ({ path: `/${name}`, name, component }))

/** A page at one of these places, and a service worker that tells it something. */
async function hear(message: Partial<CacheProgress>, place: string) {
  vi.useFakeTimers()
  loadPage()
  const router = createRouter({ history: createMemoryHistory(), routes })
  // Awaited, because the hook judges the screen by the name of the current route.
  await router.push(`/${place}`)
  const reload = vi.fn()
  useNewBuild(router, () => false, reload)
  // The case comes last in the spread, so it overrides only the fields it names; the defaults
  // alone would lead to a reload.
  const data = { type: 'CACHE_FINISHED', id: 'runtime', failed: [], ...message }
  navigator.serviceWorker.dispatchEvent(new MessageEvent('message', { data }))
  return { reload, router }
}

it.each<{ message: Partial<CacheProgress>; place: string; reloads: number }>([
  { message: {}, place: 'app_home', reloads: 1 },
  { message: {}, place: 'app_index', reloads: 1 },
  { message: {}, place: 'app_form', reloads: 0 },
  { message: { type: 'CACHE_PROGRESS' }, place: 'app_home', reloads: 0 },
  { message: { id: 'maps' }, place: 'app_home', reloads: 0 },
  { message: { failed: ['/a.js'] }, place: 'app_home', reloads: 0 },
])('after $message at $place it loads the page anew $reloads times', async ({ message, place, reloads }) => {
  const { reload } = await hear(message, place)
  // Long enough for the check at 2000 ms and too short for the one at 4000, so one reload is the
  // most to expect.
  await vi.advanceTimersByTimeAsync(3000)

  expect(reload).toHaveBeenCalledTimes(reloads)
})

it('waits until the form is left, the request has ended and the user rests', async () => {
  const { reload, router } = await hear({}, 'app_form')
  const touched = vi.spyOn(navigator.userActivation, 'isActive', 'get').mockReturnValue(true)
  const request = useRequestStore()
  request.RequestLoading = true

  await router.push({ name: 'app_home' })
  await vi.advanceTimersByTimeAsync(3000)
  expect(reload).not.toHaveBeenCalled()
  request.RequestLoading = false
  await vi.advanceTimersByTimeAsync(3000)
  expect(reload).not.toHaveBeenCalled()
  touched.mockReturnValue(false)
  // The checks began when the request ended. The one at 2000 ms met an active user; this step,
  // from 3000 to 5000, takes in the one at 4000.
  await vi.advanceTimersByTimeAsync(2000)
  expect(reload).toHaveBeenCalledOnce()
})

const own = document.createElement('script')
own.setAttribute('src', '/assets/index-own.js')

it.each([
  { page: '<script type="module" src="/assets/index-newer.js"></script>', outdated: true },
  { page: '<script type="module" src="/assets/index-own.js"></script>', outdated: false },
  { page: '<title>Sign in to the network</title>', outdated: false },
  { page: undefined, outdated: false },
])('with $page on the server this page is outdated: $outdated', async ({ page, outdated }) => {
  // Replaces the method on this document alone; the page parsed from the answer is another
  // document and is really searched.
  vi.spyOn(document, 'querySelector').mockReturnValue(own)
  vi.spyOn(window, 'fetch').mockImplementation(async () => {
    if (!page) throw new TypeError('Failed to fetch')
    return new Response(page)
  })

  expect(await isPageOutdated()).toBe(outdated)
})
