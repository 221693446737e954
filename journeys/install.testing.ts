import { expect, type Page } from '@playwright/test'
import type { Journey } from './fixtures.testing'

/** How many builds of the app the device holds with all their files. */
export const countWholeBuilds = (page: Page) =>
  page.evaluate(async () => {
    const names = await caches.keys()
    const marks = await Promise.all(names.map(async name => (await caches.open(name)).match('/whole-build')))
    return marks.filter(Boolean).length
  })

/** The first visit: the device fetches the whole app, and the page starts anew from it. */
export async function installApp(page: Page) {
  await page.goto('/')
  await page.waitForEvent('load')
  expect(await countWholeBuilds(page)).toBe(1)
}

/** The app is installed, and the device knows all stations. */
export async function equipDevice(page: Page, { user, office }: Pick<Journey, 'user' | 'office'>) {
  await installApp(page)
  await user.signIn('operator')
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
}

/** The same, and then the line is lost. */
export async function leaveTheLine(page: Page, { user, office }: Pick<Journey, 'user' | 'office'>) {
  await equipDevice(page, { user, office })
  await user.goOffline()
}
