import type { Page } from '@playwright/test'
import { readdirSync } from 'node:fs'
import { expect, test } from './fixtures.testing'
import { countWholeBuilds, installApp } from './install.testing'

test.use({ serviceWorkers: 'allow' })

/** Brings the same files as a new build. Playwright sees the worker's script only under an address that is new. */
async function deploy(page: Page) {
  const address = '/service-worker.js?new'
  await page.context().route(`**${address}`, async route => {
    const response = await route.fetch()
    const script = await response.text()
    const stamp = /(?<=\?v=)\w+/.exec(script)?.[0] ?? ''
    await route.fulfill({ response, body: script.replaceAll(stamp, 'NewBuildXx') })
  })
  await page.evaluate(address => navigator.serviceWorker.register(address).then(() => {}), address)
}

test('an operator opens the app without a connection, with all its screens and the catalogue', async ({
  page,
  user,
  office,
}) => {
  await installApp(page)
  await user.signIn('operator')
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
  const rows = await user.countStoredRows()

  await user.goOffline()
  await page.reload()

  await expect(page).toHaveURL('/home')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await expect(page).toHaveURL('/surface')
  expect(await user.countStoredRows()).toBeGreaterThanOrEqual(rows) // messages may have come after the count
  await expect(page.locator('.toast')).toHaveCount(0) // nobody complains of the missing connection
  const files = readdirSync('dist/assets').map(name => `/assets/${name}`)
  const missing = await page.evaluate(
    files => Promise.all(files.map(file => fetch(file).then(({ ok }) => (ok ? [] : [file])))),
    files,
  )
  expect(missing.flat()).toEqual([])

  const refresh = page.waitForRequest('**/api/user')
  await user.goOnline()
  await refresh
})

test('on a line that brings nothing, the stored app opens soon', async ({ page }) => {
  await installApp(page)
  await page.context().route('**/login', () => {}) // no answer, no failure
  await page.goto('/login')

  await expect(page.getByRole('button', { name: 'ورود به حساب کابری' })).toBeVisible()
})

test('map tiles are kept for those who want them', async ({ page }) => {
  await installApp(page)
  await page
    .context()
    .route('**/tiles/**', route => route.fulfill({ body: 'tile', contentType: 'image/png' }))
  /** Asks for a new tile. The first ones may come before the service worker hears of the choice. */
  const isKept = (choice: string) =>
    page.evaluate(async choice => {
      new BroadcastChannel('SiteSetting').postMessage({ MapCached: choice })
      const tile = `/tiles/${Math.random()}.png`
      await fetch(tile)
      return Boolean(await (await caches.open('MapCache-v1')).match(tile))
    }, choice)

  await expect.poll(() => isKept('Cached')).toBe(true)
  await expect.poll(() => isKept('noCached')).toBe(false)
})

test('a new build waits until no form is open', async ({ page, user }) => {
  await installApp(page)
  await page.getByRole('button', { name: 'شروع' }).click()
  const name = page.getByLabel('کد پرسنلی،شماره تلفن یا ایمیل')
  await name.fill('operator')

  await deploy(page)
  await expect.poll(() => countWholeBuilds(page)).toBe(2) // the whole app again
  await page.waitForTimeout(3000) // longer than a page without a form would wait
  await expect(name).toHaveValue('operator')

  await user.goOffline()
  await page.goBack()
  await page.waitForEvent('load')
  await expect(page.getByRole('button', { name: 'شروع' })).toBeVisible()
})
