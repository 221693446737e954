import type { Page } from '@playwright/test'
import { fillInReport, sendReport } from './evaporationReport'
import { expect, test } from './fixtures'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

const reason = 'دمای کمینه با برگه متصدی یکی نیست'

/** Opens the newest measurement of an evaporation station under one of the list's tabs. */
async function openNewest(page: Page, tab: string) {
  await page.getByRole('link', { name: 'گزارشها' }).click()
  const kind = page.getByRole('combobox', { name: 'نوع گزارش را انتخاب کنید' })
  if (!(await kind.innerText()).includes('تبخیرسنجی')) {
    await kind.click()
    await page.getByLabel('جستجو در نوع گزارش را انتخاب کنید').fill('تبخیرسنجی')
    await page.getByRole('treeitem', { name: 'گزارش اندازهگیری' }).click()
  }
  await page.getByRole('tab', { name: tab }).click()
  await page.getByRole('button', { name: 'مشاهده جزئیات' }).first().click()
}

test('a report is returned from the office, corrected by its author, and approved', async ({
  page,
  user,
  colleague,
}) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  const code = await fillInReport(page)
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  const desk = await colleague('controller')
  await openNewest(desk, 'درحال بررسی')
  await expect(desk.getByText([...code].join(' '))).toBeVisible()
  await expect(desk.getByText('ثبت توسط کاربر').first()).toBeVisible()
  await desk.getByRole('button', { name: 'برگشت جهت اصلاح' }).click()
  await desk.getByLabel('دلیل یا دلایل برگشت').fill(reason)
  await desk.getByRole('button', { name: 'ثبت و ارسال' }).click()
  await expect(desk.getByText('برگشت توسط ناظر').first()).toBeVisible()
  await expect(desk.getByRole('button', { name: 'تایید گزارش' })).toBeHidden()

  await openNewest(page, 'برگشت شده')
  await expect(page.getByText([...code].join(' '))).toBeVisible()
  await page.getByRole('button', { name: 'گردش کار' }).last().click()
  await expect(page.getByRole('dialog').getByText(reason)).toBeVisible()
  await page.getByRole('button', { name: 'بستن' }).click()
  await page.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(page.getByText('تایید توسط کاربر').first()).toBeVisible()

  await openNewest(desk, 'درحال بررسی')
  await expect(desk.getByText([...code].join(' '))).toBeVisible()
  await desk.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(desk.getByText('تایید توسط ناظر').first()).toBeVisible()
})
