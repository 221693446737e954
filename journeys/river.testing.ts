import { expect, type Page } from '@playwright/test'
import { choose, chooseTime, enter } from './report.testing'

/** Reads the gauge of a river with two branches, one for the current meter and one for a float. */
export async function readGauge(page: Page) {
  await enter(page, { 'اشل (سانتی متر)': '45' })
  await choose(page, 'نوع جریان', 'غیرسیلابی')
  await choose(page, 'تعداد شاخه یا انشعاب جریان', '2')
  await choose(page, 'روش اندازهگیری دبی شاخه 1', 'مولینه')
  await choose(page, 'روش اندازهگیری دبی شاخه 2', 'جسم شناور')
  await enter(page, { 'اشل شروع اندازهگیری': '45', 'اشل پایان اندازهگیری': '46' })
  await chooseTime(page, 'زمان شروع اندازهگیری')
  await chooseTime(page, 'زمان خاتمه اندازهگیری')
  await choose(page, 'نوع دستگاه ثبات اشل', 'ندارد')
}

/** Begins to cross the first branch, at the edge of the water. */
export async function beginGauging(page: Page) {
  await page.getByLabel('انتخاب مولینه').selectOption('مولینه میله‌ای - ش.ا:CM-2207')
  await choose(page, 'انتخاب پروانه', '1')
  await choose(page, 'جهت اندازهگیری (رو به جهت جریان)', 'راست به چپ')
  await page.getByRole('button', { name: 'افزودن مقطع اندازهگیری' }).click()
  await enter(page, { 'عمق آب در لبه جریان (متر)': '0.2' })
  await addVertical(page)
}

export const addVertical = (page: Page) => page.getByRole('button', { name: 'تایید و اضافه کردن' }).click()

/** How deep the river is at each vertical, and how often the propeller turns there: 1.533 cubic metres a second. */
const verticals = [
  ['0.6', '40'],
  ['1.1', '65'],
  ['0.8', '52'],
] as const

/** Fills in the vertical with this number, and behind the last one the far edge of the water. */
export async function enterVertical(page: Page, number: 1 | 2 | 3) {
  const [depth, turns] = verticals[number - 1] ?? []
  const dialog = page.getByRole('dialog')
  await expect(dialog).toHaveAccessibleName(`مقطع شماره ${number}`)
  await dialog.getByText('یک نقطه ای', { exact: true }).click()
  await dialog.getByLabel(/^فاصله از/).fill('2')
  await enter(page, { 'عمق آب (متر)': String(depth) })
  await dialog.getByLabel(/^تعداد دور در عمق 0.6/).fill(String(turns))
  if (number < 3) return
  await choose(page, 'آخرین مقطع اندازه گیری؟', 'بلی')
  await enter(page, {
    'فاصله تا لبه انتهایی آب (متر)': '1.5',
    'عمق آب در لبه انتهایی جریان (متر)': '0.1',
  })
}

/** Times what floats down the second branch: 3.091 cubic metres a second. */
export async function timeFloat(page: Page) {
  await page.getByRole('tab', { name: 'شاخه 2' }).click()
  await enter(page, {
    'عرض سطح جریان آب (متر)': '4',
    'عمق متوسط جریان آب (متر)': '0.5',
    'طول مسیر اندازهگیری (متر)': '20',
    'زمان اندازهگیری اول (ثانیه)': '10',
    'زمان اندازهگیری دوم (ثانیه)': '12',
  })
}
