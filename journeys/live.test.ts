/*
 * Opens one report on two screens, the controller's and the operator's, and checks that each
 * notices the other side. The desk sees a single person marked as present, and the operator's page
 * shows the returned report without a reload or a click. Both screens must have the report open
 * before the desk acts.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { listReports } from './report.testing'

const barcode = '2145844444'
/**
 * The barcode picks out this report among others in the list.
 */
const card = (page: Page) => page.getByRole('article').filter({ hasText: barcode })

test('two who look at one report see each other, and the decision as it falls', async ({
  page,
  user,
  colleague,
  office,
}) => {
  office.receiveReport(barcode)
  const [desk] = await Promise.all([colleague('controller'), user.signIn('operator')])
  for (const screen of [desk, page]) {
    await listReports(screen, 'تبخیرسنجی')
    await card(screen).click()
  }

  // The author has an entry in the thread of the report, and is marked there while present.
  await desk.getByRole('banner').getByRole('button', { name: 'گردش کار' }).click()
  await expect(desk.locator('.is-online')).toHaveCount(1)
  await desk.getByRole('dialog').getByRole('button', { name: 'بستن' }).click()

  await desk.getByRole('button', { name: 'برگشت جهت اصلاح' }).click()
  await desk.getByLabel('دلیل یا دلایل برگشت').fill('دمای کمینه با برگه متصدی یکی نیست')
  await desk.getByRole('button', { name: 'ثبت و ارسال' }).click()
  await expect(page.getByRole('status')).toHaveText('برگشت توسط ناظر')
})
