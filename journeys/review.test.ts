import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { listReports } from './report.testing'

const barcode = '2145811111'
const reason = 'دمای کمینه با برگه متصدی یکی نیست'

/** The report of this story, wherever it stands in a list: it comes with the next answer of the server. */
const card = (page: Page) => page.getByRole('article').filter({ hasText: barcode })

test('a report is returned from the office, confirmed by its author, and approved', async ({
  page,
  user,
  colleague,
  office,
}) => {
  office.receiveReport(barcode)
  const [desk] = await Promise.all([colleague('controller'), user.signIn('operator')])

  await listReports(desk, 'تبخیرسنجی')
  await card(desk).click()
  await desk.getByRole('button', { name: 'برگشت جهت اصلاح' }).click()
  await desk.getByLabel('دلیل یا دلایل برگشت').fill(reason)
  await desk.getByRole('button', { name: 'ثبت و ارسال' }).click()
  await expect(desk.getByRole('status')).toHaveText('برگشت توسط ناظر')

  await listReports(page, 'تبخیرسنجی')
  await page.getByRole('tab', { name: 'برگشت شده' }).click()
  await card(page).click()
  await expect(page.getByText(reason)).toBeVisible()
  await page.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(page.getByRole('status')).toHaveText('تایید توسط کاربر')

  await desk.getByRole('link', { name: 'بازگشت' }).click()
  await expect(card(desk)).toContainText('تایید توسط کاربر')
  await card(desk).click()
  await desk.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(desk.getByRole('status')).toHaveText('تایید توسط ناظر')

  await page.getByRole('link', { name: 'بازگشت' }).click()
  await page.getByRole('tab', { name: 'درحال بررسی' }).click()
  await expect(card(page)).toContainText('تایید توسط ناظر')
})
