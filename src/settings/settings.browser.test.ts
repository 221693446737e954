/*
 * Opens the settings screens in a browser, works them through their visible Persian labels and
 * checks what they leave behind: entries in localStorage, fields of the stores, caches of the
 * browser and messages on a BroadcastChannel. The spies on the toast, on sound and on vibration
 * are shared by the tests, so their recorded calls are cleared before each one, together with
 * localStorage. The caches are not cleared there, so the tests that need one open it themselves.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import type { Component } from 'vue'
import { router } from '@/appRouter.testing'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { Toast } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import '@/ui/styles/index.css'
import AppTheme from './AppTheme.vue'
import DataCache from './DataCache.vue'
import Notification from './Notification.vue'
import SettingApp from './SettingApp.vue'

const tell = vi.spyOn(Toast, 'vesk')
const play = vi.spyOn(Audio.prototype, 'play')
/**
 * clearAllMocks drops the recorded calls but not this return value, so it holds in each test.
 */
const vibrate = vi.spyOn(navigator, 'vibrate').mockReturnValue(true)

beforeEach(() => {
  localStorage.clear()
  vi.clearAllMocks()
  loadPage()
})
const show = (screen: Component) => render(screen, { global: { plugins: [router] } })

it('keeps the switches and tells the service worker', async () => {
  const channel = new BroadcastChannel('SiteSetting')
  const heard: unknown[] = []
  channel.onmessage = ({ data }) => heard.push(data)
  // Neither of the values that the switch writes. Opening the screen has to replace it with the
  // switched-off value, and to write the two missing keys as well.
  localStorage.setItem('Referenced', 'damaged')
  const screen = await show(SettingApp)
  expect({ ...localStorage }).toMatchObject({
    MapCached: 'noCached',
    BGSynced: 'noSynced',
    Referenced: 'noReferenced',
  })

  await page.getByRole('switch', { name: /نقشه/ }).click()
  await page.getByRole('switch', { name: /ماموریت/ }).click()
  // Messages on a channel arrive later than the click, hence the wait. The whole list is compared,
  // so the order counts too: the state on opening comes first, then one message for each click.
  await vi.waitFor(() =>
    expect(heard).toEqual([
      { MapCached: 'noCached', BGSynced: 'noSynced' },
      { MapCached: 'Cached' },
      { Reference: 'Referenced' },
    ]),
  )
  channel.close()

  // A second mount shows that the choices outlive the component.
  await screen.unmount()
  await show(SettingApp)
  await expect.element(page.getByRole('switch', { name: /نقشه/ })).toBeChecked()
  await expect.element(page.getByRole('switch', { name: /ماموریت/ })).toBeChecked()
})

it('keeps the chosen sound and vibration, although the device refuses the sample', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Browsers reject play() on a page that its user has not touched yet. The choice must be stored
  // all the same.
  play.mockRejectedValue(new Error('The page was never touched.'))
  const notify = useNotifyStore()
  // For a path that it does not offer, the screen marks the first sound, but opening it must not
  // overwrite what is stored.
  notify.NotifySound = '/sound/of-an-older-app.wav'
  await show(Notification)
  await expect.element(page.getByRole('radio', { name: 'صدای اول' })).toBeChecked()
  expect(notify.NotifySound).toBe('/sound/of-an-older-app.wav')

  await page.getByText('صدای دوم').click()
  await page.getByText('لرزش کوتاه').click()
  await page.getByText('خاموش').click()
  expect(notify).toMatchObject({ NotifySound: '/sound/m2.wav', NotifyVibrate: 0 })
  // Three clicks, but one sample of each kind: the short vibration is tried with 300 ms, and
  // switching it off stores 0 without another call.
  expect(play).toHaveBeenCalledOnce()
  expect(vibrate.mock.calls).toEqual([[300]])
})

it('colours the page with the chosen palette', async () => {
  await show(AppTheme)
  await page.getByRole('button', { name: 'سبز' }).click()

  await expect.element(page.getByRole('button', { name: 'سبز' })).toHaveAttribute('aria-pressed', 'true')
  expect(document.documentElement.dataset.color).toBe('green')
  expect(localStorage.getItem('ThemeColor')).toBe('green')
})

it('deletes the chosen caches in every version, and no others', async () => {
  // Both versions of MapCache have to go by one choice. The documents are chosen too although they
  // have no cache here, which must not keep the message from coming.
  for (const name of ['MapCache-v1', 'MapCache-v2', 'ImageCache-v1']) await caches.open(name)
  await show(DataCache)
  await page.getByText('فایل های نقشه').click()
  await page.getByText('سندها').click()
  await page.getByRole('button', { name: 'پاک کردن حافظه موقت' }).click()

  await vi.waitFor(() => expect(tell).toHaveBeenCalledWith('infoTick', 'موارد انتخابی از حافظه موقت پاک شد'))
  expect(await caches.keys()).toEqual(['ImageCache-v1'])
  await expect.element(page.getByRole('button', { name: 'پاک کردن حافظه موقت' })).toBeDisabled()
})

it('leaves the app its own pictures, which menus need without a connection', async () => {
  const cache = await caches.open('ImageCache-v1')
  // Only the first of these may stay. The last shows that a path under /img/ is not enough by
  // itself: it lies on another origin.
  for (const address of [
    '/img/48/1.png',
    '/storage/profile-photos/11.png',
    'https://other.example/img/1.png',
  ])
    await cache.put(address, new Response())
  await show(DataCache)
  await page.getByText('عکس ها و تصاویر').click()
  await page.getByRole('button', { name: 'پاک کردن حافظه موقت' }).click()

  await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce())
  expect((await cache.keys()).map(({ url }) => new URL(url).pathname)).toEqual(['/img/48/1.png'])
})

it('empties the chosen tables, and has the screens fetch them anew', async () => {
  // The replaced method empties nothing; the test only sees which tables are named.
  const clear = vi.spyOn(useDatabaseStore(), 'clearTable').mockResolvedValue(undefined)
  const notify = useNotifyStore()
  notify.$patch({ LastUpdated: '2025-01-01', HasNotification: true, LastNotification: '7' })
  useUserStore().RefUpdatedAt = 'a sync'
  await show(DataCache)
  for (const name of ['درخواستهای خودرو', 'کاربران سامانه', 'پیام ها'])
    await page.getByRole('checkbox', { name }).click()
  await page.getByRole('button', { name: 'پاک کردن پایگاه داده' }).click()

  await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce())
  // The order is not that of the clicks, and the car requests, though ticked, add no call of their
  // own.
  expect(clear.mock.calls).toEqual([['Notifications'], ['ReferenceUsers']])
  expect(notify).toMatchObject({ LastUpdated: null, HasNotification: false, CheckNotifications: true })
  expect(notify.LastNotification).toMatch(/^[a-z]{10}$/i)
  expect(useUserStore().RefUpdatedAt).toBeNull() // what makes a screen download its colleagues
})
