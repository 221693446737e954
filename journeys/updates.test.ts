import type { Page } from '@playwright/test'
import { openReport } from './evaporationReport.testing'
import { expect, test } from './fixtures.testing'
import { countWholeBuilds, equipDevice, installApp } from './install.testing'
import { buildRelease, changingPicture } from './release.testing'
import { pickSource } from './report.testing'

test.use({
  serviceWorkers: 'allow',
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})
test.describe.configure({ mode: 'default' }) // the releases are built once for all

const nextSchemaVersion = 98
let nextRelease = ''
let laterRelease = ''
test.beforeAll(async () => {
  test.setTimeout(120_000)
  nextRelease = await buildRelease(nextSchemaVersion)
  laterRelease = await buildRelease(99)
})

/** The script that names the build on which the page runs. */
const mainScript = (page: Page) => page.locator('head script[type=module]').getAttribute('src')

/** As the browser does when nothing has happened for a while. The next request starts the worker again. */
async function stopWorker(page: Page) {
  const browser = await page.context().newCDPSession(page)
  await browser.send('ServiceWorker.enable')
  await browser.send('ServiceWorker.stopAllWorkers')
}

/** Looks for a new release, as the browser does now and then, until its worker has taken over. */
async function updateWorker(page: Page) {
  await page.evaluate(async () => (await navigator.serviceWorker.ready).update().then(() => {}))
  async function stateOfNewest() {
    const state = await page.evaluate(async () => {
      const { installing, waiting, active } = await navigator.serviceWorker.ready
      return (installing ?? waiting ?? active)?.state
    })
    if (state === 'installed') await stopWorker(page) // as long as a test looks on, the old one doesn't make room by itself
    return state
  }
  await expect.poll(stateOfNewest).toBe('activated')
}

/** Waits until the device has all files of the new release, too. */
async function fetchRelease(page: Page, wholeBuilds: number) {
  await updateWorker(page)
  async function countBuilds() {
    await page.evaluate(() => fetch('/').then(() => {})) // goes on with a stopped worker
    return countWholeBuilds(page)
  }
  await expect.poll(countBuilds).toBe(wholeBuilds)
}

test('where the files of a new build break off, the stored one opens until all are there', async ({
  page,
  context,
  office,
}) => {
  await installApp(page)
  const stored = await mainScript(page)
  office.data.release = nextRelease

  await context.route('**/assets/**', route => route.abort())
  await page.goto('/login')
  await expect(page.getByRole('button', { name: 'ورود به حساب کابری' })).toBeVisible()
  expect(await mainScript(page)).toBe(stored)

  await context.unroute('**/assets/**')
  await stopWorker(page)
  await page.goto('/')
  await page.waitForEvent('load')
  expect(await mainScript(page)).not.toBe(stored)

  await stopWorker(page)
  const picture = await page.evaluate(async address => (await fetch(address)).text(), changingPicture)
  expect(picture).toBe(`picture ${nextSchemaVersion}`)
  await expect.poll(() => countWholeBuilds(page)).toBe(1) // no page runs on the old one any more
})

/** As if the page of the new release had first come the day before yesterday. */
const letDayPass = (page: Page) =>
  page.evaluate(async () => {
    const cache = await caches.open('SettingCache-v1')
    const note = await (await cache.match('/page-held-back'))?.json()
    await cache.put(
      '/page-held-back',
      Response.json({ ...note, since: note.since - 2 * 24 * 60 * 60 * 1000 }),
    )
  })

test('where a release comes and then nothing more, the stored app opens soon, with its forms', async ({
  page,
  context,
  user,
  office,
}) => {
  await equipDevice(page, { user, office })
  const stored = await mainScript(page)
  await page.getByRole('link', { name: 'آبهای سطحی' }).click() // where it doesn't change over by itself
  office.data.release = nextRelease
  await context.route('**/assets/**', () => {}) // no answer, no failure
  await updateWorker(page)

  const tile = page.getByRole('link', { name: 'آبهای سطحی' })
  async function expectStoredApp() {
    await page.goto('/home', { waitUntil: 'commit' })
    await expect(tile).toBeVisible()
    expect(await mainScript(page)).toBe(stored)
  }
  await expectStoredApp()
  await letDayPass(page)
  await expectStoredApp()
  await context.route('**/*', () => {})
  await expectStoredApp()
  await tile.click()
  await openReport(page)
  await expect(page.getByLabel('ارتفاع باران (میلیمتر)')).toBeVisible()
})

test('a form stays open through two releases, with all its files', async ({ page, user, office }) => {
  await installApp(page)
  await page.getByRole('button', { name: 'شروع' }).click()
  const name = page.getByLabel('کد پرسنلی،شماره تلفن یا ایمیل')
  await name.fill('operator')
  const stored = `${await mainScript(page)}`

  office.data.release = nextRelease
  await fetchRelease(page, 2)
  office.data.release = laterRelease
  await fetchRelease(page, 3)
  await page.waitForTimeout(8000) // longer than a page without a form would wait
  await expect(name).toHaveValue('operator')
  expect(await page.evaluate(async file => Boolean(await caches.match(file)), stored)).toBe(true)

  await user.goOffline()
  await page.goBack()
  await page.waitForEvent('load')
  await expect(page.getByRole('button', { name: 'شروع' })).toBeVisible()
  expect(await mainScript(page)).not.toBe(stored)
})

test('a new build with other tables, first opened without a connection, still knows all stations', async ({
  page,
  user,
  office,
}) => {
  await equipDevice(page, { user, office })
  office.data.release = nextRelease
  await page.getByRole('link', { name: 'آبهای سطحی' }).click() // where it doesn't change over by itself
  await fetchRelease(page, 2)

  await user.goOffline()
  await page.reload()
  await openReport(page)

  await pickSource(page)
  const databases = await page.evaluate(() => indexedDB.databases())
  expect(databases).toContainEqual({ name: 'APP_DATABASE', version: nextSchemaVersion * 10 })
})

test('a first visit that loses the app on the way can try again', async ({ page, context }) => {
  await context.route('**/assets/*.js', route => route.abort())
  await page.goto('/login')
  await context.unroute('**/assets/*.js')

  await page.getByRole('link', { name: 'تلاش دوباره' }).click()

  await expect(page.getByRole('button', { name: 'ورود به حساب کابری' })).toBeVisible()
})
