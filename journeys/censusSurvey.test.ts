/*
 * Fills census surveys as a surveyor would and disturbs them on the way: no connection, a killed
 * app, trips to the map and the search, a second window. The tests then check that photos and
 * answers are still there, or are gone after the user chose to drop them. The helpers for a well
 * each fill one part of its form, and `send` and `accept` are the two steps that hand it in. The
 * last test turns to the office and takes a stored record through its approvals.
 */
import type { Page } from '@playwright/test'
import {
  choose,
  holdWatermarks,
  locate,
  openSurvey,
  openTab,
  photograph,
  standStill,
  takePhoto,
  tellPlace,
  tellSeasons,
} from './censusSurvey.testing'
import { createUser, expect, test } from './fixtures.testing'
import { installApp } from './install.testing'
import { attachMinutes, enter, listReports } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})
// Signing in is left to the tests: the offline one installs the app first, and the last one works
// through colleagues.
test.beforeEach(({ page }) => standStill(page))

/**
 * Opens only the summary, and nothing is handed in until `accept`. They are apart because a test
 * may press the first button before the form is ready for the second.
 */
const send = (page: Page) => page.getByRole('button', { name: 'بررسی و ارسال' }).click()
const accept = (page: Page) => page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()

/** On the board that is to be photographed. */
const boardCode = (page: Page) => page.locator('#CameraSection .reading')

async function describeWell(page: Page) {
  await openTab(page, 'مشخصات فنی')
  await choose(page, {
    'نوع چاه براساس مستندات صحرایی': 'مجاز',
    'نوع مالکیت چاه': 'حقیقی',
  })
  // The depth is typed with Persian digits and a Persian decimal sign on purpose; the record is
  // expected to hold 120.5.
  await enter(page, {
    'نام و نام خانوادگی مالک': 'علی کریمی',
    'نام و نام خانوادگی نماینده مالک': 'علی کریمی',
    'شغل مالک (غیر از کشاورزی)': 'کارمند',
    'تلفن مالک یا نماینده آن': '09151234567',
    'شماره پروانه بهرهبرداری': 'ندارد',
    'عمق چاه (متر)': '۱۲۰٫۵',
    'قطر لوله آبده (اینچ)': '4',
  })
  await choose(page, {
    'نوع چاه': 'دستگاهی',
    'چاه به جای قنات حفر شده؟': 'خیر',
    'نیرو محرکه': 'برق',
    'سیستم اندازهگیری مصرف آب': 'فاقد کنتور',
    'ساختمان موتورخانه؟': 'دارد',
    'نحوه توزیع آب': 'لوله',
    'لولهزایی یا کجشدگی لوله': 'ندارد',
  })
}

/**
 * Goes on in the tab that `describeWell` has opened, so it has to be called after it.
 */
async function measureWell(page: Page) {
  await choose(page, {
    'چاه آبدهی دارد؟': 'بلی',
    'نوع آبدهی': 'با تجهیزات',
    'آبدهی قابل اندازهگیری است؟': 'بلی',
    'وسیله اندازهگیری آبدهی': 'خطکش جت',
    'آلودگی قابل مشاهده': 'ندارد',
  })
  await page.getByRole('button', { name: 'فرم محاسبه آبدهی' }).click()
  const calculator = page.getByRole('dialog', { name: 'فرم محاسبه آبدهی' })
  // The search stays within the dialog from here on, because the form behind it has a field with
  // the same label for the pipe's diameter.
  await calculator.getByText('افقی پر', { exact: true }).click()
  await calculator.getByLabel('قطر لوله آبده (اینچ)').fill('4')
  await calculator.getByLabel('فاصله افقی رانش آب (cm)').fill('30')
  await calculator.getByRole('button', { name: 'اعمال در فرم' }).click()
  // The flow is never typed. It comes from the 4 inches and 30 cm given to the calculator, and the
  // office is expected to get the same 9.46.
  await expect(page.getByLabel('میزان آبدهی (L/s)')).toHaveValue('9.46')
  await enter(page, { 'دمای آب (درجه سانتیگراد)': '17', 'هدایت الکتریکی (µS/cm)': '900', pH: '7.5' })
}

async function tellUses(page: Page) {
  await openTab(page, 'مصارف')
  await choose(page, { 'انواع مصرف': 'صنعت' })
  // Industry is the single use chosen, so it takes the full 100 percent.
  await enter(page, { 'درصد مصرف صنعت': '100' })
}

const chosen = (page: Page) => page.locator('.chosen-source.is-main')
/** On the search screen, and then back to the form. */
async function chooseSource(page: Page) {
  // Starts on the search screen, which the caller must have opened. The first suggestion for the
  // name is taken, whichever it is.
  await page.getByRole('combobox', { name: 'نام مالک فعلی' }).fill('علی')
  await page.getByRole('listbox').getByRole('option').first().click()
  await page.getByRole('button', { name: 'منبع اصلی' }).click()
  await page.getByRole('button', { name: 'بازگشت به فرم' }).click()
  await expect(chosen(page)).toBeVisible()
}

/** Drops all that was entered. */
async function leave(page: Page, place = '/censuses') {
  // Expects the question about unsaved entries, so the form must hold some. A new survey leads
  // back to /censuses, a correction to /unsent-census.
  await page.getByRole('link', { name: 'بازگشت' }).click()
  await page.getByRole('dialog', { name: 'عدم ثبت تغییرات' }).getByText('بلی، خروج').click()
  await expect(page).toHaveURL(place)
}

test.describe('without a connection', () => {
  // With the connection off, a page can still be opened only if a service worker answers for it,
  // and this test opens the form anew in that state.
  test.use({ serviceWorkers: 'allow' })

  test('a well that was surveyed through a killed app waits for its user, and reaches the office once', async ({
    page,
    user,
    office,
  }) => {
    // The app is installed and the form opened while there is a connection, as neither could be
    // fetched afterwards.
    await installApp(page)
    await user.signIn('admin')
    await openSurvey(page, 'چاه')
    await user.goOffline()
    await locate(page, 'چاه')
    await tellPlace(page)
    await describeWell(page)
    await measureWell(page)
    await takePhoto(page, 'از خروجی آب عکس بگیرید')
    await page.getByRole('textbox', { name: 'توضیحات' }).fill('درب چاه قفل است')
    await page.keyboard.press('Tab')
    // Read before the page is closed, to show later that the survey came back with the same code
    // and did not get a new one.
    const code = await boardCode(page).innerText()

    await page.getByRole('button', { name: 'ساعت' }).click()
    await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).waitFor()
    await page.close() // as a phone does that needs the memory for its camera
    const later = await user.openAgain('/census/Well')
    // The photo from `locate` and that of the outflow. The one of the board was not yet taken when
    // the app was closed.
    await expect(later.getByAltText('عکس گرفته شده')).toHaveCount(2)
    await expect(boardCode(later)).toHaveText(code)
    await expect(later.getByRole('textbox', { name: 'توضیحات' })).toHaveValue('درب چاه قفل است')

    await openTab(later, 'تخلیه/کارکرد')
    await tellSeasons(later, 'کارکرد')
    await tellUses(later)
    await takePhoto(later, 'ساعت')
    await send(later)
    await accept(later)
    await expect(later.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()

    // The connection belongs to the browser context, so this holds for whichever of its pages is
    // open.
    await later.context().setOffline(false)
    await later.goto('/unsent-reports')
    await later.getByRole('button', { name: 'مشاهده جزئیات' }).click()
    await expect(later.getByRole('cell', { name: '120.5', exact: true })).toBeVisible()
    await later.getByRole('button', { name: 'اصلاح در فرم' }).click()
    await later.getByRole('button', { name: 'جستجو', exact: true }).click()
    await expect(later).toHaveURL(/search/)
    // The correction is open on the search screen at this moment, so the source chosen next has to
    // join a form that is read from the device again. The three photos below show that it was.
    await later.reload() // the phone has taken this page, too
    await chooseSource(later)
    await expect(later.getByAltText('عکس گرفته شده')).toHaveCount(3)
    // Opens a new survey beside the unfinished correction, which must not show through in it.
    await later.goto('/census/Well')
    await expect(chosen(later)).toBeHidden()
    await expect(later.getByLabel('زون UTM چاه')).toHaveValue('') // the next well begins with nothing

    await later.goto('/unsent-reports')
    await later.getByRole('button', { name: 'مشاهده جزئیات' }).click()
    // While a correction is unfinished, this button leads back into it instead of sending the
    // older report. Once the correction is dropped, the same button sends.
    await later.getByRole('button', { name: 'ارسال گزارش' }).click()
    await expect(chosen(later)).toBeVisible()
    await leave(later, '/unsent-census')
    await later.goto('/unsent-reports')
    await later.getByRole('button', { name: 'مشاهده جزئیات' }).click()
    await later.getByRole('button', { name: 'ارسال گزارش' }).click()
    await expect(later.getByText('گزارش با موفقیت ارسال شد')).toBeVisible()

    const wells = office.censusRecords('wells')
    expect(wells).toHaveLength(1)
    // The yearly amount follows from the flow and the total: 9.46 L/s is 34.056 cubic metres an
    // hour, and 2400 hours of that make 81734.4. The three file fields stand for the three photos.
    expect(wells[0]).toMatchObject({
      lvl: 10,
      brc: '42073344020301401',
      rnd: code.replaceAll('-', ''),
      license: '0',
      depth: '120.5',
      flow: '9.46',
      total: '2400',
      discharge: '81734.4',
      industry: '100',
      description: 'درب چاه قفل است',
      img: expect.stringContaining('files/'),
      source_img: expect.stringContaining('files/'),
      flow_img: expect.stringContaining('files/'),
    })
  })
})

test('a surveyor who is faster than the device loses no photo', async ({ page, user, office }) => {
  await user.signIn('admin')
  await page.goto('/census/Dam')
  await locate(page, 'تاج سد')
  await tellPlace(page)
  // Keeps the work on new photos waiting until `goOn` is called, so that the next steps surely
  // happen before the photo is done.
  const goOn = await holdWatermarks(page)
  await photograph(page, 'گرفتن دوباره عکس')
  // Pressed too early on purpose. The photo is still in work, and the camera is opened before it
  // is finished.
  await send(page)
  await page.getByRole('button', { name: 'ساعت' }).click()
  await goOn()
  // `attached` is enough, as the photo may lie hidden behind the open camera.
  await page.locator('.taken-photo[aria-busy=false]').waitFor({ state: 'attached' })
  await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).click() // no review has opened over the camera
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await send(page)
  await accept(page)

  // The test does not wait for a message on the page, so it asks the office until the record is
  // there.
  await expect.poll(() => office.censusRecords('dams')).toHaveLength(1)
  expect(office.censusRecords('dams')[0]).toMatchObject({
    img: expect.stringContaining('files/'),
    source_img: expect.stringContaining('files/'),
  })
})

test('a trip to the map takes nothing with it', async ({ page, user }) => {
  await user.signIn('admin')
  await openSurvey(page, 'چشمه')
  await locate(page, 'مظهر چشمه')
  await tellPlace(page)
  await page.getByRole('textbox', { name: 'توضیحات' }).fill('دو دهانه دارد')
  await attachMinutes(page)
  await page.getByRole('button', { name: 'نقشــه' }).click()

  await expect(page).toHaveURL('/census/map/Fount')
  await page.getByRole('button', { name: 'بازگشت' }).click()
  await expect(page.getByAltText('عکس گرفته شده')).toBeVisible()
  // Longitude 59.6 lies in zone 40: 239.6 degrees east of the date line divided by 6 gives 39 full
  // zones, and the count begins at 1.
  await expect(page.getByLabel('زون UTM مظهر چشمه')).toHaveValue('40')
  await expect(page.getByLabel('نام آبادی')).toHaveValue('کنگ')
  await expect(page.getByRole('textbox', { name: 'توضیحات' })).toHaveValue('دو دهانه دارد')
  await expect(page.locator('#DocumentSection').getByText('pdf', { exact: false })).not.toHaveCount(0)

  // The browser's own way back must ask the same question as the link in the form.
  await page.goBack()
  await page.getByRole('dialog', { name: 'عدم ثبت تغییرات' }).getByText('بلی، خروج').click()
  await expect(page).toHaveURL('/censuses')
  await page.getByRole('link', { name: 'چشمه', exact: true }).click()
  // Agreeing to leave has dropped the survey, so the form opens empty.
  await expect(page.getByLabel('زون UTM مظهر چشمه')).toHaveValue('')
})

test('a second window waits for the survey that the first one has open, and then begins with what is left of it', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await openSurvey(page, 'چشمه')
  // Both take the window as an argument, since the same field is looked up in two of them.
  const remark = (page: Page) => page.getByRole('textbox', { name: 'توضیحات' })
  const zone = (page: Page) => page.getByLabel('زون UTM مظهر چشمه')
  await locate(page, 'مظهر چشمه')
  await remark(page).fill('دو دهانه دارد')
  await page.getByRole('button', { name: 'نقشــه' }).click()
  await expect(page).toHaveURL('/census/map/Fount')

  // The first window is on the map and not on the form at this moment, yet the survey still counts
  // as open there.
  const second = await user.openAgain('/censuses')
  await page.getByRole('button', { name: 'بازگشت' }).click()
  await expect(zone(page)).toHaveValue('40')
  await second.getByRole('link', { name: 'چشمه', exact: true }).click()
  await expect(second.getByRole('status')).toHaveText('این گزارش در پنجره دیگری باز است')
  await expect(zone(second)).toBeHidden()

  await page.bringToFront()
  await leave(page)
  // The second window is not reloaded. It shows the form by itself once the first has let go, and
  // the form is empty because `leave` dropped the entries.
  await expect(zone(second)).toHaveValue('')
})

test('a sign-out in a second window leaves the open survey whole', async ({ page, user }) => {
  await user.signIn('admin')
  await openSurvey(page, 'چاه')
  await page.getByRole('button', { name: 'جستجو', exact: true }).click()
  await chooseSource(page)
  await locate(page, 'چاه')
  const second = await user.openAgain('/home')
  // The `user` of the test acts in the first window, so the second needs one of its own.
  await createUser(second).signOut()
  await second.getByRole('button', { name: 'خروج و حذف' }).click()
  await expect(second).toHaveURL('/')

  await page.bringToFront()
  // Written after the other window has signed out and agreed to delete. The page still has the
  // whole survey and must put all of it back on the device, not just this remark.
  await page.getByRole('textbox', { name: 'توضیحات' }).fill('درب چاه قفل است')
  await page.keyboard.press('Tab')
  await expect(chosen(page)).toBeVisible()
  await page.waitForTimeout(500) // until the device has it
  // The first window has to be gone before the second opens the form, or the second would only be
  // told that the survey is open elsewhere.
  await page.close()
  await createUser(second).signIn('admin')
  await second.goto('/census/Well')
  // The remark was written after the sign-out, but the source, the zone and the photo came before
  // it, so together they show that nothing was lost.
  await expect(second.getByRole('textbox', { name: 'توضیحات' })).toHaveValue('درب چاه قفل است')
  await expect(chosen(second)).toBeVisible()
  await expect(second.getByLabel('زون UTM چاه')).toHaveValue('40')
  await expect(second.getByAltText('عکس گرفته شده')).toBeVisible()
})

test('a qanat that is called barren by mistake has its answers and its photo back', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await openSurvey(page, 'قنات')
  await locate(page, 'مظهر قنات')
  await openTab(page, 'مشخصات فنی')
  await choose(page, { 'وضعیت قنات': 'دایر', 'وضعیت به لحاظ تداوم آبدهی': 'فصلی' })
  await choose(page, {
    'قنات آبدهی دارد؟': 'بلی',
    'آبدهی قابل اندازهگیری است؟': 'بلی',
    'وسیله اندازهگیری آبدهی': 'سرریز',
  })
  await enter(page, { 'میزان آبدهی (L/s)': '8' })
  await takePhoto(page, 'از خروجی آب عکس بگیرید')
  const flow = page.getByLabel('میزان آبدهی (L/s)')

  // Hides the measurements but must not delete them, because the user may have touched the wrong
  // answer.
  await choose(page, { 'وضعیت قنات': 'بایر' })
  await expect(flow).toBeHidden()
  await expect(page.getByText('وضعیت قنات باید دایر باشد').first()).toBeVisible()
  await page.getByRole('button', { name: 'بررسی گزارش قبل از ارسال' }).click()
  const review = page.getByRole('dialog', { name: 'بررسی اطلاعات ثبت شده' })
  await expect(review).toContainText('مشخصات و اطلاعات فنی')
  // What is hidden in the form must stay out of the summary too, even though its values are still
  // kept.
  await expect(review).not.toContainText('اندازهگیری')
  await review.getByRole('button', { name: 'بازگشت' }).click()

  await choose(page, { 'وضعیت قنات': 'دایر' })
  await expect(flow).toHaveValue('8')
  // One photo is from `locate` and one shows the outflow; the second belongs to the hidden part
  // and has to return with it.
  await expect(page.getByAltText('عکس گرفته شده')).toHaveCount(2)
  await expect(page.getByRole('radio', { name: 'فصلی' })).toBeChecked()
})

test('a census record passes all who review it', async ({ colleague, office }) => {
  office.receiveCensusRecord({ owner: 'سکینه رضایی', well_type: '3', depth: '-1010', replace: '0' })
  // Each colleague works in a page of their own, so the record is looked up anew for each by its
  // owner's name.
  async function open(desk: Page) {
    await listReports(desk, 'چاهها', 'چاهها')
    await desk.getByRole('article').filter({ hasText: 'سکینه رضایی' }).click()
  }
  const controller = await colleague('controller')
  await open(controller)
  // The record holds codes and the desk shows words: well type 3, depth -1010 and replace 0 must
  // appear as the three answers here, and the depth not as a number.
  for (const [label, answer] of [
    ['نوع چاه', 'دستگاهی'],
    ['عمق چاه (متر)', 'نامشخص'],
    ['چاه به جای قنات حفر شده؟', 'خیر'],
  ] as const)
    await expect(controller.getByRole('row', { name: `${label} ${answer}`, exact: true })).toBeVisible()
  await controller.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(controller.getByRole('status')).toHaveText('تایید توسط کنترل کننده')

  const deputy = await colleague('deputy')
  await open(deputy)
  // One person gives these five approvals in turn. The button keeps its name throughout, so the
  // status is awaited after each click to be sure that one step is done before the next begins.
  for (const level of [
    'تایید دفتری توسط ناظر',
    'تایید توسط کارشناس مطالعات',
    'تایید توسط کارشناس حفاظت',
    'تایید توسط رییس گروه',
    'تایید توسط کارشناس ستاد',
  ]) {
    await deputy.getByRole('button', { name: 'تایید گزارش' }).click()
    await expect(deputy.getByRole('status')).toHaveText(level)
  }
  // After the last level nothing is left to approve, so the button has to go.
  await expect(deputy.getByRole('button', { name: 'تایید گزارش' })).toBeHidden()
})
