/*
 * Plays one deepening of a well from its first temporary save to the final one and checks that the
 * office ends up with a single record. The helpers each fill one stage of the form and must run in
 * the order of the test, since a later stage leans on an earlier one: the packing step expects a
 * gravel volume that fits the hole logged before the reload. In between the page is reloaded and
 * the report resumed, so what was entered earlier has to survive on the device. At the end the
 * stored record is compared with the values typed along the way.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { attachMinutes, enter } from './report.testing'

const site = { latitude: 36.3, longitude: 59.6, accuracy: 8 }
test.use({ permissions: ['geolocation'], geolocation: site })

/**
 * The exact name matters: 'تایید' is also the beginning of 'تایید و اضافه کردن' and 'تایید و ثبت
 * نهایی', and a click on a locator that matches two buttons fails.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click()

/** Until the device believes its position: the first ones are guesses. */
async function standStill(page: Page) {
  // Counts outside the retried block, so every try reports a new place: latitude 36.3000001 first,
  // then 36.3000002, about a centimetre apart. That is movement enough for a new fix, and too
  // little to matter for the site.
  let fixes = 0
  await expect(async () => {
    await page.context().setGeolocation({ ...site, latitude: site.latitude + ++fixes / 1e7 })
    await expect(button(page, 'موقعیت مکانی دستگاه')).toBeVisible({ timeout: 200 })
  }).toPass({ intervals: [100] })
}

/**
 * Chooses in the order of the keys, by text or by position in the list. Only visible lists count,
 * so one of the same name on a closed tab does not make the match ambiguous.
 */
async function choose(page: Page, choices: Record<string, string | { index: number }>) {
  for (const [name, option] of Object.entries(choices))
    await page.getByRole('combobox', { name, exact: true }).filter({ visible: true }).selectOption(option)
}

/** Adds an interval to the open list, from the top to the end of the well. */
async function addInterval(page: Page, name: string, fill: () => Promise<unknown>) {
  // The depths are the same for each list: the old 64.1 m and the 40.6 m drilled now make 104.7 m.
  // The fill callback adds what is special to the list, while the dialog is still open. Waiting
  // for the dialog to go keeps the next step from pressing something behind it.
  await button(page, name).click()
  await enter(page, { 'از عمق (متر)': '0', 'تا عمق (متر)': '104.7' })
  await fill()
  await button(page, 'تایید و اضافه کردن').click()
  await expect(page.getByRole('dialog')).toBeHidden()
}

async function openDrilling(page: Page) {
  await page.getByRole('link', { name: 'آبهای زیرزمینی' }).click()
  await page.getByRole('link', { name: 'عملیات حفاری' }).click()
}

async function describeSite(page: Page) {
  await choose(page, {
    شهرستان: { index: 1 },
    'حوضه آبریز درجه 2': { index: 1 },
    'نوع مخزن': 'آبرفت',
    'نوع منبع': 'چاه اکتشافی',
  })
  await choose(page, { 'محدوده مطالعاتی': { index: 1 } })
  await enter(page, {
    'نام چاه': 'چاه شماره 4',
    'نام محلی': 'سنگ بست',
    'نام مالک': 'شرکت آب',
    'شماره اشتراک': 'ندارد',
  })
  // Uses the position of the device, which is why the test lets standStill finish before it
  // describes the site.
  await button(page, 'تکمیل خودکار با مکان دستگاه').click()
  await enter(page, { 'ارتفاع از سطح دریا (متر)': '985' })

  await openTab(page, 'تصویر')
  await page.getByRole('button', { name: 'با لمس این کادر از محل عکس بگیرید' }).click()
  await button(page, 'گرفتن عکس').click()
  await button(page, 'تایید').click()
  // The picture has to be in the form before the minutes are attached; the test later expects the
  // two files in this order.
  await page.getByAltText('عکس گرفته شده').waitFor()
  await attachMinutes(page)
}

async function logBorehole(page: Page) {
  await addInterval(page, 'ثبت وضعیت', () => enter(page, { 'قطر حفاری (اینچ)': '12' }))
  await openTab(page, 'استراتیگرافی')
  await addInterval(page, 'ثبت استراتیگرافی', () => choose(page, { 'چینه شناسی (لایه نگاری)': 'سازند' }))
  await openTab(page, 'هیدرواستراتیگرافی')
  await addInterval(page, 'ثبت هیدرواستراتیگرافی', () => enter(page, { 'آب چینه شناسی': 'سنگ کف' }))
  await openTab(page, 'لاگ حفاری')
  await addInterval(page, 'ثبت لاگ حفاری', async () => {
    await choose(page, { 'جنس بخش 1 لایه حفاری': 'سنگ آهک' })
    await enter(page, { 'درصد بخش 1 در لایه': '60' })
    await choose(page, { 'جنس بخش 2 لایه حفاری': 'مارن' })
    // The first part takes 60 percent, so 100 - 60 = 40 are left. A press on that remainder enters
    // it for the second part, and the saved log is expected to have per_2 '40' though nobody typed
    // it.
    await page.getByText('باقیمانده: 40 درصد').click()
  })
}

async function caseAndPack(page: Page) {
  await openTab(page, 'جدار')
  await page.locator('#Well_Pipes').getByText('دارد', { exact: true }).filter({ visible: true }).click()
  await addInterval(page, 'ثبت لوله گذاری جدار', async () => {
    await enter(page, {
      'جنس لوله جدار': 'فولادی',
      'ضخامت لوله جدار (میلیمتر)': '6',
      'قطر لوله جدار (اینچ)': '8',
    })
    await page.getByText('ساده', { exact: true }).click()
  })
  // The ring between the 12 inch hole and the 8 inch pipe measures about 0.0405 square metres;
  // over 104.7 m that is roughly 4.24 cubic metres. The hole was logged before the reload and only
  // the pipe after it, so this also shows that the draft came back whole.
  await expect(page.getByText('حجم گراول مورد نیاز: 4.245 مترمکعب')).toBeVisible()
  await enter(page, {
    'نوع مواد صافی شنی': 'نخودی',
    'وزن گراول مصرفی (تن)': '7.5',
    'حجم گراول مصرفی (متر مکعب)': '4.5',
  })
  await page.getByText('توسط بیل', { exact: true }).click()
  await openTab(page, 'توسعه و شستشو')
  await enter(page, { 'روش مورد استفاده': 'کمپرسور', 'مدت زمان عملیات (دقیقه)': '240' })
  await openTab(page, 'مهار و تجهیز')
  await enter(page, {
    'طول فونداسیون (متر)': '2',
    'عرض فونداسیون (متر)': '2',
    'ارتفاع فونداسیون (متر)': '0.5',
  })
  await choose(page, { 'نصب درپوش چاه': 'انجام شده' })
}

async function nameEverybody(page: Page) {
  // Tab and field share one word, so a party or person renamed in the form has to be renamed in
  // these lists too.
  for (const party of ['مشاور', 'پیمانکار', 'انجمن']) {
    await openTab(page, party)
    await enter(page, { [`نام ${party}`]: 'ندارد' })
  }
  for (const person of ['حفار', 'سرحفار', 'ناظر']) {
    await openTab(page, person)
    await enter(page, { [`نام و نام خانوادگی ${person}`]: 'ندارد' })
  }
  await choose(page, { 'روش حفاری': { index: 3 } })
  await enter(page, {
    'نوع دستگاه حفاری': 'ویرث',
    'کد دستگاه حفاری': '1204',
    'انگ دستگاه حفاری': 'B-12',
    'شماره سریال پلمپ دکل': '88120',
    'شماره سریال پلمپ شاسی یا چرخها': '88121',
  })
  await openTab(page, 'وضعیت کارگاه')
  await enter(page, { 'وضعیت ایمنی کارگاه': 'خوب', 'وضعیت تجهیزات کارگاه': 'خوب' })
}

test('a deepened well is logged, cased and packed, and is one record in all of its saves', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await openDrilling(page)
  await page.getByRole('button', { name: 'نوع عملیات مشخص نیست' }).click()
  await choose(page, { 'نوع عملیات حفاری': 'کفشکنی' })
  await enter(page, { 'برآورد اولیه متراژ حفاری (متر)': '40.6', 'عمق قبلی چاه (متر)': '64.1' })
  await button(page, 'تایید').click()
  await standStill(page)
  await describeSite(page)
  await button(page, 'ذخیره موقت').click()
  // The click returns before the office has the record. Without this wait the next steps could
  // start while the save is still on its way.
  await expect.poll(() => office.data.projects.length).toBe(1)

  await logBorehole(page)
  await page.reload() // the battery was empty
  await button(page, 'ادامه گزارش').click()
  // The reloaded page starts without a position and has to gain its trust again.
  await standStill(page)
  await caseAndPack(page)
  await button(page, 'ذخیره موقت').click()
  // The second save must land in the first record; a new one would leave this count at 1.
  await expect.poll(() => office.data.projects[0]?.saves).toBe(2)

  await nameEverybody(page)
  await button(page, 'تایید و ثبت نهایی').click()
  await button(page, 'بلی، ثبت نهایی').click()
  await expect(page).toHaveURL('/ground')

  expect(office.data.projects).toHaveLength(1)
  const [project] = office.data.projects
  // Two temporary saves and the final one make three.
  expect(project).toMatchObject({ saves: 3, fields: { submit_type: 'Final', pipe_wall: 'دارد' } })
  expect(project?.files.map(({ field }) => field)).toEqual(['cover_image', 'Files[]'])
  // The form travels as JSON text in one field. If it is missing, parsing the empty text throws
  // and the test fails.
  expect(JSON.parse(project?.fields.total_data ?? '')).toMatchObject({
    drilling_type: { well_depth: '40.6', old_depth: '64.1' },
    Summary: [{ index: 1, depth_stop: '104.7', well_diameter: '12' }],
    DrillingLog: [{ per_1: '60', per_2: '40' }],
    Wall: [{ depth_stop: '104.7', pipe_type: 'ساده' }],
    strainer: { sandy_volume: '4.5' },
  })
  await page.getByRole('link', { name: 'عملیات حفاری' }).click()
  await expect(page.getByRole('button', { name: 'نوع عملیات مشخص نیست' })).toBeVisible() // nothing else is open
})
