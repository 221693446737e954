/*
 * Renders the layout around a page in a real browser and checks what surrounds the content: the
 * banners, the top bar, the tab links and the link back. The cases share one router and the
 * stores, so they write the store state they depend on first, then render, then read the document.
 * Banner texts are compared as a complete list in order, so a banner too many fails a case just as
 * a missing one does.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h } from 'vue'
import { router } from '@/appRouter.testing'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { useAppStore } from '@/core/page/appStore'
import { useUpdaterStore } from '@/core/page/updaterStore'
import { loadPage } from '@/core/page/loadPage.testing'
import '@/ui/styles/index.css'
import AppLayout from './AppLayout.vue'

beforeEach(async () => {
  loadPage()
  // The case about a tab without a screen relies on this starting place: it expects to be at
  // `/support` still after the click.
  await router.push('/support')
})

const show = (props: Partial<InstanceType<typeof AppLayout>['$props']> = {}) =>
  render(AppLayout, { props, global: { plugins: [router] } })
const banners = () => [...document.querySelectorAll('.banner')].map(banner => banner.textContent?.trim())

const offline = 'اتصال اینترنتی برقرار نیست'
const atRest = 'سامانه در حال بروزرسانی و از دسترس خارج است'

it.each([
  { because: 'all is well', says: [] },
  { because: 'the device is offline', connected: false, says: [offline] },
  { because: 'the server is at rest', Maintenance: true, says: [atRest] },
  { because: 'offline comes first', connected: false, Maintenance: true, says: [offline] },
  { because: 'the camera is in front', connected: false, ActiveCamera: true, says: [] },
  { because: 'the screen does not ask', connected: false, NetStatus: false, says: [] },
])('tells $says when $because', async ({ says, NetStatus = true, ActiveCamera = false, ...network }) => {
  // `connected: true` comes first so that a row can override it: the row with `connected: false`
  // ends up offline, the one with `Maintenance` alone stays online.
  Object.assign(useNetworkStore(), { connected: true, ...network })
  useAppStore().ActiveCamera = ActiveCamera
  await show({ NetStatus })

  expect(banners()).toEqual(says)
})

it('keeps the notice folded on a map until it is asked for', async () => {
  useNetworkStore().connected = false
  useAppStore().MapView = true
  await show({ NetStatus: true })
  // One banner without text is not the same as none: the folded notice is drawn, and its words are
  // just the accessible name of its button, by which the next step finds it.
  expect(banners()).toEqual([''])

  await page.getByRole('button', { name: offline }).click()
  expect(banners()).toEqual([offline])
})

it('keeps what gets the focus out from under its bars, on the way up too', async () => {
  const fields = Array.from({ length: 40 }, () => h('input', { style: { blockSize: '60px' } }))
  await render(AppLayout, { slots: { default: () => fields }, global: { plugins: [router] } })
  const inputs = [...document.querySelectorAll<HTMLInputElement>('.content input')]
  inputs.at(-1)?.focus()

  // Focus sits on the last of the 40 inputs, so Shift+Tab goes from index 38 up to 15. Moving
  // upwards brings inputs in at the upper edge, where the bar could cover them.
  for (const input of inputs.slice(15, -1).reverse()) {
    await userEvent.tab({ shift: true })
    expect(document.activeElement).toBe(input)
    const bar = document.querySelector('.top-bar')?.getBoundingClientRect().bottom
    // Without a bar the limit is `Infinity`, so a missing bar fails the test instead of passing it
    // unnoticed.
    expect(input.getBoundingClientRect().top).toBeGreaterThan(bar ?? Infinity)
  }
})

describe('an update', () => {
  // 5,242,880 bytes are 5 × 1024 × 1024, hence the `5MB` in the expected text. In `bundle`, 1536
  // bytes are 1.5 KB and are expected as `2KB`.
  const required = {
    apkUpdateRequired: true,
    apkUrl: 'https://app.vesk.example/vesk.apk',
    apkSize: 5_242_880,
  }
  const bundle = { updateAvailable: true, appSize: 1536 }

  // The first row offers both kinds at once and expects the package, which `useUpdateOffer` looks
  // at before the bundle. A package that is ready has size 0 there, and its text is expected
  // without a size.
  it.each([
    { offers: { ...required, ...bundle }, says: 'نسخه جدید موجود است 5MB', runs: 'downloadApk' },
    {
      offers: { ...required, apkReady: true },
      says: 'نسخه جدید آماده نصب است',
      runs: 'installDownloadedApk',
    },
    {
      offers: { ...required, ...bundle, apkUrl: '' },
      says: 'بروزرسانی جدید موجود است 2KB',
      runs: 'downloadAndInstall',
    },
  ] as const)('offers "$says" and runs $runs', async ({ offers, says, runs }) => {
    const run = vi.fn()
    // The spy takes the place of the store's action before the layout is drawn, so the click ends
    // there and downloads nothing.
    const updater = Object.assign(useUpdaterStore(), offers, { [runs]: run })
    useDeviceStore().isNative = true
    await show()
    expect(banners()).toEqual([says])

    await page.getByRole('button', { name: says }).click()
    expect(run).toHaveBeenCalledOnce()

    // 140 shows the cap: `Math.min(140, 100)` gives 100. Any progress but 0 also keeps
    // `installUpdate` from starting again, so the click below leaves the count at one.
    updater.downloadProgress = 140
    await expect.element(page.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '100')
    await page.getByText('100%').click()
    expect(run).toHaveBeenCalledOnce()
  })

  it('is never offered by a browser', async () => {
    Object.assign(useUpdaterStore(), required)
    useDeviceStore().isNative = false
    await show()

    expect(banners()).toEqual([])
  })
})

it('leaves the user in place when a tab has no screen yet', async () => {
  await show()
  await page.getByRole('link', { name: 'وظایف' }).click()

  expect(router.currentRoute.value.fullPath).toBe('/support')
  await expect.element(page.getByRole('link', { name: 'وظایف' })).not.toHaveAttribute('aria-current')
})

it.each([
  { BackRoute: '/home', because: 'the user came from there', forward: '/support' },
  { BackRoute: '/profile', because: 'the user came from elsewhere', forward: null },
])('steps back in the history only when $because', async ({ BackRoute, forward }) => {
  // Puts `/home` right before `/support` in the history. A step back to it leaves `/support` as
  // the forward entry, while going to `/profile` as a new place leaves none.
  await router.push('/home')
  await router.push('/support')
  await show({ BackRoute })
  await page.getByRole('link', { name: 'بازگشت' }).click()

  await expect.poll(() => router.currentRoute.value.fullPath).toBe(BackRoute)
  expect(router.options.history.state.forward).toBe(forward)
})
