/*
 * Renders the landing screen and the empty page in a browser, with the stores set by hand, and
 * checks where the start button leads, how long an install offer is kept and what a page without
 * content says. A spy stands in for the router's push, so the target is seen without going there.
 * Before each test the storage is emptied and the page loaded anew, so no session or code carries
 * over.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { router } from '@/appRouter.testing'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { useUserStore } from '@/core/account/userStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { loadPage } from '@/core/page/loadPage.testing'
import { useRequestStore } from '@/core/request/requestStore'
import EmptyForm from './EmptyForm.vue'
import LandingScreen from './LandingScreen.vue'

const global = { plugins: [router] }
/**
 * Differs from fakeUser in this one field, so the cases below turn on the unproven phone alone.
 */
const defective = { ...fakeUser, phone_verified_at: null }

beforeEach(() => {
  localStorage.clear()
  loadPage()
})
afterEach(() => vi.useRealTimers())

it('starts at home for a signed-in user, else at the sign-in', async () => {
  const push = vi.spyOn(router, 'push').mockResolvedValue()
  await render(LandingScreen, { global })
  const start = page.getByRole('button', { name: 'شروع' })

  await start.click()
  expect(push).toHaveBeenLastCalledWith({ name: 'app_login' })
  useRequestStore().User = { id: 3 }
  await start.click()
  expect(push).toHaveBeenLastCalledWith({ name: 'app_home' })
})

it.each<{ because: string; code?: object; user?: object; opens: string }>([
  { because: 'its message was just read', opens: 'app_active_code' },
  { because: 'it proves the phone of who is signed in', user: defective, opens: 'app_active_code' },
  { because: 'it has run out', code: { expired_at: '2025-01-01T08:00:00Z' }, opens: 'app_login' },
  { because: 'it was accepted', code: { isOver: true }, opens: 'app_login' },
  { because: "it is somebody else's", user: fakeUser, opens: 'app_home' },
])('starts at $opens with a one-time code, since $because', async ({ code, user, opens }) => {
  const push = vi.spyOn(router, 'push').mockResolvedValue()
  const expired_at = new Date(Date.now() + 60_000).toISOString()
  // The fields of the case come last and win: one with a past expired_at replaces the minute that
  // is still left by default.
  useUserStore().Activation = { type: 'VerifyLogin', expired_at, ...code }
  if (user) useRequestStore().$patch({ Token: '3|secret', User: user })
  await render(LandingScreen, { global })
  await page.getByRole('button', { name: 'شروع' }).click()

  expect(push).toHaveBeenLastCalledWith({ name: opens })
})

it("keeps the browser's offer to install the app until the user accepts it", async () => {
  const prompt = vi.fn()
  // A plain object in place of a promise, since awaiting it gives the same object. Its outcome can
  // so be changed between the two clicks.
  const userChoice = { outcome: 'dismissed' }
  // An event made by hand has neither prompt nor userChoice, and unless it is cancelable,
  // defaultPrevented would stay false whatever the listener does.
  const offer = Object.assign(new Event('beforeinstallprompt', { cancelable: true }), { prompt, userChoice })
  await render(LandingScreen, { global })
  window.dispatchEvent(offer)
  expect(offer.defaultPrevented).toBe(true)

  const install = page.getByRole('button', { name: 'نصب برنامه' })
  await install.click()
  await vi.waitFor(() => expect(prompt).toHaveBeenCalledOnce())
  await expect.element(install).toBeVisible()

  userChoice.outcome = 'accepted'
  await install.click()
  await expect.element(install).not.toBeInTheDocument()
})

it('waits five seconds for a page that has no content, and says at once when the device is offline', async () => {
  // Before the render, so that the wait of the page runs on the fake clock.
  vi.useFakeTimers()
  await render(EmptyForm, { global })
  const header = page.getByRole('heading', { level: 1 })
  const body = page.getByRole('main')
  await expect.element(header).toHaveTextContent('در حال دریافت اطلاعات صفحه')

  useNetworkStore().connected = false
  await expect.element(body).toHaveTextContent('اتصال اینترنتی برقرار نیست')
  vi.advanceTimersByTime(5000)
  await expect.element(header).toHaveTextContent('اطلاعات صفحه موجود نیست')

  // The five seconds are over by now, so the missing content takes the place of the offline
  // message.
  useNetworkStore().connected = true
  await expect.element(body).toHaveTextContent('اطلاعات صفحه موجود نیست')
})
