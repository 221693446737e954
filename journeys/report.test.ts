/*
 * Sends evaporation reports as an operator would: two in a row, one that the server refuses at
 * first, and one whose session ends while it is being filled in. `office` plays both sides,
 * spoiling answers or sessions on request and showing which reports arrived.
 */
import { fillInOpenReport, fillInReport, openReport } from './evaporationReport.testing'
import { expect, test } from './fixtures.testing'
import { sendReport } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

test.beforeEach(async ({ page, user }) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
})

const sent = 'با موفقیت روی سرور بارگزاری شد'

test('an operator sends two reports, one after the other', async ({ page, office }) => {
  for (const count of [1, 2]) {
    await fillInReport(page)
    await sendReport(page)
    // The next round starts from this screen, so the return to it has to be complete.
    await expect(page).toHaveURL('/surface')
    expect(office.data.reports).toHaveLength(count)
  }

  const [first, second] = office.data.reports.map(({ fields }) => fields)
  expect(JSON.parse(first?.Measurement ?? '')).toMatchObject({ temp_min: '4.5', rain_level: 'بدون بارندگی' })
  expect(second?.db_key).not.toBe(first?.db_key)
})

test('a refused report is corrected and sent', async ({ page, office }) => {
  // Only the first attempt is refused. The corrected one passes, and the office ends up with a
  // single report, at -4.5.
  office.spoilAnswers({ path: '/evaporations/store', answer: 422, times: 1 })
  await fillInReport(page)
  await sendReport(page)
  await expect(page.getByText('سرور این اطلاعات را نپذیرفت')).toBeVisible()

  await page.getByRole('button', { name: 'انصراف' }).click()
  await page.getByLabel('دمای کمینه (درجه سانتیگراد)').fill('-4.5')
  await sendReport(page)

  await expect(page.getByText(sent)).toBeVisible()
  expect(office.data.reports.map(({ fields }) => JSON.parse(fields.Measurement ?? '').temp_min)).toEqual([
    '-4.5',
  ])
})

test('a report whose session ends on the way is finished, and waits for the next sign-in', async ({
  page,
  user,
  office,
}) => {
  await openReport(page)
  await expect(page.getByRole('heading', { name: 'گزارش ایستگاه تبخیرسنجی' })).toBeVisible()
  // Waits until the device holds more rows than the office has sources, so that the session
  // doesn't end in the middle of the first download.
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
  office.endSessions()
  // Starts listening before the form is filled in, as the message may come and go meanwhile.
  const isTold = page.getByText('شما از سیستم خارج شدهاید').waitFor()
  await fillInOpenReport(page) // the next request behind the form meets it
  await isTold
  await sendReport(page)
  await expect(page).toHaveURL('/login')
  await expect(page.getByText('گزارش به صورت موقت روی دستگاه ذخیره شد')).toBeVisible()
  expect(office.data.reports).toEqual([])

  await user.signIn('operator')
  await expect.poll(() => office.data.reports.length).toBe(1)
})
