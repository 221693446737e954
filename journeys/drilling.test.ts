import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { enter } from './report.testing'

const site = { latitude: 36.3, longitude: 59.6, accuracy: 8 }
test.use({ permissions: ['geolocation'], geolocation: site, deviceScaleFactor: 1 })
test.describe.configure({ timeout: 180_000 }) // it is the work of weeks

/** A browser's first positions are guesses. */
async function standStill(page: Page) {
  for (let fix = 1; fix <= 8; fix++) {
    await page.context().setGeolocation({ ...site, latitude: site.latitude + fix / 1e7 })
    await page.waitForTimeout(100)
  }
}

const section = (page: Page, id: string) => page.locator(`#${id}`)
const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click()

async function choose(page: Page, choices: Record<string, string>) {
  for (const [label, option] of Object.entries(choices))
    await page.getByLabel(label, { exact: true }).filter({ visible: true }).selectOption(option)
}

/** Adds one interval to the open list, down to the end of the well. */
async function addInterval(page: Page, button: string, fill: () => Promise<unknown>) {
  await page.getByRole('button', { name: button, exact: true }).click()
  await enter(page, { 'از عمق (متر)': '0', 'تا عمق (متر)': '104.7' })
  await fill()
  await page.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
}

let shot = 0
const look = (page: Page, fullPage = false) => page.screenshot({ path: `/tmp/drilling/look-${++shot}.png`, fullPage })

test('a deepened well is logged, cased and packed, saved twice on the way and once at the end', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای زیرزمینی' }).click()
  await page.getByRole('link', { name: 'عملیات حفاری' }).click()
  await page.getByRole('button', { name: 'نوع عملیات مشخص نیست' }).click()
  await choose(page, { 'نوع عملیات حفاری': 'کفشکنی' })
  await enter(page, { 'برآورد اولیه متراژ حفاری (متر)': '40.6', 'عمق قبلی چاه (متر)': '64.1' })
  await look(page)
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await standStill(page)
  await look(page, true)

  await choose(page, {
    شهرستان: 'مشهد',
    'حوضه آبریز درجه 2': { label: 'قره قوم' } as never,
    'نوع مخزن': 'آبرفت',
    'نوع منبع': 'چاه اکتشافی',
  })
  await page.getByLabel('محدوده مطالعاتی').selectOption({ index: 1 })
  await enter(page, {
    'نام چاه': 'چاه شماره 4',
    'نام محلی': 'سنگ بست',
    'نام مالک': 'شرکت آب',
    'شماره اشتراک': 'ندارد',
  })
  await page.getByRole('button', { name: 'تکمیل خودکار با مکان دستگاه' }).click()
  await enter(page, { 'ارتفاع از سطح دریا (متر)': '985' })
  await openTab(page, 'تصویر')
  await page.getByRole('button', { name: 'با لمس این کادر' }).click()
  await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).click()
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await page.getByAltText('عکس گرفته شده').waitFor()
  await section(page, 'Well_Files').locator('input[type=file]').setInputFiles({
    name: 'plan.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('%PDF-1.4'),
  })
  await page.getByRole('button', { name: 'ذخیره موقت' }).click()
  await expect.poll(() => office.data.projects.length).toBe(1)
  await look(page)

  await addInterval(page, 'ثبت وضعیت', () => enter(page, { 'قطر حفاری (اینچ)': '12.25' }))
  await look(page)
  await openTab(page, 'استراتیگرافی')
  await addInterval(page, 'ثبت استراتیگرافی', async () => {
    await choose(page, { 'چینه شناسی (لایه نگاری)': 'سازند' })
    await look(page)
  })
  await openTab(page, 'هیدرواستراتیگرافی')
  await addInterval(page, 'ثبت هیدرواستراتیگرافی', () => enter(page, { 'آب چینه شناسی': 'سنگ کف' }))
  await openTab(page, 'لاگ حفاری')
  await addInterval(page, 'ثبت لاگ حفاری', async () => {
    await choose(page, { 'جنس بخش 1 لایه حفاری': 'سنگ آهک' })
    await enter(page, { 'درصد بخش 1 در لایه': '60' })
    await choose(page, { 'جنس بخش 2 لایه حفاری': 'مارن' })
    await look(page)
    await page.getByText('باقیمانده: 40 درصد').click()
    await look(page)
  })
  await openTab(page, 'جدار')
  await section(page, 'Well_Pipes').getByText('دارد', { exact: true }).filter({ visible: true }).click()
  await addInterval(page, 'ثبت لوله گذاری جدار', async () => {
    await enter(page, {
      'جنس لوله جدار': 'فولادی',
      'ضخامت لوله جدار (میلیمتر)': '6',
      'قطر لوله جدار (اینچ)': '8',
    })
    await page.getByText('مشبک', { exact: true }).click()
    await enter(page, {
      'عرض شیارهای شبکه (میلیمتر)': '3',
      'طول شیارهای شبکه (میلیمتر)': '50',
      'تعداد شیارهای در یک متر طول لوله': '160',
    })
    await look(page)
  })
  await enter(page, { 'وزن گراول مصرفی (تن)': '7.5', 'حجم گراول مصرفی (متر مکعب)': '4.5' })
  await look(page, true)
  await page.getByRole('button', { name: 'ذخیره موقت' }).click()
  await expect.poll(() => office.data.projects[0]?.saves).toBe(2)
})
