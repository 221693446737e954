/*
 * Checks that the stored catalogue is complete after a sign-in, is later renewed with changes
 * alone, and is fetched whole for the next user.
 */
import { expect, test } from './fixtures.testing'
import { listReports } from './report.testing'

test('the catalogue arrives after the sign-in, and later only what the office changed', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)

  office.changeSource(1008, { name: 'پل تازه' })
  // Listens before the reload, because the request may be answered before the reload returns.
  const sync = page.waitForResponse('**/api/sources')
  await page.reload()

  expect(await (await sync).json()).toEqual([expect.objectContaining({ id: 1008, name: 'پل تازه' })])
})

test('the next user of the device gets the catalogue too, without loading the app anew', async ({
  page,
  user,
  office,
}) => {
  const lastOfHome = page.waitForResponse('**/api/notifications')
  await user.signIn('operator')
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
  await lastOfHome // or the home screen would hear of it before the list does
  office.endSessions()
  // The sessions have ended at the office, so the next request sends the user back to the start
  // page.
  await listReports(page, 'تبخیرسنجی')
  await expect(page).toHaveURL('/')

  await page.getByRole('button', { name: 'شروع' }).click()
  const fetched = page.waitForResponse('**/api/sources')
  await user.enterPassword('expert')
  // As many as the office has: the second user must not receive a mere list of changes.
  expect((await (await fetched).json()).length).toBe(office.data.sources.length)
})
