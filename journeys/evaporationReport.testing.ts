import type { Page } from '@playwright/test'

/** A day without rain or ice: the shortest measurement that is complete. */
const readings = {
  'کنتور باد (کیلومتر)': 'ندارد',
  'ارتفاع باران (میلیمتر)': 'بدون بارندگی',
  'دمای کمینه (درجه سانتیگراد)': '4.5',
  'دمای بیشینه (درجه سانتیگراد)': '19',
  'دمای تر (درجه سانتیگراد)': '9',
  'دمای خشک (درجه سانتیگراد)': '14.5',
}

export const openReport = (page: Page) => page.getByRole('link', { name: 'تبخیرسنجی' }).click()

/** Opens the report of an evaporation station and fills it in. Gives the code on the board. */
export async function fillInReport(page: Page) {
  await openReport(page)
  return fillInOpenReport(page)
}

/** Picks a station, enters the readings and photographs the board with its code, which it gives. */
export async function fillInOpenReport(page: Page) {
  await page.getByRole('combobox', { name: 'نام ایستگاه یا منبع' }).click()
  await page.getByRole('listbox').getByRole('option').first().click()

  await page.getByText('یخبندان', { exact: true }).click()
  for (const [label, value] of Object.entries(readings)) await page.getByLabel(label).fill(value)

  const code = await page.getByText(/^\d(-\d){4}$/).innerText()
  await page.getByRole('button', { name: 'ساعت' }).click()
  await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).click()
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await page.getByAltText('عکس گرفته شده').waitFor()
  return code.replaceAll('-', '')
}

/** Opens the review of a report and accepts it. */
export async function sendReport(page: Page) {
  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  await page.getByRole('button', { name: 'تایید و ارسال' }).click()
}
