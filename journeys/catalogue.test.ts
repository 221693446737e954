import { expect, test } from './fixtures.testing'

test('the catalogue arrives after the sign-in, and later only what the office changed', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)

  office.changeSource(1008, { name: 'پل تازه' })
  const sync = page.waitForResponse('**/api/sources')
  await page.reload()

  expect(await (await sync).json()).toEqual([expect.objectContaining({ id: 1008, name: 'پل تازه' })])
})
