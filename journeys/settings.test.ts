/*
 * Turns on the keeping of map files, looks at a map while connected, and then expects the same
 * zoom to be answered after a reload without a connection. The worker is stopped before the switch
 * is tapped and again before the first zoom, so what it keeps has to outlast a stop. Tile requests
 * are tracked from asking to answer by two shared collections, which are emptied between the
 * steps.
 */
import type { Locator, Request } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { installApp } from './install.testing'

test.use({ serviceWorkers: 'allow' })

test('a map that was looked at is there without a connection', async ({ page, user, context }) => {
  await installApp(page)
  await user.signIn('admin')
  await page.goto('/setting')
  const tools = await context.newCDPSession(page)
  await tools.send('ServiceWorker.enable')
  /** As the browser does it half a minute after the worker's last work: the screen has come by then. */
  async function stopWorker(shown: Locator) {
    await expect(shown).toBeVisible()
    await tools.send('ServiceWorker.stopAllWorkers')
  }
  const keepsMaps = page.getByRole('switch', { name: 'ذخیره سازی فایل های نقشه برای حالت آفلاین' })
  const zoomIn = page.getByRole('button', { name: 'بزرگ نمایی' })
  await stopWorker(keepsMaps)
  await keepsMaps.click()
  await page.goto('/census/maps')
  await stopWorker(zoomIn)

  const answers: number[] = []
  const loading = new Set<Request>()
  page.on('request', request => request.url().includes('/tiles/') && loading.add(request))
  page.on('requestfinished', async request => {
    // Deleting yields true only for a tile noted before, so other requests and those cleared away
    // are not counted.
    const response = loading.delete(request) && (await request.response())
    if (response) answers.push(response.status())
  })
  await page.waitForTimeout(1000) // what the stopped worker had begun never ends
  loading.clear()
  answers.length = 0
  await zoomIn.click()
  await expect.poll(() => answers.length).toBeGreaterThan(3)
  // Going offline earlier could cut off tiles that are still being fetched.
  await expect.poll(() => loading.size).toBe(0)

  await user.goOffline()
  await page.reload()
  answers.length = 0
  await zoomIn.click()
  await expect.poll(() => answers.length).toBeGreaterThan(3)
  expect(new Set(answers)).toEqual(new Set([200]))
})
