/*
 * Takes dam surveys through sends that go wrong: a page that is closed, a server error, a refusal
 * with reasons, an answer that gets lost. The report then waits on the device, and the tests send
 * it from /unsent-reports or correct it in the form before they look at what the office has. The
 * code that is read from the board is compared with `rnd`, which tells an old record from a new
 * one. An answer has to be spoiled before the send it is meant for. Pages from `openAgain` go on
 * with what a closed page left on the device.
 */
import type { Page, Route } from '@playwright/test'
import { locate, standStill, tellPlace, takePhoto } from './censusSurvey.testing'
import { expect, signedOutPlace, test } from './fixtures.testing'
import { holdsUnsent } from './storedRows.testing'

// A dam is the shortest survey: it has its place and the photo of the board.

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})
// `survey` and the other helpers do not sign in by themselves, so they rely on this hook.
test.beforeEach(async ({ page, user }) => {
  await standStill(page)
  await user.signIn('admin')
})

const altitude = (page: Page) => page.getByLabel(/ارتفاع .*سطح دریا/)
async function tellAltitude(page: Page, metres: string) {
  await altitude(page).fill(metres)
  // Leaving the field fires its change and blur events, which `fill` alone does not do.
  await page.keyboard.press('Tab')
}
async function send(page: Page) {
  const accept = page.getByRole('button', { name: 'تایید و ثبت نهایی' })
  // The block is tried again as a whole until the final button shows. The short limits of one
  // second keep a single try from using up the time of the test while a dialog covers the form.
  await expect(async () => {
    // `isVisible` answers at once and does not wait, so a first try without a dialog loses no time
    // here.
    const back = page.getByRole('dialog').getByRole('button', { name: 'بازگشت' })
    if (await back.isVisible()) await back.click() // the device was not sure of its place yet
    await page.getByRole('button', { name: 'بررسی و ارسال' }).click({ timeout: 1000 })
    await accept.waitFor({ timeout: 1000 })
  }).toPass()
  // Stands outside the retried block, so that the report is accepted once and not again with a
  // further try.
  await accept.click()
}
/** Gives the code that was written on the board. */
async function survey(page: Page) {
  await page.goto('/census/Dam')
  return describeDam(page)
}
/**
 * Fills a form that is already open. A test that must not load the page anew calls this instead of
 * `survey`.
 */
async function describeDam(page: Page) {
  await locate(page, 'تاج سد')
  await tellPlace(page)
  const code = await page.locator('#CameraSection .reading').innerText()
  await takePhoto(page, 'ساعت')
  // The record carries the code without its hyphens: a board that reads 12-34 would give 1234.
  return code.replaceAll('-', '')
}
/**
 * Exactly one report may be waiting. With two, the locator would match two buttons and Playwright
 * would refuse the click.
 */
async function openWaiting(page: Page) {
  await page.goto('/unsent-reports')
  await page.getByRole('button', { name: 'مشاهده جزئیات' }).click()
}
/**
 * Does not wait for the outcome, as one test expects a refusal here and the others a success. The
 * caller has to check what the page says.
 */
const sendWaiting = async (page: Page) => {
  await openWaiting(page)
  await page.getByRole('button', { name: 'ارسال گزارش' }).click()
}

/**
 * The line takes nothing through, and the phone closes the app while the button turns. The page itself holds back what
 * it sends: what a route holds may reach the office after all once the page has closed.
 */
async function dieSending(page: Page) {
  // Not awaited here: the promise settles only when the form sends, and that happens further down.
  // Awaiting it at once would hang the test.
  const onItsWay = page.evaluate(
    () =>
      new Promise<void>(resolve => {
        const { open } = XMLHttpRequest.prototype
        XMLHttpRequest.prototype.open = function (method: string, url: string | URL) {
          // Only the request that stores the dam is held back; others go out as usual. The `send`
          // set on this one object hides that of the prototype, so the call reports that it was
          // reached and nothing leaves the browser.
          if (String(url).endsWith('/dams/store')) this.send = () => resolve()
          open.call(this, method, url, true)
        }
      }),
  )
  await send(page)
  // Closing before this point would leave a survey that was never on its way, which is a different
  // case.
  await onItsWay
  await page.close()
}
async function openCorrection(page: Page) {
  await openWaiting(page)
  await page.getByRole('button', { name: 'اصلاح در فرم' }).click()
  // One photo comes with `locate` and one is of the board. Waiting for both makes sure that the
  // form is filled again before a test changes or sends it.
  await expect(page.getByAltText('عکس گرفته شده')).toHaveCount(2)
}
const arrived = (page: Page) => expect(page.getByText('با موفقیت روی سرور بارگزاری شد')).toBeVisible()
/**
 * Leaves the form for the list, so it belongs at the end of a test.
 */
async function expectNothingWaits(page: Page) {
  await page.goto('/unsent-reports')
  await expect(page.getByText('گزارشی برای نمایش وجود ندارد').first()).toBeVisible()
}
const resumed = (page: Page) => page.getByRole('status').filter({ hasText: 'ادامه گزارش ناتمام از ساعت' })

test('a survey that was cut off on its way waits in the list, and the next one is a record of its own', async ({
  page,
  user,
  office,
}) => {
  const code = await survey(page)
  await dieSending(page)

  const later = await user.openAgain('/census/Dam')
  await expect(later.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()
  // The survey that was cut off must not come back into the form, or the next one would go on
  // under its code.
  await expect(altitude(later)).toHaveValue('')
  const nextCode = await survey(later)
  // The held-back `send` was set in the page that is now closed, so this one goes through.
  await send(later)
  await arrived(later)
  await sendWaiting(later)
  await expect(later.getByText('گزارش با موفقیت ارسال شد')).toBeVisible()
  // The order counts: the second survey arrives first, and the one that was cut off follows when
  // it is sent from the list. Two entries also show that neither was stored twice.
  expect(office.censusRecords('dams').map(({ rnd }) => rnd)).toEqual([nextCode, code])
})

test('a correction that was left lies beside the next survey, and comes back to its own record', async ({
  page,
  user,
  office,
}) => {
  // Spoils the first send only. The later ones in this test get the office's usual answer.
  office.spoilAnswers({ path: '/dams/store', answer: 500, times: 1 })
  const code = await survey(page)
  await send(page)
  await expect(page).toHaveURL('/censuses')
  await openCorrection(page)
  await tellAltitude(page, '1200')
  await page.waitForTimeout(500) // until the device has it
  await page.close()

  const later = await user.openAgain('/census/Dam')
  // The correction is kept apart from a new survey of the same kind, so this form starts empty
  // although altitude 1200 is still on the device.
  await expect(altitude(later)).toHaveValue('')
  const nextCode = await survey(later)
  await send(later)
  await arrived(later)

  // Only the first report is waiting by now, since the second has arrived; `openWaiting` needs it
  // so.
  await openCorrection(later)
  await expect(resumed(later)).toBeVisible()
  await expect(altitude(later)).toHaveValue('1200')
  // Kept so that the next page can open this very correction after the app has died, and not a new
  // form.
  const place = later.url()
  await dieSending(later)

  const last = await user.openAgain(place)
  await expect(last.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()
  await expect(last).toHaveURL('/censuses')
  await sendWaiting(last)
  await expect(last.getByText('گزارش با موفقیت ارسال شد')).toBeVisible()
  // The corrected record keeps the code of its first survey and changes only its altitude. 980 is
  // what the form has without `tellAltitude`.
  expect(office.censusRecords('dams')).toMatchObject([
    { rnd: nextCode, alt: '980' },
    { rnd: code, alt: '1200' },
  ])
  await expectNothingWaits(last)
})

/**
 * `change` is typed in order, and its last value is what gets sent. With 1200 and then 980 the
 * report ends as it began, so the office keeps one record. With 1200 alone it differs from the one
 * that the office already has, and both stay.
 */
const afterLostAnswer = [
  { change: ['1200', '980'], end: 'that says the same is sent again, and stays one', office: ['980'] },
  {
    change: ['1200'],
    end: 'that was corrected reaches the office beside the first one',
    office: ['980', '1200'],
  },
]
for (const { change, end, office: altitudes } of afterLostAnswer)
  test(`after a lost answer, a record ${end}`, async ({ page, office }) => {
    await survey(page)
    // The office stores this record although the page never hears of it, which is why 980 is among
    // the expected altitudes in both cases.
    office.spoilAnswers({ path: '/dams/store', answer: 'silence', times: 1 })
    await send(page)
    await expect(page).toHaveURL('/censuses')
    await openCorrection(page)
    for (const metres of change) await tellAltitude(page, metres)
    await send(page)
    await arrived(page)
    expect(office.censusRecords('dams').map(({ alt }) => alt)).toEqual(altitudes)
    await expectNothingWaits(page)
  })

test('a refused record is corrected far away, and still tells of its visit', async ({ page, office }) => {
  // The three spoiled answers are used up in order: 500 for the send from the form, the first 422
  // for the send from the list, the second for the send from the correction. The fourth send is
  // stored.
  office.spoilAnswers({ path: '/dams/store', answer: 500, times: 1 })
  const refusal = { path: '/dams/store', answer: 422, times: 1 } as const
  office.spoilAnswers({ ...refusal, errors: { alt: 'ارتفاع نادرست است' } })
  office.spoilAnswers({ ...refusal, errors: { alt: 'ارتفاع هنوز نادرست است' } })
  const reasons = (text: string) => page.locator('main .note').getByText(text, { exact: true })
  const code = await survey(page)
  await send(page)
  await expect(page).toHaveURL('/censuses')
  await sendWaiting(page)
  await expect(reasons('ارتفاع نادرست است')).toBeVisible()

  // The device is now elsewhere and its position far less exact. The correction must not take this
  // place for that of the visit, as the record below still expects latitude 36.3 and accuracy 8.
  await page.context().setGeolocation({ latitude: 35.7, longitude: 51.4, accuracy: 900 })
  await openCorrection(page)
  await expect(reasons('ارتفاع نادرست است')).toBeVisible()
  await send(page)
  await expect(reasons('ارتفاع هنوز نادرست است')).toBeVisible()
  await page.waitForTimeout(500) // until the device has it
  // The second refusal must come from the device after this, because the page has lost all it had
  // in memory.
  await page.reload()
  await expect(reasons('ارتفاع هنوز نادرست است')).toBeVisible()
  await tellAltitude(page, '1200')
  await send(page)
  await arrived(page)

  expect(office.censusRecords('dams')).toMatchObject([
    {
      alt: '1200',
      rnd: code,
      ult: '36.300000',
      prs: '8',
      img: expect.stringContaining('files/'),
      source_img: expect.stringContaining('files/'),
    },
  ])
  await expectNothingWaits(page)
})

test('what is refused after its form was left waits with the reasons, alone', async ({ page, office }) => {
  /** Sends what stands in the form, leaves it on the way, and has it refused then. */
  async function leaveRefused(alt: string) {
    // Must be set before the send. The request stays open until its route is fulfilled, and
    // `times: 1` lets the later requests pass.
    const held = new Promise<Route>(resolve => page.route('**/dams/store', resolve, { times: 1 }))
    await send(page)
    const route = await held
    await page.getByRole('dialog').getByRole('button', { name: 'بستن' }).click()
    await page.getByRole('link', { name: 'بازگشت' }).click()
    await expect(page.getByRole('dialog')).toContainText('پس از خروج هم ارسال آن ادامه می‌یابد')
    await page.getByRole('button', { name: 'بلی، خروج' }).click()
    // The answer may only come once the form is gone; otherwise the form itself would take the
    // refusal.
    await expect(page).not.toHaveURL(/census\/Dam/)
    await route.fulfill({ status: 422, json: { errors: { alt } } })
    // The reasons are written after the answer has come, and `openWaiting` loads a new page, so
    // the test first polls until the device holds them.
    await expect.poll(() => page.evaluate(holdsUnsent, alt)).toBe(true)
    await openWaiting(page)
    await expect(page.locator('main .note').getByText(alt, { exact: true })).toBeVisible()
  }
  await survey(page)
  await leaveRefused('ارتفاع نادرست است')
  await openCorrection(page)
  await tellAltitude(page, '1200')
  await leaveRefused('ارتفاع هنوز نادرست است')

  // `leaveRefused` ended on the details of the waiting report, so its button is already here. Both
  // held requests were answered by the test, so this is the first one to reach the office.
  await page.getByRole('button', { name: 'ارسال گزارش' }).click()
  await expect(page.getByText('گزارش با موفقیت ارسال شد')).toBeVisible()
  expect(office.censusRecords('dams')).toMatchObject([{ alt: '1200' }])
  await expectNothingWaits(page)
})

for (const { answer, told } of [
  { answer: 200, told: 'با موفقیت روی سرور بارگزاری شد' },
  { answer: 500, told: 'گزارش به صورت موقت روی دستگاه ذخیره شد' },
] as const)
  test(`after the answer ${answer}, a form whose next screen can't open takes the next survey`, async ({
    page,
    office,
  }) => {
    const code = await survey(page)
    if (answer === 500) office.spoilAnswers({ path: '/dams/store', answer, times: 1 })
    // Comes after the survey, since the form needs its own scripts. What is loaded goes on
    // working, but a screen whose script has yet to be fetched can't open.
    await page.route('**/*.js', route => route.abort())
    await send(page)
    await expect(page.getByText(told)).toBeVisible()
    await expect(altitude(page)).toHaveValue('')
    await expect(page).toHaveURL('/census/Dam')

    await page.unroute('**/*.js')
    // Goes on in the same open form without loading the page, which is what has to work after the
    // failed change of screen.
    const nextCode = await describeDam(page)
    await send(page)
    await arrived(page)
    if (answer === 500) await sendWaiting(page)
    // Both sides are sorted because the order depends on the case: after 500 the first survey
    // arrives last.
    await expect
      .poll(() =>
        office
          .censusRecords('dams')
          .map(({ rnd }) => rnd)
          .sort(),
      )
      .toEqual([code, nextCode].sort())
  })

test('giving up a correction leads back to its record, and beginning it anew to what waits', async ({
  page,
  office,
}) => {
  office.spoilAnswers({ path: '/dams/store', answer: 500, times: 1 })
  await survey(page)
  await send(page)
  await expect(page).toHaveURL('/censuses')
  await openCorrection(page)
  await tellAltitude(page, '1200')
  await page.reload()
  await expect(resumed(page)).toBeVisible()
  await page.getByRole('button', { name: 'شروع دوباره' }).click()
  await page.getByRole('button', { name: 'بلی، شروع دوباره' }).click()
  // Beginning anew brings back the altitude of the waiting report, 980, and not an empty form. A
  // survey that was never sent is emptied instead, as the next test shows.
  await expect(altitude(page)).toHaveValue('980')

  await page.getByRole('link', { name: 'بازگشت' }).click()
  await page.getByRole('button', { name: 'بلی، خروج' }).click()
  await expect(page).toHaveURL('/unsent-census')
  await expect(page.getByRole('button', { name: 'اصلاح در فرم' })).toBeVisible()
})

test('a survey that comes back says so until its user begins anew', async ({ page, user }) => {
  await survey(page)
  await page.close()
  const later = await user.openAgain('/census/Dam')
  await expect(resumed(later)).toBeVisible()
  // A trip to the search screen and back must neither remove the notice nor, further down, bring
  // it up for a survey that was just begun.
  await later.getByRole('button', { name: 'جستجو', exact: true }).click()
  await later.getByRole('button', { name: 'بازگشت به فرم' }).click()
  await expect(resumed(later)).toBeVisible()
  await expect(altitude(later)).toHaveValue('980')
  await later.getByRole('button', { name: 'شروع دوباره' }).click()
  await later.getByRole('button', { name: 'بلی، حذف' }).click()
  await expect(altitude(later)).toHaveValue('')
  await expect(resumed(later)).toBeHidden()

  await tellAltitude(later, '700')
  await later.getByRole('button', { name: 'جستجو', exact: true }).click()
  await later.getByRole('button', { name: 'بازگشت به فرم' }).click()
  await expect(altitude(later)).toHaveValue('700')
  await expect(resumed(later)).toBeHidden()
})

test('a survey under way outlives a colleague, and is only deleted after a question', async ({
  page,
  user,
  office,
}) => {
  await page.goto('/census/Dam')
  await locate(page, 'تاج سد')
  await page.waitForTimeout(500) // until the device has it
  await page.goto('/home')
  // The session ends at the office and not through the sign-out button, so nobody is asked about
  // the survey on the device.
  office.endSessions()
  await page.reload()
  await expect(page).toHaveURL(signedOutPlace)

  await user.signIn('census.admin')
  await page.goto('/census/Dam')
  // The colleague uses the same device but must not see the other user's survey.
  await expect(altitude(page)).toHaveValue('')
  await page.goto('/home')
  await user.signOut()
  await expect(page).toHaveURL('/')

  await user.signIn('admin')
  await page.goto('/census/Dam')
  await expect(altitude(page)).toHaveValue('980')
  await expect(page.getByAltText('عکس گرفته شده')).toBeVisible()
  await page.goto('/home')
  await user.signOut()
  // Now the sign-out is stopped by a question, whose text holds the 1 for the one survey under
  // way. The colleague had none and got out at once.
  await expect(page.getByRole('dialog', { name: 'خروج از حساب کاربری' })).toContainText('1')
})
