/*
 * Checks that the app can be opened and used without a connection, and that it gets there even
 * when the first visit goes badly. Lost answers, lost scripts and a line that fails halfway are
 * staged through spoilAnswers and context.route. The helpers then count whole builds and stored
 * rows to tell when the device is ready. Only after that is the connection cut, since whatever is
 * missing by then cannot be fetched any more.
 */
import type { Page } from '@playwright/test'
import { readdirSync } from 'node:fs'
import { expect, test } from './fixtures.testing'
import { countWholeBuilds, equipDevice, installApp, leaveTheLine } from './install.testing'
import { startReport } from './report.testing'

test.use({ serviceWorkers: 'allow', permissions: ['geolocation'] })

/** Without a connection, all screens of the app can be opened. */
async function expectAllScreens(page: Page) {
  // The list comes from the built app on disk, so a build must exist before the tests run. Each
  // file is asked for inside the page, and those without a good answer are named in the failure.
  const files = readdirSync('dist/assets').map(name => `/assets/${name}`)
  const missing = await page.evaluate(
    files => Promise.all(files.map(file => fetch(file).then(({ ok }) => (ok ? [] : [file])))),
    files,
  )
  expect(missing.flat()).toEqual([])
}

test('an operator opens the app without a connection, with all its screens and the catalogue', async ({
  page,
  user,
  office,
}) => {
  await equipDevice(page, { user, office })
  const rows = await user.countStoredRows()

  await user.goOffline()
  await page.reload()

  await expect(page).toHaveURL('/home')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await expect(page).toHaveURL('/surface')
  expect(await user.countStoredRows()).toBeGreaterThanOrEqual(rows) // messages may have come after the count
  await expect(page.locator('.toast')).toHaveCount(0) // nobody complains of the missing connection
  await expectAllScreens(page)

  // Set up before the connection returns, so that the request cannot slip by first.
  const refresh = page.waitForRequest('**/api/user')
  await user.goOnline()
  await refresh
})

for (const answer of ['silence', 500, 'page'] as const)
  test(`the stations come although the first answer was lost (${answer}), and are found without a connection`, async ({
    page,
    user,
    office,
  }) => {
    // Only the first request is spoiled. Before leaveTheLine cuts the connection it waits for the
    // stored rows to exceed the number of sources, so a second request must have succeeded by
    // then.
    office.spoilAnswers({ path: '/sources', answer, times: 1 })
    await leaveTheLine(page, { user, office })

    await page.getByRole('link', { name: 'آبهای سطحی' }).click()
    await startReport(page, 'تبخیرسنجی')
    await expect(page.getByRole('button', { name: 'پاک کردن' })).toBeVisible()
  })

for (const script of ['service-worker', 'AppMessage'])
  test(`where the script "${script}" gets lost on the first visit, the app comes all the same`, async ({
    page,
    context,
    user,
  }) => {
    // Just one request for the script is aborted. A whole build can therefore only come about if
    // the device asks for it again.
    await context.route(`**/${script}.js*`, route => route.abort(), { times: 1 })
    await user.signIn('operator')
    await expect.poll(() => countWholeBuilds(page)).toBe(1)

    await user.goOffline()
    await page.reload()
    await expect(page.getByRole('link', { name: 'آبهای سطحی' })).toBeVisible()
    await expectAllScreens(page)
  })

test('where the line fails for ten seconds while the app comes, it gets whole on the home screen', async ({
  page,
  context,
  user,
}) => {
  const files = /\/(assets|img)\//
  let asked = 0
  await context.route(files, route => {
    asked++
    // Counts the request and passes it on unharmed.
    return route.fallback()
  })
  await user.signIn('operator')
  // More than 200 requests put the failure in the middle of the download. The route added next is
  // asked before the earlier one, so from here on each file is refused.
  await expect.poll(() => asked).toBeGreaterThan(200)
  await context.route(files, route => route.abort())
  await page.waitForTimeout(10_000)
  // Proves that the failure came in time, before the build was whole.
  expect(await countWholeBuilds(page)).toBe(0)
  // Removes both routes for this pattern, the counting one and the refusing one.
  await context.unroute(files)
  await expect.poll(() => countWholeBuilds(page)).toBe(1)

  await user.goOffline()
  await page.reload()
  await expect(page.getByRole('link', { name: 'آبهای سطحی' })).toBeVisible()
  await expectAllScreens(page)
})

test('home says what is still missing for a day without a connection, and is silent once all is there', async ({
  page,
  context,
  user,
  office,
}) => {
  const pictures = /\/img\/menus\//
  // Without a number of times the fault lasts until faults is emptied below. With the pictures
  // refused as well, both the app and the stations are missing, as the note says.
  office.spoilAnswers({ path: '/sources', answer: 500 })
  await context.route(pictures, route => route.abort())
  await user.signIn('operator')
  const note = page.getByRole('status').filter({ hasText: 'آماده کار بدون اینترنت نیست' })
  await expect(note).toContainText('نرم افزار و ایستگاه‌ها دریافت نشده است')

  await context.unroute(pictures)
  office.data.faults = []
  await note.getByRole('button', { name: 'تلاش دوباره' }).click()
  await expect(note).toContainText('در حال دریافت')
  await expect(note).toBeHidden()
  expect(await countWholeBuilds(page)).toBe(1)
  expect(await user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
})

test('on a line that brings nothing, the stored app opens soon', async ({ page }) => {
  await installApp(page)
  await page.context().route('**/login', () => {}) // no answer, no failure
  await page.goto('/login')

  await expect(page.getByRole('button', { name: 'ورود به حساب کابری' })).toBeVisible()
})

test('while the server answers errors, the stored app opens; a network that asks for a sign-in is let through', async ({
  page,
  context,
}) => {
  await context.route('**/login', route => route.fulfill({ status: 503, body: 'maintenance' }))
  await page.goto('/login')
  await expect(page.getByText('maintenance')).toBeVisible() // nothing is stored yet
  // The 503 applies to /login alone, so the installation, which starts at /, is not disturbed.
  await installApp(page)

  await page.goto('/login')
  await expect(page.getByRole('button', { name: 'ورود به حساب کابری' })).toBeVisible()

  // The newest matching route is asked first, so this redirect replaces the 503 for the same
  // address.
  await context.route('**/login', route => route.fulfill({ status: 302, headers: { Location: '/hotel' } }))
  await context.route('**/hotel', route =>
    route.fulfill({ contentType: 'text/html', body: 'Sign in to the network' }),
  )
  await page.goto('/login')
  await expect(page.getByText('Sign in to the network')).toBeVisible()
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
      // A random name makes each try ask for a tile that cannot have been kept by an earlier one.
      const tile = `/tiles/${Math.random()}.png`
      await fetch(tile)
      return Boolean(await (await caches.open('MapCache-v1')).match(tile))
    }, choice)

  await expect.poll(() => isKept('Cached')).toBe(true)
  await expect.poll(() => isKept('noCached')).toBe(false)
})
