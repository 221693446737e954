import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { leaveTheLine } from './install.testing'
import { chooseTime, enter, listReports, photographBoard, pickSource, sendReport } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
  serviceWorkers: 'allow',
})

const choose = (page: Page, question: string, answer: string) =>
  page.getByRole('radiogroup', { name: question }).getByText(answer, { exact: true }).click()

/** Reads the gauge of a river with two branches, one for the current meter and one for a float. */
async function readGauge(page: Page) {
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

/** Crosses the first branch with three verticals: 1.533 cubic metres a second. */
async function gaugeByMeter(page: Page) {
  await page.getByLabel('انتخاب مولینه').selectOption('مولینه میله‌ای - ش.ا:CM-2207')
  await choose(page, 'انتخاب پروانه', '1')
  await choose(page, 'جهت اندازهگیری (رو به جهت جریان)', 'راست به چپ')
  await page.getByRole('button', { name: 'افزودن مقطع اندازهگیری' }).click()

  const dialog = page.getByRole('dialog')
  const add = dialog.getByRole('button', { name: 'تایید و اضافه کردن' })
  await enter(page, { 'عمق آب در لبه جریان (متر)': '0.2' })
  await add.click()
  for (const [number, depth, turns] of [
    [1, '0.6', '40'],
    [2, '1.1', '65'],
    [3, '0.8', '52'],
  ] as const) {
    await expect(dialog).toHaveAccessibleName(`مقطع شماره ${number}`)
    await dialog.getByText('یک نقطه ای', { exact: true }).click()
    await dialog.getByLabel(/^فاصله از/).fill('2')
    await enter(page, { 'عمق آب (متر)': depth })
    await dialog.getByLabel(/^تعداد دور در عمق 0.6/).fill(turns)
    if (number === 3) {
      await choose(page, 'آخرین مقطع اندازه گیری؟', 'بلی')
      await enter(page, {
        'فاصله تا لبه انتهایی آب (متر)': '1.5',
        'عمق آب در لبه انتهایی جریان (متر)': '0.1',
      })
    }
    await add.click()
  }
  await expect(dialog).toBeHidden()
}

test('a river of two branches is gauged without a connection, and its discharge reaches the office', async ({
  page,
  context,
  user,
  office,
  colleague,
}) => {
  await leaveTheLine(page, { user, office })
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await page.getByRole('link', { name: 'هیدرومتری', exact: true }).click()
  await pickSource(page)
  await readGauge(page)
  await gaugeByMeter(page)
  await expect(page.getByRole('figure').locator('canvas')).toBeVisible()

  const lastVertical = page.getByRole('heading', { name: 'مقطع شماره 3' })
  await choose(page, 'روش اندازهگیری دبی شاخه 1', 'مولینه') // takes it back by mistake
  await expect(lastVertical).toBeHidden()
  await choose(page, 'روش اندازهگیری دبی شاخه 1', 'مولینه')
  await expect(lastVertical).toBeVisible()

  await page.getByRole('tab', { name: 'شاخه 2' }).click()
  await enter(page, {
    'عرض سطح جریان آب (متر)': '4',
    'عمق متوسط جریان آب (متر)': '0.5',
    'طول مسیر اندازهگیری (متر)': '20',
    'زمان اندازهگیری اول (ثانیه)': '10',
    'زمان اندازهگیری دوم (ثانیه)': '12',
  })
  await photographBoard(page)
  await sendReport(page)
  await expect(page.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()
  await page.close()
  const reopened = await context.newPage()
  await reopened.goto('/home')
  await expect(reopened.getByRole('link', { name: 'گزارش ارسال نشده' })).toBeVisible()
  expect(office.data.reports).toEqual([])

  await user.goOnline()
  await expect.poll(() => office.data.reports.length).toBe(1)
  const { Measurement = '', DataArray = '' } = office.data.reports[0]?.fields ?? {}
  expect(JSON.parse(Measurement)).toMatchObject({ water_flow: '4.624', water_width: '11.5' })
  const [byMeter, byFloat] = JSON.parse(DataArray) as { water_flow: string; Items: { n06: string }[] }[]
  expect(byMeter?.water_flow).toBe('1.533')
  expect(byMeter?.Items.map(({ n06 }) => n06)).toEqual(['', '40', '65', '52'])
  expect(byFloat).toMatchObject({ water_flow: '3.091', Items: [] })

  const desk = await colleague('controller')
  await listReports(desk, 'هیدرومتری')
  await desk.getByRole('article').first().click()
  await expect(desk.getByRole('row', { name: 'دبی کل (مترمکعب بر ثانیه)' })).toContainText('4.624')
  await expect(desk.getByRole('row', { name: 'تعداد دور (عمق 0.6)' })).toHaveText([/40/, /65/, /52/])
  await expect(desk.getByRole('row', { name: 'طول مسیر اندازهگیری' })).toContainText('20')
})
