import type { Page } from '@playwright/test'
import { readdirSync } from 'node:fs'
import { expect, test } from './fixtures'

test.use({ serviceWorkers: 'allow' })

/** How many builds of the app the device holds with all their files. */
const wholeBuilds = (page: Page) =>
  page.evaluate(async () => {
    const names = await caches.keys()
    const marks = await Promise.all(names.map(async name => (await caches.open(name)).match('/whole-build')))
    return marks.filter(Boolean).length
  })

/** The first visit: the device fetches the whole app, and the page starts anew from it. */
async function install(page: Page) {
  await page.goto('/')
  await page.waitForEvent('load')
  expect(await wholeBuilds(page)).toBe(1)
}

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
  await install(page)
  await user.signIn('operator')
  await expect.poll(() => user.storedRows()).toBeGreaterThan(office.data.sources.length)
  const rows = await user.storedRows()

  await user.goOffline()
  await page.reload()

  await expect(page).toHaveURL('/home')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await expect(page).toHaveURL('/surface')
  expect(await user.storedRows()).toBe(rows)
  const files = readdirSync('dist/assets').map(name => `/assets/${name}`)
  const missing = await page.evaluate(
    files => Promise.all(files.map(file => fetch(file).then(({ ok }) => (ok ? [] : [file])))),
    files,
  )
  expect(missing.flat()).toEqual([])
})

test('a new build waits until no form is open', async ({ page, user }) => {
  await install(page)
  await page.getByRole('button', { name: 'شروع' }).click()
  const name = page.getByLabel('کد پرسنلی،شماره تلفن یا ایمیل')
  await name.fill('operator')

  await deploy(page)
  await expect.poll(() => wholeBuilds(page)).toBe(2)
  await page.waitForTimeout(3000) // longer than a page without a form would wait
  await expect(name).toHaveValue('operator')

  await user.goOffline()
  await page.goBack()
  await page.waitForEvent('load')
  await expect(page.getByRole('button', { name: 'شروع' })).toBeVisible()
})
