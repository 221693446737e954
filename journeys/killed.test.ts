/*
 * Closes the page of a half-filled form, opens the same address again and checks that the work
 * goes on where it stopped. In these tests kill waits until a given text lies on the device,
 * closes the page and hands back a new one, on which the remaining steps run. What finally reaches
 * the office shows whether answers, photos and codes from before the break survived. Other tests
 * cover what must not survive: a draft shown to another user, a violation moved to the wrong well,
 * or a report that was already sent.
 */
import type { Page } from '@playwright/test'
import { fillInOpenReport } from './evaporationReport.testing'
import { createUser, expect, signedOutPlace, test } from './fixtures.testing'
import {
  choose,
  enter,
  holdPosition,
  openTab,
  photographBoard,
  pickSource,
  sendReport,
} from './report.testing'
import { addVertical, beginGauging, enterVertical, readGauge, timeFloat } from './river.testing'
import { describeSnowCourse, weighFirstCore } from './snow.testing'
import { holdsUnsent } from './storedRows.testing'
import {
  answerAll,
  photograph,
  photographVisitor,
  pickWell,
  sendVisit,
  visitAbandonedWell,
} from './visit.testing'

// Android takes the page of a form away while its user photographs something, or looks at a message.

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})
test.describe.configure({ timeout: 120_000 })

test.beforeEach(async ({ context, user }) => {
  await holdPosition(context)
  await user.signIn('operator')
})

/**
 * A locator looks the element up anew at each use, so this serves both for the notice being shown
 * and for its absence.
 */
const resumed = (page: Page) => page.getByRole('status').filter({ hasText: 'ادامه گزارش ناتمام از ساعت' })

/** Takes the page away once this text lies on the device, and opens the same place again. */
async function kill(page: Page, text: string) {
  // Without this wait the page could close before the last answer is stored, and the test would
  // fail by chance. The function holdsUnsent runs inside the page, with the text as its argument.
  await expect.poll(() => page.evaluate(holdsUnsent, text)).toBe(true)
  const place = page.url()
  await page.close()
  // The page passed in is closed by now, so callers must go on with the one returned here.
  return createUser(page).openAgain(place)
}

test('a river is gauged to its end, though the page dies while a vertical is entered', async ({
  page,
  office,
}) => {
  await page.goto('/surface/hydrometry')
  await pickSource(page)
  const code = await photographBoard(page)
  await readGauge(page)
  await page.getByRole('tabpanel').first().getByRole('textbox', { name: 'توضیحات' }).fill('باد شدید')
  await beginGauging(page)
  await enterVertical(page, 1)
  await addVertical(page)
  await enterVertical(page, 2)
  // The dialog stays open on purpose: vertical 2 is entered but not yet added when the page dies.
  await page.getByRole('dialog').getByLabel('عمق آب (متر)').focus()

  // 65 is the count of vertical 2, so the page dies only after the unfinished vertical is stored.
  // The next line adds it without entering it again.
  const again = await kill(page, '"n06":"65"')
  await addVertical(again)
  await enterVertical(again, 3)
  await addVertical(again)
  await expect(resumed(again)).toBeVisible()
  await timeFloat(again)
  await sendReport(again)
  await expect(again).toHaveURL('/surface')

  const { Measurement = '', rnd } = office.data.reports[0]?.fields ?? {}
  // The same total as for a gauging without a break, so no vertical was lost or counted twice.
  expect(JSON.parse(Measurement)).toMatchObject({ water_flow: '4.624', description: 'باد شدید' })
  // The board was photographed before the page died. The report must still carry the code from
  // that photo.
  expect(rnd).toBe(code)
})

test('a snow course waits for its operator, while a colleague sees nothing of it', async ({
  page,
  office,
}) => {
  await page.goto('/surface/snow')
  await pickSource(page)
  await describeSnowCourse(page)
  await weighFirstCore(page)
  await enter(page, { 'طول نمونه برف داخل لوله (سانتیمتر)': '140' })
  // The session ends before the page dies, so the reopened form belongs to a user whom the office
  // no longer knows.
  office.endSessions()
  const borrowed = await kill(page, '"pipe_height":"140"')

  const colleague = createUser(borrowed)
  await borrowed.goto('/home') // a form that was open before the office answered stays open
  await expect(borrowed).toHaveURL(signedOutPlace)
  await colleague.signIn('admin')
  await borrowed.goto('/surface/snow')
  // The draft lies on this very device, yet the form of another user must open empty and offer
  // nothing to resume.
  await expect(borrowed.getByLabel('نزدیکترین آبادی')).toHaveValue('')
  await expect(resumed(borrowed)).toBeHidden()
  await borrowed.goto('/home')
  await colleague.signOut()
  await expect(borrowed).toHaveURL('/')

  await colleague.signIn('operator')
  await borrowed.goto('/surface/snow')
  // Only the weight is entered now. The length of 140 for this second core was typed before the
  // page died, and both must end up in the same core below.
  await enter(borrowed, { 'وزن لوله پر (شامل لوله و برف - گرم)': '670' })
  await addVertical(borrowed)
  // Adding a core leaves the dialog open for a next one, which is dismissed here.
  await borrowed.getByRole('button', { name: 'انصراف' }).click()
  await expect(resumed(borrowed)).toBeVisible()
  await photographBoard(borrowed)
  await sendReport(borrowed)
  await expect(borrowed).toHaveURL('/surface')

  const cores = JSON.parse(office.data.reports[0]?.fields.DataArray ?? '')
  expect(cores).toMatchObject([{ water_level: '450.0' }, { pipe_height: '140', water_level: '420.0' }])
})

test('a visit keeps its answers and photos, also those of tabs that nobody opens again', async ({
  page,
  office,
}) => {
  await page.goto('/conservation/groundwater/create')
  const well = await pickWell(page)
  await page.getByLabel('وضعیت چاه').selectOption('فعال')
  await choose(page, 'وضعیت موتور پمپ', 'خاموش')
  await choose(page, 'نوع سیستم پمپاژ', 'شناور')
  await choose(page, 'چاه دارای تخلف است؟', 'بلی')
  await choose(page, 'مصرف غیر مجاز', 'ندارد')
  await choose(page, 'نیروی محرکه چاه', 'دیزلی')
  await answerAll(page)
  await page.getByLabel('نوع مصرف', { exact: true }).selectOption('صنعتی')
  await page.getByText('لوله', { exact: true }).click()
  await enter(page, {
    'نام نماینده فعلی': 'رضا نوری',
    'تلفن نماینده فعلی': '09151234567',
    'توضیحات تخلف': 'برداشت بیش از پروانه',
  })
  await photograph(page, 'WellImage')
  await photograph(page, 'WellViolationImage')
  await photographVisitor(page)
  await openTab(page, 'کنتور هوشمند')
  await choose(page, 'کنتور هوشمند', 'ندارد')
  await expect(page.getByRole('tab', { name: 'کامل بازدید چاه' })).toBeVisible()

  // The smart meter is answered last, so its answer is the one to wait for before the page is
  // closed.
  const again = await kill(page, '"counter":"ندارد"')
  await expect(again.getByRole('tab', { name: 'کنتور هوشمند' })).toHaveAttribute('aria-selected', 'true')
  // A try may fail, or may lead home only after its check has given up. The next try would then
  // wait in vain for a form that is gone, so it races against the arrival at home. The short
  // timeout inside lets a failed try make room for another.
  await expect(async () => {
    // The device has to find itself anew first. By the next try the last one may have led home.
    await Promise.race([sendVisit(again), again.waitForURL('/home')])
    await expect(again).toHaveURL('/home', { timeout: 1000 })
  }).toPass()

  const [visit] = office.data.visits
  expect(visit?.fields).toMatchObject({ class: well, counter: 'ندارد', violation: 'بلی' })
  // Sorted, because the order of the files does not matter. All three photos were taken before the
  // page died.
  expect(visit?.files.sort()).toEqual(['cover_image', 'well_image', 'well_violation_image'])
})

test('a violation stays with its well, though its page has died and the next one is visited', async ({
  page,
  office,
}) => {
  const path = '/conservation/electricity/create'
  await page.goto(path)
  const farm = await pickWell(page)
  await page.getByLabel('وضعیت چاه').selectOption('متروکه')
  await choose(page, 'چاه دارای تخلف است؟', 'بلی')
  await enter(page, { 'توضیحات تخلف': 'برداشت بیش از پروانه' })
  await photograph(page, 'WellViolationImage')

  let again = await kill(page, 'برداشت بیش از پروانه')
  // Both are functions because again is replaced by a second kill further down. A locator kept in
  // a constant would still point to the closed page.
  const question = () => again.getByRole('dialog', { name: 'تغییر ایستگاه یا منبع آبی' })
  const search = () => again.getByRole('combobox', { name: /^کلاسه چاه/ })
  // The form is unchanged if no question is open, the search shows this well and the text of the
  // violation is still there.
  async function isStillOf(well: string) {
    await expect(question()).toBeHidden()
    await expect(search()).toHaveValue(well)
    await expect(again.getByRole('listbox')).toBeHidden()
    await expect(again.getByLabel('توضیحات تخلف')).toHaveValue('برداشت بیش از پروانه')
  }
  async function pickNext(place: number, former: string) {
    // Emptying the search brings up the list of wells to pick from.
    await search().fill('')
    const next = again.getByRole('listbox').getByRole('option').nth(place)
    const number = (await next.innerText()).trim()
    await next.click()
    await expect(question()).toContainText(new RegExp(`این گزارش برای «.*${former}» شروع شده است`))
    // Two of the buttons name the new well, one for keeping the entered answers and one for
    // starting again.
    await expect(question().getByRole('button', { name: number })).toHaveCount(2)
    return number
  }
  await isStillOf(farm)
  await pickNext(1, farm)
  await question().getByRole('button', { name: 'بستن' }).click()
  await isStillOf(farm)
  // The page now dies while the question is open. An unanswered question must leave the report
  // with its former well, just as closing it does.
  await pickNext(1, farm)
  again = await kill(again, farm)
  await isStillOf(farm)

  const second = await pickNext(1, farm)
  // Keeping the answers moves the whole report, with its violation, to the second well.
  await question().getByRole('button', { name: 'اطلاعات وارد شده' }).click()
  await isStillOf(second)
  const neighbour = await pickNext(2, second)
  await question().getByRole('button', { name: 'شروع دوباره' }).click()
  await expect(search()).toHaveValue(neighbour)
  await expect(resumed(again)).toBeHidden()
  await expect(again.getByLabel('وضعیت چاه')).toHaveValue('')
  await visitAbandonedWell(again, neighbour)
  await sendVisit(again)
  await expect(again).toHaveURL('/home')
  const [visit] = office.data.visits
  // Starting again has dropped the violation and its photo: the answer is now no, and the
  // well_violation_image is absent from the files.
  expect(visit?.fields).toMatchObject({ class: neighbour, violation: 'خیر' })
  expect(visit?.files.sort()).toEqual(['cover_image', 'well_image'])
})

test('a report whose page dies on the way to the server arrives once, and does not come back', async ({
  page,
  office,
}) => {
  await page.goto('/surface/evaporation')
  await fillInOpenReport(page)
  // The office takes the report at once but answers late, which leaves time to close the page
  // between the two.
  office.spoilAnswers({ path: '/evaporations/store', answer: 'slow', times: 1 })
  await sendReport(page)
  await expect.poll(() => office.data.reports.length).toBe(1)

  // The device still marks the report as being sent, since the answer never reached the page.
  const again = await kill(page, '"Sending"')
  await expect(again.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()
  await expect(again.getByLabel('دمای کمینه (درجه سانتیگراد)')).toHaveValue('')
  await again.goto('/home')
  await expect.poll(() => again.evaluate(holdsUnsent, 'evaporations/store')).toBe(false)
  // Once the device holds nothing unsent, the office must still have one report, whatever was sent
  // again in between.
  expect(office.data.reports).toHaveLength(1)
  await again.goto('/surface/evaporation')
  await expect(again.getByLabel('دمای کمینه (درجه سانتیگراد)')).toHaveValue('')
  await expect(resumed(again)).toBeHidden()
})
