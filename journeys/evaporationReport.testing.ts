import type { Page } from '@playwright/test'
import { enter, photographBoard, pickSource } from './report.testing'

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
  await pickSource(page)
  await page.getByText('یخبندان', { exact: true }).click()
  await enter(page, readings)
  return photographBoard(page)
}
