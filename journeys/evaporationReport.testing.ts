import type { Page } from '@playwright/test'
import { enter, photographBoard, startReport } from './report.testing'

/** A day without rain or ice: the shortest measurement that is complete. */
const readings = {
  'کنتور باد (کیلومتر)': 'ندارد',
  'ارتفاع باران (میلیمتر)': 'بدون بارندگی',
  'دمای کمینه (درجه سانتیگراد)': '4.5',
  'دمای بیشینه (درجه سانتیگراد)': '19',
  'دمای تر (درجه سانتیگراد)': '9',
  'دمای خشک (درجه سانتیگراد)': '14.5',
}

/** Opens the report of an evaporation station, fills it in and photographs the board. Gives the board's code. */
export async function fillInReport(page: Page) {
  await startReport(page, 'تبخیرسنجی')
  await page.getByText('یخبندان', { exact: true }).click()
  await enter(page, readings)
  return photographBoard(page)
}
