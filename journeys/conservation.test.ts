/*
 * Drives the visit forms under /conservation in a browser, from signing in as an operator to what
 * the office holds in the end. A journey picks a well, answers the tabs of the form, sends the
 * visit and then compares office.data.visits with what was typed. In between, some journeys spoil
 * the office's answers or cut the connection, so that the visit has to wait on the device and go
 * later. The last journey concerns no visit: it records a day's work and looks for it again after
 * a reload.
 */
import { expect, test } from './fixtures.testing'
import { leaveTheLine } from './install.testing'
import { choose, chooseDay, enter, holdPosition, openTab } from './report.testing'
import { holdsUnsent } from './storedRows.testing'
import {
  answerAll,
  photograph,
  photographVisitor,
  pickWell,
  sendVisit,
  visitAbandonedWell,
} from './visit.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

/**
 * The notice that a report is stored on the device for now. The tests wait for it before they
 * reload, close the page or go online again, because until it shows nothing tells that the visit
 * would survive that.
 */
const kept = 'گزارش به صورت موقت روی دستگاه ذخیره شد'

test.beforeEach(({ page }) => holdPosition(page))

// Fills in three tabs completely and only then touches the search for the well. Nothing is typed
// again afterwards, so the record compared at the end can only hold the answers given before that
// touch.
test('a water-and-electricity meter is visited, and a late touch on the search loses nothing', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.goto('/conservation')
  await page.getByRole('link', { name: 'کنتور آبوبرق' }).click()
  // The chosen well is remembered for two uses: picking the same one again after the search was
  // disturbed, and comparing it with the class of the visit that arrives.
  const well = await pickWell(page)
  await page.getByLabel('وضعیت چاه').selectOption('فعال')
  await choose(page, 'نوع سیستم پمپاژ', 'شناور')
  await choose(page, 'چاه دارای تخلف است؟', 'خیر')
  await answerAll(page)
  // The phone number is typed in Persian digits and expected at the office as 09151234567, so
  // somewhere on the way the digits have to be converted.
  await enter(page, { 'نام نماینده فعلی': 'رضا نوری', 'تلفن نماینده فعلی': '۰۹۱۵۱۲۳۴۵۶۷' })
  await photograph(page, 'WellImage')

  await openTab(page, 'اندازهگیری دبی')
  await answerAll(page)
  await enter(page, { 'قطر لوله آبده خروجی (اینچ)': '6', 'آبدهی فعلی چاه (لیتر در ثانیه)': '16.4' })
  await photograph(page, 'PipeImage')

  await openTab(page, 'کنتور هوشمند')
  await choose(page, 'وضعیت کنتور', 'روشن')
  await choose(page, 'صفحه نمایشگر کنتور', 'سالم')
  await choose(page, 'کنتور نیاز به کالیبره؟', 'ندارد')
  await choose(page, 'مودم', 'ندارد')
  await choose(page, 'کنتور دارای تخلف یا دستکاری است؟', 'خیر')
  await choose(page, 'نوع اندازهگیری جریان', 'غیر مستقیم')
  await answerAll(page)
  // Each ratio has two fields, the second named after the first with a suffix. The pair travels as
  // one JSON list of strings, so 150 and 5 become ["150","5"] in counter_ct.
  for (const name of ['نسبت تبدیل ترانس CT کنتور (hhu/hhu pc)', 'نسبت تبدیل ترانس CT تابلو'])
    await enter(page, { [name]: '۱۵۰', [`${name} - ثانویه`]: '5' })
  await enter(page, {
    'شماره سریال کنتور': '48213',
    'آب مصرفی کل (مترمکعب)': '125000',
    'ساعت کارکرد کنتور': '4100',
    'میزان حجم باقیمانده (مترمکعب)': '-250',
    'دبی محاسبه کنتور در زمان قرائت (لیتر در ثانیه)': '14.9',
    'توان مصرفی (kw)': '22.5',
  })
  // The difference is drawn from two tabs: 16.4 litres per second typed under the flow measurement
  // less 14.9 typed here for the meter gives 1.5. It shows that the tabs share one form state.
  await expect(page.getByText('اختلاف دبی اندازهگیری شده با دبی کنتور 1.5 لیتر است')).toBeVisible()
  await chooseDay(page, 'تاریخ پایان اعتبار شارژ')
  await chooseDay(page, 'تاریخ آغاز عملکرد')
  await photograph(page, 'CounterImage')
  await photographVisitor(page)

  // Another plain makes the form ask for an active well again, which hides the parts already
  // filled in. Going back to the first option and picking the same well has to bring the answers
  // back.
  await page.getByRole('combobox', { name: /^دشت/ }).selectOption({ index: 1 })
  await expect(page.getByText('برای مشاهده و تکمیل این قسمت باید وضعیت چاه فعال باشد').first()).toBeVisible()
  await page.getByRole('combobox', { name: /^دشت/ }).selectOption({ index: 0 })
  await pickWell(page, well)
  await sendVisit(page)
  await expect(page).toHaveURL('/home')

  const [visit] = office.data.visits
  expect(visit?.fields).toMatchObject({ form_type: 'WaterElectricity', class: well, counter: '207' })
  // The answers travel inside one field as JSON text. Without a visit the empty fallback makes
  // JSON.parse throw, so the test fails instead of passing over a missing record. The remaining
  // volume keeps its minus sign.
  expect(JSON.parse(visit?.fields.information ?? '')).toMatchObject({
    phone: '09151234567',
    water_flow: '16.4',
    remaining: '-250',
    counter_ct: '["150","5"]',
  })
  // Sorted because the order in which the photos are attached doesn't matter, only that the four
  // are there.
  expect(visit?.files.sort()).toEqual(['counter_image', 'cover_image', 'pipe_image', 'well_image'])
})

// The order of the answers is the point: the meter is first said to exist, gets a reading and a
// violation, and is then said not to exist. What was typed in between must not travel with the
// visit.
test('a meter that was filled in by mistake leaves no reading and no violation', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.goto('/conservation/groundwater/create')
  await pickWell(page)
  await page.getByLabel('وضعیت چاه').selectOption('فعال')
  await choose(page, 'وضعیت موتور پمپ', 'خاموش')
  await choose(page, 'نوع سیستم پمپاژ', 'شناور')
  await choose(page, 'چاه دارای تخلف است؟', 'خیر')
  await choose(page, 'نیروی محرکه چاه', 'دیزلی')
  await answerAll(page)
  await page.getByLabel('نوع مصرف').selectOption('صنعتی')
  await page.getByText('لوله', { exact: true }).click()
  await enter(page, { 'نام نماینده فعلی': 'رضا نوری', 'تلفن نماینده فعلی': '09151234567' })
  await photograph(page, 'WellImage')

  await openTab(page, 'کنتور هوشمند')
  await choose(page, 'کنتور هوشمند', 'دارد')
  await page.getByLabel('شرکت سازنده کنتور هوشمند').selectOption('پویاک')
  await choose(page, 'وضعیت کنتور', 'روشن')
  await enter(page, { 'آب مصرفی کل (مترمکعب)': '125000' })
  await choose(page, 'کنتور دارای تخلف یا دستکاری است؟', 'بلی')
  await enter(page, { 'توضیحات تخلف یا دستکاری کنتور': 'سیم پلمب بریده' })
  await choose(page, 'کنتور هوشمند', 'ندارد')
  await photographVisitor(page)
  await sendVisit(page)
  await expect(page).toHaveURL('/home')

  const { fields } = office.data.visits[0] ?? {}
  expect(fields).toMatchObject({ counter: 'ندارد', volume: '', counter_violation: '', tasks: '[]' })
  // Searches the JSON text as a whole, so the abandoned reading would be noticed under whatever
  // name it was left behind.
  expect(fields?.information).not.toContain('125000')
})

test('a visit arrives once though its answer is lost, and one that is refused later is shown', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  // Only the first answer is lost. The device can't know whether the office has the visit, so it
  // keeps it and sends it again when the app next starts.
  office.spoilAnswers({ path: '/reports/create', answer: 'silence', times: 1 })
  await page.goto('/conservation/electricity/create')
  await visitAbandonedWell(page)
  await sendVisit(page)
  await expect(page.getByText(kept)).toBeVisible()
  await expect(page).toHaveURL('/home')
  // Listening starts before the reload, since the repeat may be answered before a later line gets
  // to wait for it.
  const repeat = page.waitForResponse('**/reports/create')
  await page.reload()
  expect((await repeat).ok()).toBe(true)
  const unsent = page.getByRole('link', { name: 'گزارش ارسال نشده' })
  // The count beside the link may not have been drawn yet, and its absence would then prove
  // nothing. So the store on the device is asked first, until it holds no unsent visit.
  await expect.poll(() => page.evaluate(holdsUnsent, '/reports/create')).toBe(false)
  await expect(unsent).not.toContainText('1')
  // Two sends, one visit: the repeat must not add a second record.
  expect(office.data.visits).toHaveLength(1)

  const errors = { status: 'وضعیت چاه با پرونده همخوانی ندارد' }
  // The first send meets the 500, which leaves the visit on the device. The repeat after the
  // reload meets the 422, a refusal that waiting can't cure, so the visit moves to the tab for
  // errors with the office's own words.
  office.spoilAnswers({ path: '/reports/create', answer: 500, times: 1 })
  office.spoilAnswers({ path: '/reports/create', answer: 422, errors })
  await page.goto('/conservation/electricity/create')
  await visitAbandonedWell(page)
  await sendVisit(page)
  await expect(page.getByText(kept)).toBeVisible()
  await expect(page).toHaveURL('/home')
  await page.reload()
  await expect(unsent).toContainText('1')
  await unsent.click()
  await page.getByRole('tab', { name: 'دارای خطا' }).click()
  await page.getByRole('button', { name: 'مشاهده جزئیات' }).click()
  await expect(page.getByText(errors.status)).toBeVisible()
  await expect(page.getByRole('heading', { name: 'بازدید کنتورهای هوشمند آب و برق' })).toBeVisible()
})

test('a visit is kept though the device has fetched no more of the app than its form', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.goto('/conservation/electricity/create')
  await visitAbandonedWell(page)
  // The line is cut after the form is filled in and before it is sent, so keeping the visit can't
  // depend on anything fetched at that moment.
  await user.goOffline()
  await sendVisit(page)
  await expect(page.getByText(kept)).toBeVisible()

  await user.goOnline()
  await page.goto('/home')
  // No button is pressed: opening the app with a connection has to be enough to send what waits.
  // The sending runs beside the page, hence the poll.
  await expect.poll(() => office.data.visits.length).toBe(1)
})

test.describe('without a connection', () => {
  // Pages are opened here while the browser is offline, which only a service worker can answer.
  test.use({ serviceWorkers: 'allow' })

  test('a visit outlives the closed app, and goes when the connection returns', async ({
    page,
    context,
    user,
    office,
  }) => {
    await leaveTheLine(page, { user, office })
    await page.goto('/conservation/electricity/create')
    await visitAbandonedWell(page)
    await sendVisit(page)
    await expect(page.getByText(kept)).toBeVisible()
    await page.close()

    // A new page in the same context shares the storage of the closed one, as a reopened app
    // would.
    const reopened = await context.newPage()
    await reopened.goto('/home')
    await expect(reopened.getByRole('link', { name: 'گزارش ارسال نشده' })).toContainText('1')
    // Rules out that the visit had already gone before the connection returned.
    expect(office.data.visits).toEqual([])
    await context.setOffline(false)
    // The page isn't reloaded after the connection returns, so the open app itself has to notice
    // the change and send.
    await expect.poll(() => office.data.visits.length).toBe(1)
  })
})

test("a day's work is recorded and found again", async ({ page, user }) => {
  await user.signIn('operator')
  await page.goto('/conservation')
  await page.getByRole('link', { name: 'ثبت عملکرد' }).click()
  await page.getByRole('link', { name: 'کارشناس کنتور' }).click()
  const today = page.locator('[data-today]')
  await today.click()
  await choose(page, 'نوع فعالیت', 'مامویت')
  await enter(page, { 'تعمیرات تابلوی کنتور هوشمند(مورد)': '3' })
  const add = page.getByRole('button', { name: 'افزودن عملکرد', exact: true }).last()
  const save = page.getByRole('button', { name: 'تایید و ثبت نهایی' })
  await add.click()
  const dialog = page.getByRole('dialog', { name: 'فعالیت شماره 1' })
  await enter(page, { 'عنوان فعالیت': 'آموزش', 'واحد فعالیت': 'ساعت' })
  await dialog.getByLabel('توضیحات').fill('کار با قرائت گر')
  // Leaving the dialog keeps the half-entered activity. Saving then warns of it, and after the
  // warning is dismissed the same dialog, still number 1, can be accepted without typing anything
  // again.
  await dialog.getByRole('button', { name: 'خروج' }).click()
  await save.click()
  await page.getByRole('dialog', { name: 'فعالیت ناتمام' }).getByRole('button', { name: 'انصراف' }).click()
  await add.click()
  await dialog.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
  await save.click()

  await expect(page.getByText('عملکرد روی دستگاه ذخیره شد')).toBeVisible()
  await expect(page).toHaveURL(/select-date/) // loaded anew before, the form would open again
  await page.reload()
  await expect(today).toHaveAccessibleName(/ثبت شده/)
  await today.click()
  // The page was loaded anew, so these values come from what was saved and not from the state of
  // the form.
  await expect(page.getByLabel('تعمیرات تابلوی کنتور هوشمند(مورد)')).toHaveValue('3')
  await expect(page.getByRole('cell', { name: 'آموزش' })).toBeVisible()
})
