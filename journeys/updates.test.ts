import { openReport } from './evaporationReport.testing'
import { expect, test } from './fixtures.testing'
import { countWholeBuilds, installApp } from './install.testing'
import { buildNextRelease, nextSchemaVersion } from './release.testing'
import { pickSource } from './report.testing'

test.use({ serviceWorkers: 'allow' })
test.describe.configure({ mode: 'default', timeout: 90_000 }) // one build of the next release serves all

let nextRelease = ''
test.beforeAll(async () => {
  test.setTimeout(120_000)
  nextRelease = await buildNextRelease('.cache/next-release')
})

test('where the files of a new build break off, the stored one opens until all are there', async ({
  page,
  context,
  office,
}) => {
  await installApp(page)
  const mainScript = page.locator('head script[type=module]')
  const stored = await mainScript.getAttribute('src')
  office.data.release = nextRelease

  await context.route('**/assets/**', route => route.abort())
  await page.goto('/login')
  await expect(page.getByRole('button', { name: 'ورود به حساب کابری' })).toBeVisible()
  await expect(mainScript).toHaveAttribute('src', `${stored}`)

  await context.unroute('**/assets/**')
  const browser = await context.newCDPSession(page)
  await browser.send('ServiceWorker.enable')
  await browser.send('ServiceWorker.stopAllWorkers') // as the browser does when nothing has happened for a while
  await page.goto('/')
  await page.waitForEvent('load')
  await expect(mainScript).not.toHaveAttribute('src', `${stored}`)
})

test('a new build with other tables, first opened without a connection, still knows all stations', async ({
  page,
  user,
  office,
}) => {
  await installApp(page)
  await user.signIn('operator')
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
  office.data.release = nextRelease
  await page.goto('/surface') // where it doesn't change over by itself
  await expect.poll(() => countWholeBuilds(page), { timeout: 30_000 }).toBe(2)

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
