/*
 * Steps through the report menu and narrows its tree by a search, as the last click fails if
 * several entries match.
 */
import type { Page } from '@playwright/test'

/** Lists the sent measurements of evaporation stations. */
export async function listMeasurements(page: Page) {
  await page.getByRole('link', { name: 'گزارشها' }).click()
  await page.getByRole('combobox', { name: 'نوع گزارش را انتخاب کنید' }).click()
  await page.getByLabel('جستجو در نوع گزارش را انتخاب کنید').fill('تبخیرسنجی')
  await page.getByRole('treeitem', { name: 'گزارش اندازهگیری' }).click()
}
