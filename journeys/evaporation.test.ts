/*
 * Sends the report of a rainy day with a damaged fence and reads what the office received. The
 * shared helper first fills in a dry day, and the test then replaces the rain before it adds the
 * damage. A first attempt without an attachment has to be stopped in the review dialog.
 */
import { fillInReport } from './evaporationReport.testing'
import { expect, test } from './fixtures.testing'
import { attachMinutes, chooseTime, reportDamage, sendReport } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

test('the readings of a rainy day go out with a broken fence, once its picture is attached', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  const code = await fillInReport(page)

  // Replaces the "no rain" of the helper. The Persian digits must reach the office as '12.5'.
  await page.getByLabel('ارتفاع باران (میلیمتر)').fill('۱۲٫۵')
  await page.keyboard.press('Enter')
  await chooseTime(page, 'زمان شروع بارندگی')
  await chooseTime(page, 'زمان خاتمه بارندگی')

  await reportDamage(page, 'فنس شکسته است')

  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  const review = page.getByRole('dialog', { name: 'بررسی گزارش قبل از ارسال' })
  await expect(review).toContainText('شما باید حداقل 1 فایل پیوست نمایید')
  await review.getByRole('button', { name: 'انصراف' }).click()

  await attachMinutes(page)
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  const [report] = office.data.reports
  const { Measurement, Theft, ...others } = report?.fields ?? {}
  // Fields that nobody filled in, such as temp_soil_5, are sent as empty text and not left out.
  expect(JSON.parse(Measurement ?? '')).toMatchObject({
    evaporation_status: 'یخبندان',
    rain_level: '12.5',
    start_time: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
    temp_soil_5: '',
  })
  expect(JSON.parse(Theft ?? '')).toMatchObject({ report: '2', call_at: '', desc: 'فنس شکسته است' })
  expect(others).not.toHaveProperty('Visit')
  // The code photographed on the board must be the one sent with the report.
  expect(others.rnd).toBe(code)
})
