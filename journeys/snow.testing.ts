import type { Page } from '@playwright/test'
import { answerChecklist, chooseTime, enter } from './report.testing'

/** Tells of the way along which cores of snow are taken. */
export async function describeSnowCourse(page: Page) {
  await enter(page, { 'نزدیکترین آبادی': 'اخلمد', 'ارتفاع خط تراز برف از سطح دریا (متر)': '1850' })
  await answerChecklist(page)
  await chooseTime(page, 'زمان شروع اندازهگیری')
  await chooseTime(page, 'زمان خاتمه اندازهگیری')
  await page.getByRole('button', { name: 'تکمیل خودکار با مکان دستگاه' }).click()
}

/** Begins the list of cores: this one holds 450 millimetres of water. */
export async function weighFirstCore(page: Page) {
  await page.getByRole('button', { name: 'افزودن نمونه برف' }).click()
  await enter(page, {
    'ارتفاع برف تازه روی زمین (سانتیمتر)': '120',
    'طول نمونه برف داخل لوله (سانتیمتر)': '150',
    'وزن لوله خالی (گرم)': '250',
    'وزن لوله پر (شامل لوله و برف - گرم)': '700',
    'قطر یخ زیر برف (سانتیمتر)': '2',
  })
  await page.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
}
