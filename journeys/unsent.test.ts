/*
 * Follows evaporation reports whose sending goes wrong: the answer is lost or slow, the server
 * fails, a right is missing or the connection is gone. The stories send through the page, then
 * compare what it shows with office.data.reports, the list of what has arrived. The trouble is set
 * up before sendReport, because it has to meet that very request.
 */
import { fillInReport } from './evaporationReport.testing'
import { expect, test } from './fixtures.testing'
import { leaveTheLine } from './install.testing'
import { sendReport } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

/**
 * Tells the user that the report is stored on the device for now. Stories wait for it before they
 * leave or close the page.
 */
const kept = 'گزارش به صورت موقت روی دستگاه ذخیره شد'

test('a report whose answer is lost is sent again, and the office has it once', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  // Only the first answer is lost, so the second sending below gets a normal one.
  office.spoilAnswers({ path: '/evaporations/store', answer: 'silence', times: 1 })
  await fillInReport(page)
  await sendReport(page)
  await expect(page.getByText(kept)).toBeVisible()
  // The office already has the report that the page calls unsent. The same count at the end shows
  // that the repeat added no second one.
  expect(office.data.reports).toHaveLength(1)

  await page.getByRole('link', { name: 'خانه' }).first().click()
  await page.getByRole('link', { name: 'گزارش ارسال نشده' }).click()
  await page.getByRole('button', { name: 'مشاهده جزئیات' }).click()
  await page.getByRole('button', { name: 'ارسال گزارش' }).click()

  await expect(page.getByText('گزارش با موفقیت ارسال شد')).toBeVisible()
  await expect(page.getByText('گزارشی برای نمایش وجود ندارد')).toBeVisible()
  expect(office.data.reports).toHaveLength(1)
})

test('a long wait for the answer ends with a question, and the answer ends that', async ({
  page,
  user,
  office,
}) => {
  // Must come before the app starts its timers, or fastForward couldn't move them.
  await page.clock.install()
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await fillInReport(page)
  const question = page.getByRole('dialog', { name: 'خروج از گزارش' })
  const stay = page.getByRole('dialog').getByRole('button', { name: 'انصراف' })
  await page.getByRole('link', { name: 'بازگشت' }).click()
  await stay.click()

  office.spoilAnswers({ path: '/evaporations/store', answer: 'slow', seconds: 5, times: 1 })
  await sendReport(page)
  // Makes sure that the request has arrived before the page's clock jumps 20 seconds, while its
  // answer is still held back.
  await expect.poll(() => office.data.reports.length).toBe(1)
  await page.clock.fastForward(20_000)
  await expect(question).toContainText('پس از خروج هم ارسال آن ادامه می‌یابد')
  await expect(page.getByRole('dialog')).toHaveCount(1)
  await expect(page.getByText('با موفقیت روی سرور بارگزاری شد')).toBeVisible()
  await expect(page).toHaveURL('/surface')
  // Nobody clicks in the dialog: the answer alone closes it.
  await expect(question).toBeHidden()
})

test('a report goes by itself when the app was closed while its user sent it again', async ({
  page,
  context,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  office.spoilAnswers({ path: '/evaporations/store', answer: 500, times: 1 })
  await fillInReport(page)
  await sendReport(page)
  await expect(page.getByText(kept)).toBeVisible()

  await page.getByRole('link', { name: 'خانه' }).first().click()
  await page.getByRole('link', { name: 'گزارش ارسال نشده' }).click()
  await page.getByRole('button', { name: 'مشاهده جزئیات' }).click()
  // Resolves when the request is caught. The route is never continued or fulfilled, so the request
  // hangs until the page closes, and the office gets nothing.
  const underWay = new Promise<unknown>(resolve => page.route('**/evaporations/store', resolve))
  await page.getByRole('button', { name: 'ارسال گزارش' }).click()
  await underWay
  await page.close()
  expect(office.data.reports).toEqual([])

  const reopened = await context.newPage()
  await reopened.goto('/home')
  await expect.poll(() => office.data.reports.length).toBe(1)
})

test('a report that lacked a right leaves by itself once the right is back', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  await fillInReport(page)
  const { record } = office.accountOf('operator')
  // The list is replaced, not emptied, so this one can be put back whole.
  const rights = record.access
  record.access = []
  await sendReport(page)
  await expect(page.getByText('اجازه دسترسی لازم را ندارید')).toBeVisible()
  await expect(page.getByText(kept)).toBeVisible()

  record.access = rights
  await page.goto('/home')
  await expect.poll(() => office.data.reports.length).toBe(1)
})

test.describe('without a connection', () => {
  // The configuration blocks service workers, but here the reopened page has to load without a
  // connection.
  test.use({ serviceWorkers: 'allow' })

  test('a report outlives the closed app, and goes when the connection returns', async ({
    page,
    context,
    user,
    office,
  }) => {
    await leaveTheLine(page, { user, office })
    await page.getByRole('link', { name: 'آبهای سطحی' }).click()
    await fillInReport(page)
    await sendReport(page)
    await expect(page.getByText(kept)).toBeVisible()
    await page.close()

    const reopened = await context.newPage()
    await reopened.goto('/home')
    const unsent = reopened.getByRole('link', { name: 'گزارش ارسال نشده' })
    // Being offline belongs to the context, so it outlasts the closed page, and the link counts
    // one waiting report.
    await expect(unsent).toContainText('1')
    expect(office.data.reports).toEqual([])

    await context.setOffline(false)
    await expect.poll(() => office.data.reports.length).toBe(1)
    await expect(unsent).not.toContainText('1')
  })
})
