/*
 * Drives an open evaporation report in a browser: what a step back closes, whose work a stored
 * report stays, and what still works when the connection or one download fails. Before each test
 * an operator signs in and goes to the surface-water screen. The tests then fill in and send the
 * form through shared helpers, and several compare the outcome with `office.data`, the records on
 * the server's side.
 */
import { findAccount } from '../server/accounts/accounts'
import { fillInOpenReport, fillInReport, openReport } from './evaporationReport.testing'
import { createUser, expect, test } from './fixtures.testing'
import { chooseTime, enter, photographBoard, pickSource, reportDamage, sendReport } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

test.beforeEach(async ({ page, user }) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
})

test('a step back closes what lies over a report, and only then asks whether to leave it', async ({
  page,
}) => {
  await openReport(page)
  const coldest = page.getByLabel('دمای کمینه (درجه سانتیگراد)')
  await coldest.fill('4.5')

  await page.getByRole('button', { name: 'گزینه‌ها' }).first().click()
  await expect(page.getByRole('listbox')).toBeVisible()
  // This step back may use up the listbox only. If it also left the form, the sample button below
  // could not be found.
  await page.goBack()
  await expect(page.getByRole('listbox')).toBeHidden()

  await page.getByRole('button', { name: 'افزودن نمونه کیفی' }).click()
  await page.getByRole('button', { name: 'اسکن بارکد' }).click()
  // The scanner lies over the sample dialog. Stepping back before it is up would close the dialog
  // instead, so its close button is awaited first.
  await page.getByRole('button', { name: 'بستن اسکنر' }).waitFor()
  await page.goBack()
  await expect(page.getByLabel('بارکد نمونه کیفی')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('dialog')).toBeHidden()

  await page.goBack()
  await page.goBack()
  const question = page.getByRole('dialog', { name: 'عدم ثبت تغییرات' })
  await question.getByRole('button', { name: 'انصراف' }).click()
  // Declining to leave has to bring back the same form, with the unsaved 4.5 still in it.
  await expect(coldest).toHaveValue('4.5')
})

test('a report stays the work of its author when somebody else signs in beside it', async ({
  page,
  context,
  user,
  office,
}) => {
  await fillInReport(page)
  const second = await context.newPage()
  // Both pages belong to one browser context and so share its session and storage. The new helper
  // acts on the second page, while `user` keeps acting on the first.
  const other = createUser(second)
  await second.goto('/home')
  await other.signOut()
  await second.getByRole('button', { name: 'خروج و حذف' }).click() // the open report isn't sent yet
  await expect(second).toHaveURL('/')
  await other.signIn('admin')
  await sendReport(page)
  await expect(page.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()
  // The admin is signed in at this moment, so the operator's report has to wait on the device.
  expect(office.data.reports).toEqual([])

  await other.signOut()
  await expect(second).toHaveURL('/')
  await second.close()
  await user.signIn('operator')
  // Nobody presses send again: the operator's sign-in alone sets the waiting report going, hence
  // the poll.
  await expect.poll(() => office.data.reports.length).toBe(1)
  const author = findAccount(office.data.accounts, 'operator')?.record
  expect(office.data.reports[0]?.user_id).toBe(author?.id)
})

test('whatever a report opens is there once it stands, also without a connection', async ({ page, user }) => {
  await openReport(page)
  await pickSource(page)
  // Going offline earlier would cut off downloads that are still under way.
  await page.waitForLoadState('networkidle')
  await user.goOffline()

  await page.getByRole('button', { name: 'گزینه‌ها' }).first().click()
  await page.getByRole('listbox').getByRole('option').first().click()
  await photographBoard(page)
  await reportDamage(page, 'فنس شکسته است')
})

test('a calendar that could not be fetched leaves its field as it was, and opens at the next tap', async ({
  page,
}) => {
  const calendar = '**/TimePicker*'
  // Only requests for the calendar fail, so the rest of the form loads normally. Once the route is
  // lifted, the next tap has to fetch it again.
  await page.route(calendar, route => route.abort())
  await openReport(page)
  await pickSource(page)
  await enter(page, { 'ارتفاع باران (میلیمتر)': '5' })
  const start = page.getByLabel('زمان شروع بارندگی')
  await start.click()
  await expect(page.getByText('این بخش بارگیری نشد')).toBeVisible()
  await expect(start).toHaveAttribute('aria-expanded', 'false')

  await page.unroute(calendar)
  await chooseTime(page, 'زمان شروع بارندگی')
})

test('where the next screen cannot open after a report was sent, the next report begins in its place', async ({
  page,
  office,
}) => {
  await page.goto('/surface/evaporation')
  const first = await fillInOpenReport(page)
  // Set after the form is filled in, so that scripts fail only from here on and the form itself is
  // already loaded.
  await page.route('**/*.js', route => route.abort())
  await sendReport(page)
  await expect(page.getByText('با موفقیت روی سرور بارگزاری شد')).toBeVisible()
  const coldest = page.getByLabel('دمای کمینه (درجه سانتیگراد)')
  // An empty field tells the new report from the one just sent.
  await expect(coldest).toHaveValue('')

  await page.unroute('**/*.js')
  const second = await fillInOpenReport(page)
  await sendReport(page)
  // The helper returns the number that arrives as `rnd`, so this proves both reports came, once
  // each and in order.
  await expect.poll(() => office.data.reports.map(({ fields }) => fields.rnd)).toEqual([first, second])
})
