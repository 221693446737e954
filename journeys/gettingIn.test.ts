import type { Page } from '@playwright/test'
import { commonPassword, findAccount } from '../server/accounts/accounts'
import { expect, test } from './fixtures.testing'

const typeInto = (page: Page, fields: Record<string, string>) =>
  Object.entries(fields).reduce(
    (before, [label, text]) => before.then(() => page.getByLabel(label, { exact: true }).fill(text)),
    Promise.resolve(),
  )

/** By the time its screen stands, the code is sent. */
async function typeCode(page: Page, code: () => string) {
  const input = page.getByLabel('کد یکتای فعال سازی')
  await expect(input).toBeVisible()
  await input.pressSequentially(code())
}

test('a newcomer registers, types the code and meets the home screen, without rights yet', async ({
  page,
  office,
}) => {
  await page.goto('/login')
  await page.getByRole('link', { name: 'ثبت نام کنید' }).click()
  await typeInto(page, {
    نام: 'پروین',
    'نام خانوادگی': 'کریمی',
    'کد ملی': '0903574188',
    'شماره تلفن همراه': '۰۹۱۵۱۲۳۴۵۶۷',
    'نام کاربری یا کد پرسنلی': 'parvin',
    گذرواژه: 'Rood@1404',
    'تکرار گذر واژه': 'Rood@1404',
  })
  await page.getByText('زن', { exact: true }).click()
  await page.getByLabel('نام استان').selectOption('خراسان رضوی')
  await page.getByLabel('نام شرکت یا سازمان مرتبط').selectOption('شرکت آب منطقه‌ای خراسان رضوی')
  await page.getByRole('combobox', { name: 'نقش کاربر در سامانه' }).click()
  await page.getByPlaceholder('جستجو ...').fill('کارشناس شرکت مشاور')
  await page.getByRole('treeitem', { name: 'کارشناس شرکت مشاور' }).click()

  const register = page.getByRole('button', { name: 'ثبت نام و عضویت' })
  await register.click()
  await expect(page.locator('.toast')).toContainText('کد ملی صحیح نیست')
  await expect(page).toHaveURL('/register')

  await page.getByRole('link', { name: 'سیاست حفظ حریم خصوصی' }).click()
  await page.getByRole('link', { name: 'بازگشت' }).click()
  await typeInto(page, { 'کد ملی': '0903574187' })
  await register.click()
  await expect(page).toHaveURL('/active-code')

  await typeCode(page, office.lastCode)
  await expect(page).toHaveURL('/home')
  await expect(page.getByText('نقش شما در سامانه تایید نشده است')).toBeVisible()
})

test('a careful user types a code after the password', async ({ page, user, office }) => {
  await user.signIn('careful')
  await expect(page).toHaveURL('/active-code')
  await page.reload()

  await typeCode(page, () => (office.lastCode() === '000000' ? '111111' : '000000'))
  await expect(page.getByText('کد وارد شده صحیح نیست یا زمان آن گذشته است')).toBeVisible()
  await page.getByLabel('کد یکتای فعال سازی').fill(office.lastCode())

  await expect(page).toHaveURL('/home')
})

test('a code that ran out while the phone slept is sent anew', async ({ page, office }) => {
  await page.clock.install()
  await page.goto('/demand-password')
  await typeInto(page, { 'شماره تلفن یا پست الکترونیکی': '09151000001' })
  await page.getByRole('button', { name: 'ارسال درخواست' }).click()
  await expect(page.getByRole('timer')).toContainText('ثانیه')
  const first = office.lastCode()
  await page.clock.fastForward('10:00')

  const input = page.getByLabel('کد یکتای فعال سازی')
  await expect(input).toBeHidden()
  await page.getByRole('button', { name: 'ارسال مجدد کد یکتا' }).click()
  await expect(input).toBeFocused()
  expect(office.lastCode()).not.toBe(first)
})

test('the code screen without a pending code leads to the sign-in', async ({ page }) => {
  await page.goto('/active-code')
  await expect(page).toHaveURL('/login')
})

test('a forgotten password is recovered, and changed once more from within', async ({ page, office }) => {
  await page.goto('/login')
  await page.getByRole('link', { name: 'بازیابی کنید' }).click()
  await typeInto(page, { 'شماره تلفن یا پست الکترونیکی': '09151000001' })
  await page.getByRole('button', { name: 'ارسال درخواست' }).click()
  await typeCode(page, office.lastCode)
  await typeInto(page, { 'گذر واژه جدید': 'Baran@1404', 'تکرار گذرواژه جدید': 'Baran@1404' })
  await page.getByRole('button', { name: 'ذخیره سازی گذرواژه' }).click()
  await expect(page).toHaveURL('/login')

  await typeInto(page, { 'کد پرسنلی،شماره تلفن یا ایمیل': 'operator', 'گذر واژه': 'Baran@1404' })
  await page.getByRole('button', { name: 'ورود به حساب کابری' }).click()
  await expect(page).toHaveURL('/home')

  await page.goto('/change-password')
  await typeInto(page, {
    'رمز عبور فعلی': 'Baran@1404',
    'رمز عبور جدید': 'barf o baran',
    'تکرار رمز عبور جدید': 'barf o baran',
  })
  await page.getByRole('button', { name: 'تغییر رمز عبور' }).click()
  await expect(page.getByRole('status')).toHaveText('رمز عبور تغییر کرد')
  await expect(page.getByLabel('رمز عبور فعلی', { exact: true })).toHaveValue('')
  expect(findAccount(office.data.accounts, 'operator')?.password).toBe('barf o baran')
})

test('a new password without its code, as after a reload, leads back to the demand', async ({
  page,
  office,
}) => {
  await page.goto('/demand-password')
  await typeInto(page, { 'شماره تلفن یا پست الکترونیکی': '09151000001' })
  await page.getByRole('button', { name: 'ارسال درخواست' }).click()
  await expect(page).toHaveURL('/active-code')
  const code = office.lastCode()
  await typeCode(page, () => code)
  await expect(page).toHaveURL('/password-reset')
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain(code)
  await page.reload()

  await expect(page).toHaveURL('/demand-password')
})

test('an unverified user has a code sent to the phone, and gets in', async ({ page, user, office }) => {
  await user.signIn('unverified')
  await expect(page).toHaveURL('/verify-user')
  await page.getByRole('button', { name: 'فعالسازی حساب کاربری' }).click()
  await typeCode(page, office.lastCode)

  await expect(page).toHaveURL('/home')
})

test('a lost line during the sign-in says so, and keeps what was typed', async ({ page, user }) => {
  await page.goto('/login')
  await typeInto(page, { 'کد پرسنلی،شماره تلفن یا ایمیل': 'operator', 'گذر واژه': commonPassword })
  await user.goOffline()
  const signIn = page.getByRole('button', { name: 'ورود به حساب کابری' })
  await signIn.click()
  await expect(page.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()

  await user.goOnline()
  await signIn.click()
  await expect(page).toHaveURL('/home')
})
