/*
 * Follows records through their approval. In the first story an operator and a controller work on
 * two pages, and each has to see the status that the other one set. In the second a deputy may
 * take several steps in a row, and the level of the record at the office shows that one press
 * never counts as two.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { listReports } from './report.testing'

const barcode = '2145811111'
const reason = 'دمای کمینه با برگه متصدی یکی نیست'

/** The report of this story, wherever it stands in a list: it comes with the next answer of the server. */
const card = (page: Page) => page.getByRole('article').filter({ hasText: barcode })

test('a report is returned from the office, confirmed by its author, and approved', async ({
  page,
  user,
  colleague,
  office,
}) => {
  // The report is put straight into the office, so the story begins after it was sent.
  office.receiveReport(barcode)
  // Both sign-ins run side by side. Only the controller's page is kept from the results, as the
  // operator works on `page`.
  const [desk] = await Promise.all([colleague('controller'), user.signIn('operator')])

  await listReports(desk, 'تبخیرسنجی')
  await card(desk).click()
  await desk.getByRole('button', { name: 'برگشت جهت اصلاح' }).click()
  await desk.getByLabel('دلیل یا دلایل برگشت').fill(reason)
  await desk.getByRole('button', { name: 'ثبت و ارسال' }).click()
  await expect(desk.getByRole('status')).toHaveText('برگشت توسط ناظر')

  await listReports(page, 'تبخیرسنجی')
  await page.getByRole('tab', { name: 'برگشت شده' }).click()
  await card(page).click()
  await expect(page.getByText(reason)).toBeVisible()
  await page.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(page.getByRole('status')).toHaveText('تایید توسط کاربر')

  await desk.getByRole('link', { name: 'بازگشت' }).click()
  // The controller's list has to show the step that the author has just taken on the other page.
  await expect(card(desk)).toContainText('تایید توسط کاربر')
  await card(desk).click()
  await desk.getByRole('button', { name: 'برگشت جهت اصلاح' }).click()
  await desk.getByLabel('دلیل یا دلایل برگشت').fill(reason)
  // A return that is called off, even with its reason written, must not stand in the way of the
  // approval.
  await desk.getByRole('button', { name: 'انصراف' }).click()
  await desk.getByRole('button', { name: 'تایید گزارش' }).click()
  await expect(desk.getByRole('status')).toHaveText('تایید توسط ناظر')
  await desk.getByRole('link', { name: 'بازگشت' }).click()
  await expect(card(desk)).toBeVisible()

  await page.getByRole('link', { name: 'بازگشت' }).click()
  await page.getByRole('tab', { name: 'درحال بررسی' }).click()
  await expect(card(page)).toContainText('تایید توسط ناظر')
})

test.describe('who may take every step of a census record', () => {
  test.use({ hasFastFingers: true })

  test('takes one with each press, whatever becomes of the answer', async ({ page, user, office }) => {
    office.receiveCensusRecord({ name: 'چاه سروستان', db_key: 'Well_Sarvestani' })
    // Takes the last well in the list, the one just received. It is the office's own record, so
    // `lvl` can be set here and read again after each step.
    const [well] = office.censusRecords('wells').slice(-1)
    if (!well) throw new Error('The office has no new well.')
    well.lvl = 20
    await user.signIn('deputy')
    await listReports(page, 'آماربرداری', 'چاهها')
    await page.getByRole('article').filter({ hasText: 'چاه سروستان' }).click()
    const approve = page.getByRole('button', { name: 'تایید گزارش' })
    const level = page.getByRole('status')
    await expect(approve).toBeEnabled()

    // As soon as the next step is offered, and long after a double tap.
    const box = await approve.boundingBox()
    // Taps a fixed spot, 40 right of and 20 below the button's corner. Unlike `click`, this
    // doesn't wait for the button to be enabled, so the second tap lands whatever its state.
    const tap = () => page.touchscreen.tap((box?.x ?? 0) + 40, (box?.y ?? 0) + 20)
    await tap()
    await page.waitForTimeout(450)
    await tap()
    await expect(level).toHaveText('تایید دفتری توسط ناظر')
    await expect(approve).toBeEnabled()
    // Two taps, one step: from 20 to 30. A level of 40 would mean that the second tap had counted
    // as well.
    expect(well.lvl).toBe(30)

    office.spoilAnswers({ path: `/wells/${well.id}`, answer: 'silence', times: 2 })
    await approve.click()
    await page.getByRole('button', { name: 'تلاش دوباره' }).click()
    await expect(level).toHaveText('تایید توسط کارشناس مطالعات')
    // The press and its repetition add up to one step, from 30 to 40, though answers were
    // withheld.
    expect(well.lvl).toBe(40)
  })
})
