/*
 * Takes groundwater reports through the form in a browser, from the choice of a source to their
 * approval at a desk. The operator is signed in and led to the groundwater screen before each
 * test, so a test begins with a link of that screen. Once a report has arrived, its stored fields
 * can be read from office.data.reports, and a colleague then opens it on a second page, where
 * approve checks the answers and presses the button. The helpers work on whatever the page shows
 * at that moment, so their order follows the form.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import {
  attachMinutes,
  enter,
  photographBoard,
  pickSource,
  readNewest,
  reportDamage,
  sendReport,
  startReport,
} from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

test.beforeEach(async ({ page, user }) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای زیرزمینی' }).click()
})

/** Reads the newest report in a list at a desk in the office, and approves it. */
async function approve(desk: Page, kind: [string, string?], answers: string[]) {
  // The button below belongs to an opened report, so the report has to be found and read first.
  await readNewest(desk, kind, answers)
  await desk.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(desk.getByRole('status').getByText('تایید توسط ناظر')).toBeVisible()
}

test('a dry observation well needs neither a method nor a sample', async ({ page, office, colleague }) => {
  await startReport(page, 'چاه مشاهدهای')
  await page.getByText('عمق یاب', { exact: true }).click()
  await enter(page, { 'عمق برخورد به آب (متر)': 'عدم اندازهگیری' })
  await page.getByText('خشک', { exact: true }).click()
  await enter(page, { 'توضیحات را وارد نمایید.': 'تا کف چاه خشک است' })
  await expect(page.getByRole('button', { name: 'افزودن نمونه کیفی' })).toBeHidden()
  await photographBoard(page)
  await sendReport(page)
  await expect(page).toHaveURL('/ground')

  // The first entry counts as the report just sent, which holds only while the office starts the
  // test with an empty list.
  const [report] = office.data.reports
  // Compares the whole object, so method and tool_id must arrive as empty strings. The words
  // entered for the depth arrive as 10000010, and the desk shows them as words again. A missing
  // field would fail here too, since JSON.parse throws on an empty string.
  expect(JSON.parse(report?.fields.Measurement ?? '')).toEqual({
    depth: '10000010',
    reason: '1',
    method: '',
    tool_id: '',
    desc: 'تا کف چاه خشک است',
  })
  await approve(await colleague('controller'), ['چاه مشاهدهای'], ['عدم اندازهگیری', 'خشک'])
})

test('a well of the quality network is sent with a bottle of its water', async ({
  page,
  office,
  colleague,
}) => {
  await page.getByRole('link', { name: 'کیفی - چاه' }).click()
  await expect(page.getByText('گزارش چاه انتخابی کیفی')).toBeVisible()
  await page.reload() // the wells that the office granted and the sounders are known all the same
  await pickSource(page)
  await expect(page.getByText('(تعداد 5)')).toBeVisible()
  // The flow is typed in Persian digits with a Persian decimal sign, and has to reach the office
  // as 12.5.
  await enter(page, { 'آبدهی (لیتر در ثانیه)': '۱۲٫۵', 'عمق برخورد به آب (متر)': '48.25' })
  await page.getByText('حجمی', { exact: true }).click()
  await page.getByText('عمق یاب', { exact: true }).click()
  await page.getByLabel('انتخاب عمقیاب').selectOption({ index: 2 })
  await photographBoard(page)

  // Pressed by hand instead of through sendReport, because the dialog must be read and cancelled:
  // it says that no sample was recorded, and cancelling leads back to the form with its answers.
  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })
  await expect(review).toContainText('نمونه کیفی ثبت نشده است')
  await review.getByRole('button', { name: 'انصراف' }).click()

  await page.getByRole('button', { name: 'افزودن نمونه کیفی' }).click()
  await page.getByLabel('آنالیز درخواستی').selectOption('فیزیکی و شیمیایی')
  await enter(page, {
    'بارکد نمونه کیفی': '2145800012',
    'هدایت الکتریکی': 'عدم اندازه گیری',
    'آب pH': 'عدم اندازه گیری',
    'دمای آب (درجه سانتیگراد)': '14',
    'اکسیژن محلول آب DO (میلی گرم بر لیتر)': '8',
  })
  await page.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
  await page.getByRole('button', { name: 'خروج' }).click()
  await sendReport(page)
  await expect(page).toHaveURL('/ground')

  const [report] = office.data.reports
  expect(JSON.parse(report?.fields.Measurement ?? '')).toMatchObject({ flow: '12.5', tool_id: '304' })
  expect(JSON.parse(report?.fields.Samples ?? '')).toHaveLength(1)
  await approve(await colleague('controller'), ['منابع انتخابی کیفی'], ['12.5', 'حجمی', '48.25', 'عمق یاب'])
})

test('a theft at a spring of the quality network needs a file, but no bottle', async ({
  page,
  office,
  colleague,
}) => {
  await startReport(page, 'کیفی - چشمه')
  await reportDamage(page, 'حفاظ دهانه چشمه بریده شده است')
  await attachMinutes(page)
  await photographBoard(page)
  await sendReport(page)
  await expect(page).toHaveURL('/ground')

  // A report of damage carries no Measurement at all, not even an empty one.
  expect(office.data.reports[0]?.fields).not.toHaveProperty('Measurement')
  await approve(await colleague('controller'), ['تخریب و سرقت', 'پایش کیفی'], ['گزارش تخریب', 'گزارش اولیه'])
})

test('a qanat that was measured without a connection is reported later', async ({
  page,
  user,
  office,
  colleague,
}) => {
  await startReport(page, 'کمی - قنات')
  await enter(page, {
    'میزان آبدهی (لیتر در ثانیه)': '6',
    'تعداد روزهای کارکرد': '365',
    'متوسط ساعت کارکرد روزانه': '24',
  })
  await page.getByLabel('روش اندازهگیری آبدهی').selectOption('پارشال فلوم')
  await photographBoard(page)
  await user.goOffline()
  await sendReport(page)
  await expect(page.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()

  await user.goOnline()
  // The stored report leaves the device some time after the connection is back, without a further
  // click, so the test polls for it.
  await expect.poll(() => office.data.reports.length).toBe(1)
  await approve(await colleague('controller'), ['قنات - کمی'], ['6', '365', '24', 'پارشال فلوم'])
})
