/*
 * Follows the back key of a phone through menus, forms, lists and maps. Where something lies on
 * top, a step back closes that and stays on the page, and where typed values would be lost, it
 * asks first. The tests therefore step back twice in many places: they decline the question, check
 * that the values are still there, then accept and check the address. A position is granted
 * beforehand, because the reports filled in here use it.
 */
import type { Page } from '@playwright/test'
import { fillInOpenReport, openReport } from './evaporationReport.testing'
import { expect, test } from './fixtures.testing'
import { enter, listReports, sendReport } from './report.testing'
import { weighFirstCore } from './snow.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

/** The phone's key. It may leave everything as it is, so nobody waits for another page. */
async function stepBack(page: Page) {
  await page.evaluate(() => history.back())
  await page.waitForTimeout(300)
}
const question = (page: Page) => page.getByRole('dialog', { name: 'عدم ثبت تغییرات' })

test('a step back closes the menu of the home screen, also where the app was opened there', async ({
  page,
  user,
}) => {
  await user.signIn('operator')
  // This second page starts directly at the home screen, without the steps of a sign-in before it,
  // so closing the menu must not depend on earlier pages in the history.
  const again = await user.openAgain('/home')
  for (const tab of [page, again]) {
    await tab.getByRole('button', { name: 'فهرست' }).click()
    const menu = tab.getByRole('dialog', { name: 'فهرست' })
    await expect(menu).toBeVisible()
    await stepBack(tab)
    await expect(menu).toBeHidden()
    await expect(tab).toHaveURL('/home')
  }

  await again.getByRole('button', { name: 'فهرست' }).click()
  await again.getByRole('link', { name: 'تنظیمات' }).click()
  await expect(again).toHaveURL('/setting')
  await stepBack(again)
  await expect(again).toHaveURL('/home')
})

test('a step back asks before it loses what was typed about an account', async ({ page, user }) => {
  await user.signIn('operator')
  await page.goto('/profile')
  const edit = page.getByRole('link', { name: /ویرایش/ }).first()
  const father = page.getByLabel('نام پدر')
  await edit.click()
  await father.waitFor()
  await stepBack(page)
  await expect(page).toHaveURL('/profile') // nothing was typed

  await edit.click()
  await father.fill('حسین')
  await stepBack(page)
  await question(page).getByRole('button', { name: 'انصراف' }).click()
  await expect(father).toHaveValue('حسین')
  await stepBack(page)
  await question(page).getByRole('button', { name: 'بلی، خروج' }).click()
  await expect(page).toHaveURL('/profile')

  await edit.click()
  await father.fill('حسین')
  await page.getByRole('button', { name: 'بروزرسانی اطلاعات' }).click()
  await expect(page).toHaveURL('/home')
  // A saved form may neither ask nor open again, so the step leads to the profile from which it
  // was opened.
  await stepBack(page)
  await expect(page).toHaveURL('/profile') // the form has done its work
})

test('a half written reason outlives a step back, and the next one asks', async ({ page, user, office }) => {
  office.receiveReport('2145811111')
  await user.signIn('controller')
  await listReports(page, 'تبخیرسنجی')
  await page.getByRole('article').first().click()
  const back = page.getByRole('button', { name: 'برگشت جهت اصلاح' })
  await back.click()
  const reason = page.getByLabel('دلیل یا دلایل برگشت')
  await reason.fill('دمای کمینه')
  await stepBack(page)
  await expect(reason).toBeHidden()
  // The first step back closed the panel without a question because the text is kept. Opening it
  // again has to show the same reason.
  await back.click()
  await expect(reason).toHaveValue('دمای کمینه')

  await stepBack(page)
  // With the panel closed, the unsent reason still guards the page, against a link as well as
  // against the next step back.
  await page.getByRole('link', { name: 'خانه' }).click()
  await question(page).getByRole('button', { name: 'انصراف' }).click()
  await stepBack(page)
  await question(page).getByRole('button', { name: 'بلی، خروج' }).click()
  await expect(page).toHaveURL('/reports')
})

test('a step back closes a panel of the map before it leaves the map', async ({ page, user }) => {
  await user.signIn('admin')
  await page.getByRole('link', { name: 'آماربرداری' }).click()
  await page.getByRole('link', { name: /نقشه/ }).click()
  const panel = page.getByRole('region', { name: 'لایه ها' })
  await page.getByRole('button', { name: 'لایه ها' }).click()
  await expect(panel).toBeVisible()
  await stepBack(page)
  await expect(panel).toBeHidden()
  await stepBack(page)
  await expect(page.getByRole('link', { name: /نقشه/ })).toBeVisible()
})

test('a step back asks before it drops an entry of a list, and the next one has its own values', async ({
  page,
  user,
}) => {
  await user.signIn('operator')
  await page.goto('/surface/snow')
  await weighFirstCore(page)
  // Sample 1 comes from the helper above, so these weights become samples 2, 3 and 4. That is why
  // sample 3 is expected to weigh 703 below.
  for (const weight of ['702', '703', '704']) {
    await enter(page, {
      'طول نمونه برف داخل لوله (سانتیمتر)': '150',
      'وزن لوله پر (شامل لوله و برف - گرم)': weight,
    })
    await page.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
  }
  await stepBack(page) // nothing was typed for the next one
  await expect(page.getByRole('dialog')).toBeHidden()

  const weight = page.getByLabel('وزن لوله پر (شامل لوله و برف - گرم)')
  // The second round opens the same sample after its changes were dropped, and must again find the
  // values of that sample and a working question.
  for (let opening = 0; opening < 2; opening++) {
    await page.getByRole('button', { name: 'ویرایش نمونه برف 3' }).click()
    await page.getByLabel('قطر یخ زیر برف (سانتیمتر)').fill('5')
    await stepBack(page)
    await question(page).getByRole('button', { name: 'انصراف' }).click()
    await expect(weight).toHaveValue('703')
    await stepBack(page)
    await question(page).getByRole('button', { name: 'بلی، خروج' }).click()
    await expect(page).toHaveURL('/surface/snow')
  }

  await page.getByRole('button', { name: 'حذف نمونه برف 1' }).click()
  // With sample 1 gone the others move up: the former sample 4 is now number 3, so its weight is
  // 704.
  await page.getByRole('button', { name: 'ویرایش نمونه برف 3' }).click()
  await expect(weight).toHaveValue('704')
  await expect(page.getByRole('button', { name: 'بازگرداندن' })).toBeHidden()
})

test('after reports that were left or sent a step back leads home', async ({ page, user }) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'آبهای سطحی' }).click()
  // Two ways out of a report, by the question and by sending it. Both have to end on the same
  // page.
  for (const leave of [
    async () => {
      await stepBack(page)
      await question(page).getByRole('button', { name: 'بلی، خروج' }).click()
    },
    async () => {
      await fillInOpenReport(page)
      await sendReport(page)
    },
  ]) {
    await openReport(page)
    await page.getByRole('heading', { name: 'گزارش ایستگاه تبخیرسنجی' }).waitFor()
    await leave()
    await expect(page).toHaveURL('/surface')
  }

  // After two reports a single step leads home, so neither may have left an entry of its own in
  // the history.
  await stepBack(page)
  await expect(page).toHaveURL('/home')
})
