import { expect, test } from './fixtures.testing'
import { chooseTime, enter, photographBoard, readNewest, sendReport, startReport } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

test.describe.configure({ timeout: 90_000 }) // most end with a reader in the office

test.beforeEach(async ({ page, user }) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
})

test('snow in a rain gauge is reported with the water that it holds', async ({ page, office, colleague }) => {
  await startReport(page, 'بارانسنجی')
  await enter(page, { 'ارتفاع باران -': 'بارش به صورت برف' })
  await enter(page, {
    'ارتفاع آب معادل برف (میلی متر)': '۱۲٫۵',
    'ارتفاع برف تازه (سانتی متر)': '14',
    'ارتفاع برف روی زمین (سانتی متر)': '31',
  })
  await chooseTime(page, 'زمان شروع بارندگی')
  await chooseTime(page, 'زمان خاتمه بارندگی')
  await photographBoard(page)
  await sendReport(page)
  await expect(page).toHaveURL('/surface')

  expect(office.data.reports[0]?.fields).not.toHaveProperty('Visit')
  await readNewest(await colleague('controller'), ['باران سنجی'], ['بارش به صورت برف', '12.5', '14', '31'])
})
