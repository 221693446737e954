/*
 * Tries the ways into the app: registration, sign-in with or without a code, activation of an
 * account, and recovery or change of a password. The tests take one-time codes from the data of
 * the server, which the office fixture resets before each test, so accounts and passwords changed
 * here do not leak into the next one. Many of them queue a fault for a path first, then press a
 * button and watch how the app explains a slow or lost answer. The helpers that fill in longer
 * forms stop before the last press, so that a test can press once, twice or at a chosen moment.
 */
import type { Page } from '@playwright/test'
import { commonPassword, findAccount } from '../server/accounts/accounts'
import { expect, test } from './fixtures.testing'

/**
 * Chains the fields so that each is filled only after the one before; the first failure skips the
 * rest. Labels match exactly because 'نام' is also part of 'نام خانوادگی', and the label of a
 * password is part of the label of its repetition.
 */
const typeInto = (page: Page, fields: Record<string, string>) =>
  Object.entries(fields).reduce(
    (before, [label, text]) => before.then(() => page.getByLabel(label, { exact: true }).fill(text)),
    Promise.resolve(),
  )

/** By the time its screen stands, the code is sent. */
async function typeCode(page: Page, code: () => string) {
  // Takes a function and calls it only once the field is visible. A code read earlier could be the
  // previous one, or empty text if none was sent yet. No button is pressed here: the tests expect
  // the app to send the code by itself when the last digit is typed.
  const input = page.getByLabel('کد یکتای فعال سازی')
  await expect(input).toBeVisible()
  await input.pressSequentially(code())
}

/**
 * Gives a code that is sure to differ: '123456' leads to '000000', and '000000' itself to
 * '111111'.
 */
const wrongCode = (right: string) => (right === '000000' ? '111111' : '000000')

/** From the sign-in screen. */
async function fillRegistration(page: Page, nationalCode = '0903574187') {
  await page.getByRole('link', { name: 'ثبت نام کنید' }).click()
  await typeInto(page, {
    نام: 'پروین',
    'نام خانوادگی': 'کریمی',
    'کد ملی': nationalCode,
    'شماره تلفن همراه': '۰۹۱۵۱۲۳۴۵۶۷',
    'نام کاربری یا کد پرسنلی': 'parvin',
    گذرواژه: 'Rood@1404',
    'تکرار گذر واژه': 'Rood@1404',
  })
  await page.getByText('زن', { exact: true }).click()
  await page.getByLabel('نام استان').selectOption('خراسان رضوی')
  await page.getByLabel('نام شرکت یا سازمان مرتبط').selectOption('شرکت آب منطقه‌ای خراسان رضوی')
  // The role is not a plain list but a tree with a search field, so it is opened, searched and
  // pressed instead of chosen with selectOption.
  await page.getByRole('combobox', { name: 'نقش کاربر در سامانه' }).click()
  await page.getByPlaceholder('جستجو ...').fill('کارشناس شرکت مشاور')
  await page.getByRole('treeitem', { name: 'کارشناس شرکت مشاور' }).click()
  // Hands the button back without pressing it, because some tests press it twice.
  return page.getByRole('button', { name: 'ثبت نام و عضویت' })
}

/** Signs in with the password that was just set, and types another one. */
async function typeNextPassword(page: Page) {
  // Works only after the password was reset to this one. The press that saves the new password is
  // left to the test.
  await typeInto(page, { 'کد پرسنلی،شماره تلفن یا ایمیل': 'operator', 'گذر واژه': 'Baran@1404' })
  await page.getByRole('button', { name: 'ورود به حساب کابری' }).click()
  await expect(page).toHaveURL('/home')
  await page.goto('/change-password')
  await typeInto(page, {
    'رمز عبور فعلی': 'Baran@1404',
    'رمز عبور جدید': 'barf o baran',
    'تکرار رمز عبور جدید': 'barf o baran',
  })
}

test('a newcomer registers, types the code and meets the home screen, without rights yet', async ({
  page,
  office,
}) => {
  await page.goto('/login')
  // The last digit of a national code is a check digit. Here the weighted sum of the first nine is
  // 202, which leaves 4 when divided by 11, so the last one must be 11 - 4 = 7. This code ends in
  // 8 and is refused.
  const register = await fillRegistration(page, '0903574188')
  await register.click()
  await expect(page.locator('.toast')).toContainText('کد ملی صحیح نیست')
  await expect(page).toHaveURL('/register')

  // Leaves the form for another page and returns. Only the national code is typed again
  // afterwards, so the other fields must have survived the trip.
  await page.getByRole('link', { name: 'سیاست حفظ حریم خصوصی' }).click()
  await page.getByRole('link', { name: 'بازگشت' }).click()
  await typeInto(page, { 'کد ملی': '0903574187' })
  await register.click()
  await expect(page).toHaveURL('/active-code')

  await typeCode(page, office.lastCode)
  await expect(page).toHaveURL('/home')
  await expect(page.getByText('نقش شما در سامانه تایید نشده است')).toBeVisible()
})

test('a code that is corrected before the answer to the wrong one is sent, too', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('careful')
  // Holds back the answer to the wrong code for two seconds, which leaves time to type the right
  // one over it. The fault is spent after one request, so the second code is answered at once.
  office.spoilAnswers({ path: '/verify-login', answer: 'slow', seconds: 2, times: 1 })
  await typeCode(page, () => wrongCode(office.lastCode()))
  await page.getByLabel('کد یکتای فعال سازی').fill(office.lastCode())

  await expect(page).toHaveURL('/home')
  // The late refusal of the wrong code must not show up on the home screen.
  await expect(page.locator('.toast')).toHaveCount(0)
})

test('a careful user types a code after the password', async ({ page, user, office }) => {
  await user.signIn('careful')
  await expect(page).toHaveURL('/active-code')
  // The code screen has to stand again after a reload, with the sign-in still pending.
  await page.reload()

  await typeCode(page, () => wrongCode(office.lastCode()))
  await expect(page.getByText('کد وارد شده صحیح نیست یا زمان آن گذشته است')).toBeVisible()
  await page.getByLabel('کد یکتای فعال سازی').fill(office.lastCode())

  await expect(page).toHaveURL('/home')
})

test('a code that ran out while the phone slept is sent anew', async ({ page, office }) => {
  // Must come before the page is opened, so that its timers run on the controlled clock.
  await page.clock.install()
  await page.goto('/demand-password')
  await typeInto(page, { 'شماره تلفن یا پست الکترونیکی': '09151000001' })
  await page.getByRole('button', { name: 'ارسال درخواست' }).click()
  await expect(page.getByRole('timer')).toContainText('ثانیه')
  const first = office.lastCode()
  // Jumps ten minutes at once, as for a phone that slept, instead of running through each second
  // of the countdown. Only the browser jumps; the clock of the server goes on as before.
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

  await typeNextPassword(page)
  await page.getByRole('button', { name: 'تغییر رمز عبور' }).click()
  await expect(page.getByRole('status')).toHaveText('رمز عبور تغییر کرد')
  await expect(page.getByLabel('رمز عبور فعلی', { exact: true })).toHaveValue('')
  // Looks at the account itself, since the message on the screen alone would not prove that the
  // server took the new password.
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
  // The code opens the way to a new password, so it must not be left in the storage of the device.
  // That is also why the reload below loses it and leads back to the demand.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain(code)
  await page.reload()

  await expect(page).toHaveURL('/demand-password')
})

test('an unverified user corrects the number, has a code sent to it, and gets in', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('unverified')
  await expect(page).toHaveURL('/verify-user')
  await page.getByRole('link', { name: 'ویرایش' }).click()
  await typeInto(page, { 'شماره تلفن همراه': '09151234568' })
  await page.getByRole('button', { name: 'بروزرسانی اطلاعات' }).click()
  await expect(page).toHaveURL('/verify-user')
  await expect(page.getByText('09151234568')).toBeVisible()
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
  // Pressed again without typing anything, so it succeeds only if both fields kept their text.
  await signIn.click()
  await expect(page).toHaveURL('/home')
})

test.describe('after a lost answer, the second try tells what the first may have done', () => {
  const noAnswer = 'پاسخی از سرور دریافت نشد'

  test('a registration leads to the sign-in', async ({ page, office }) => {
    // The request is carried out and only its answer is lost, as the second press shows: by then
    // the user name is taken. The app must then suggest that the first try probably worked, not
    // just report the name as taken.
    office.spoilAnswers({ path: '/register', answer: 'silence', times: 1 })
    await page.goto('/login')
    const register = await fillRegistration(page)
    await register.click()
    await expect(page.getByText(noAnswer)).toBeVisible()
    await register.click()
    await expect(page.getByText('این نام کاربری پیش از این ثبت شده است')).toBeVisible()

    const hint = page.getByRole('status').filter({ hasText: 'به احتمال زیاد انجام شده است' })
    await hint.getByRole('link', { name: 'وارد شوید' }).click()
    await typeInto(page, { 'کد پرسنلی،شماره تلفن یا ایمیل': 'parvin', 'گذر واژه': 'Rood@1404' })
    await page.getByRole('button', { name: 'ورود به حساب کابری' }).click()
    // The sign-in proves that the first registration was stored, though the account still has to
    // be activated.
    await expect(page).toHaveURL('/verify-user')
    await expect(page.getByText('09151234567')).toBeVisible()
    await expect(page.getByRole('button', { name: 'بازگشت' })).toBeHidden()
  })

  test('the code of a sign-in', async ({ page, user, office }) => {
    office.spoilAnswers({ path: '/verify-login', answer: 'silence', times: 1 })
    await user.signIn('careful')
    await typeCode(page, office.lastCode)
    await expect(page.getByText(noAnswer)).toBeVisible()
    // The code was used up by the first try, so this one cannot simply succeed. The app has to say
    // that the code may have been accepted already.
    await page.getByRole('button', { name: 'ورود به حساب' }).click()

    await expect(page.getByText('شاید کد شما پذیرفته شده باشد')).toBeVisible()
  })

  test('whoever is signed in is led on, without a red word', async ({ page, user, office }) => {
    office.spoilAnswers({ path: '/account-activation', answer: 'silence', times: 1 })
    await user.signIn('unverified')
    await page.getByRole('button', { name: 'فعالسازی حساب کاربری' }).click()
    await typeCode(page, office.lastCode)
    await expect(page.getByText(noAnswer)).toBeVisible()
    await page.getByRole('button', { name: 'فعالسازی حساب' }).click()

    await expect(page).toHaveURL('/home')
    await expect(page.locator('.toast')).toHaveCount(0)
  })

  test('whoever is signed in, but has not reached the next screen, is led on by the next try', async ({
    page,
    user,
    office,
  }) => {
    // Here the server answers, but the script of the home screen cannot be loaded. The user is
    // signed in and still stands on the code screen, with the same message as after a lost answer.
    await page.route(/AppHome.*js/, route => route.abort())
    await user.signIn('careful')
    await typeCode(page, office.lastCode)
    await expect(page.getByText(noAnswer)).toBeVisible()
    await page.unrouteAll()
    await page.getByRole('button', { name: 'ورود به حساب' }).click()

    await expect(page).toHaveURL('/home')
    await expect(page.locator('.toast')).toHaveCount(0)
  })

  test('a new password, and the one that it replaces', async ({ page, office }) => {
    // Two faults for two paths wait side by side. The first is spent when the password is reset,
    // the second only when it is changed after the sign-in.
    office.spoilAnswers({ path: '/set-new-password', answer: 'silence', times: 1 })
    office.spoilAnswers({ path: '/change-password', answer: 'silence', times: 1 })
    await page.goto('/demand-password')
    await typeInto(page, { 'شماره تلفن یا پست الکترونیکی': '09151000001' })
    await page.getByRole('button', { name: 'ارسال درخواست' }).click()
    await typeCode(page, office.lastCode)
    await typeInto(page, { 'گذر واژه جدید': 'Baran@1404', 'تکرار گذرواژه جدید': 'Baran@1404' })
    const save = page.getByRole('button', { name: 'ذخیره سازی گذرواژه' })
    await save.click()
    await expect(page.getByText(noAnswer)).toBeVisible()
    await save.click()
    const hint = page.getByRole('status').filter({ hasText: 'شاید گذرواژه جدید ذخیره شده باشد' })
    await hint.getByRole('link', { name: 'وارد شوید' }).click()

    // Signs in with the password whose saving seemed to fail, which works only if it was stored.
    await typeNextPassword(page)
    const change = page.getByRole('button', { name: 'تغییر رمز عبور' })
    await change.click()
    await expect(page.getByText(noAnswer)).toBeVisible()
    await change.click()
    await expect(page.getByText('شاید رمز عبور جدید از همان هنگام معتبر باشد')).toBeVisible()
  })
})

test('whoever thinks of a new password for too long asks for a new code, with the number filled in', async ({
  page,
  office,
}) => {
  await page.goto('/demand-password')
  const number = page.getByLabel('شماره تلفن یا پست الکترونیکی')
  await number.fill('09151000001')
  await page.getByRole('button', { name: 'ارسال درخواست' }).click()
  await typeCode(page, office.lastCode)
  await typeInto(page, { 'گذر واژه جدید': 'Baran@1404', 'تکرار گذرواژه جدید': 'Baran@1404' })
  // Drops the codes on the server, as if they had run out while the user was thinking.
  office.data.codes = []
  await page.getByRole('button', { name: 'ذخیره سازی گذرواژه' }).click()

  await expect(page).toHaveURL('/demand-password')
  await expect(number).toHaveValue('09151000001')
})

test('the button of a code waits for the next screen, and no step back leads to it', async ({
  page,
  user,
  office,
}) => {
  // Begins at the start page so that there is an entry in the history to go back to at the end.
  await page.goto('/')
  await page.getByRole('button', { name: 'شروع' }).click()
  // The promise runs its function at once, so arrive is the real resolver before the route can
  // need it. Until it is called, the script of the home screen is held back.
  let arrive = () => {}
  const isThere = new Promise<void>(resolve => (arrive = resolve))
  await page.route(/AppHome.*js/, async route => {
    await isThere
    await route.continue()
  })
  // Not signIn, which would load the sign-in page anew instead of going on from the start page.
  await user.enterPassword('careful')
  await typeCode(page, office.lastCode)
  // Once the session exists on the server, only the held script keeps the user on this screen.
  await expect.poll(() => office.data.sessions.length).toBe(1)
  const button = page.getByRole('button', { name: 'ورود به حساب' })
  // A button that is busy at first and then comes free too early would pass the check below
  // without this pause.
  await page.waitForTimeout(300)
  await expect(button).toBeDisabled()
  await expect(button).toHaveAttribute('aria-busy', 'true')
  arrive()
  await expect(page).toHaveURL('/home')

  // The first step back must not reveal the sign-in or the code screen, and the second reaches the
  // start page. Both would be gone from the history.
  await page.goBack()
  await expect(page).toHaveURL('/home')
  await page.goBack()
  await expect(page).toHaveURL('/')
})

test.describe('whoever closes the app to read the message', () => {
  const start = (page: Page) => page.getByRole('button', { name: 'شروع' }).click()

  test('finds the field for the code, and from there the sign-in', async ({ page, user, office }) => {
    await user.signIn('careful')
    await expect(page).toHaveURL('/active-code')
    // The new page shares the storage of the old one because both belong to one context. That is
    // how the app can know of the pending code.
    const again = await user.openAgain('/')
    await page.close()
    await start(again)
    await expect(again.getByText('کد برای careful فرستاده شد')).toBeVisible()
    await again.getByRole('link', { name: 'وارد شوید' }).click()
    await expect(again).toHaveURL('/login')
    // The detour to the sign-in must not discard the pending code: the field is back, and the code
    // sent at first still works.
    await again.goto('/')
    await start(again)
    await typeCode(again, office.lastCode)
    await expect(again).toHaveURL('/home')
  })

  test('types it while the start still asks for the record', async ({ page, user, office }) => {
    await user.signIn('unverified')
    await page.getByRole('button', { name: 'فعالسازی حساب کاربری' }).click()
    await expect(page).toHaveURL('/active-code')
    // Queued only after the sign-in, so that it strikes the next request for the user, which is
    // answered three seconds late while the code is being typed.
    office.spoilAnswers({ path: '/user', answer: 'slow', seconds: 3, times: 1 })
    const again = await user.openAgain('/')
    await page.close()
    await start(again)
    await typeCode(again, office.lastCode)

    await expect(again).toHaveURL('/home')
  })

  test('is led on where another tab has used the code', async ({ page, user, office }) => {
    await user.signIn('careful')
    await expect(page).toHaveURL('/active-code')
    // Kept in a variable because both tabs are to type the same code. When the first tab repeats
    // it, it is already used, and the app has to notice the session instead of complaining.
    const code = office.lastCode()
    const other = await user.openAgain('/active-code')
    await typeCode(other, () => code)
    await expect(other).toHaveURL('/home')
    await typeCode(page, () => code)

    await expect(page).toHaveURL('/home')
    await expect(page.locator('.toast')).toHaveCount(0)
  })

  test('gets in with one account, though each first answer is lost', async ({ page, user, office }) => {
    const paths = ['/register', '/login', '/send-activation-code', '/account-activation', '/user']
    // Each path has its own fault for one request, so every first press there gets no answer and
    // the next one does.
    for (const path of paths) office.spoilAnswers({ path, answer: 'silence', times: 1 })
    // Counted before the first registration; the form is sent twice and may add only one account.
    const accounts = office.data.accounts.length
    const isLost = (page: Page) => expect(page.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()

    await page.goto('/login')
    await (await fillRegistration(page)).click()
    await isLost(page)
    const second = await user.openAgain('/')
    await page.close()
    await start(second)
    // The app was closed after the lost answer, yet the first press on the new page already has to
    // bring the hint with the link to the sign-in. So the memory of the lost try must outlive the
    // page.
    await (await fillRegistration(second)).click()
    await second.getByRole('status').getByRole('link', { name: 'وارد شوید' }).click()
    await typeInto(second, { 'کد پرسنلی،شماره تلفن یا ایمیل': 'parvin', 'گذر واژه': 'Rood@1404' })
    const signIn = second.getByRole('button', { name: 'ورود به حساب کابری' })
    await signIn.click()
    await isLost(second)
    await signIn.click()
    const sendCode = second.getByRole('button', { name: 'فعالسازی حساب کاربری' })
    await sendCode.click()
    await isLost(second)
    await sendCode.click()
    await expect(second).toHaveURL('/active-code')

    const third = await user.openAgain('/')
    await second.close()
    await start(third)
    // The third page has to know the pending code and where it was sent, though another page asked
    // for it.
    await expect(third.getByText('کد برای 09151234567 فرستاده شد')).toBeVisible()
    await typeCode(third, office.lastCode)
    await isLost(third)
    await third.getByRole('button', { name: 'فعالسازی حساب' }).click()
    await expect(third).toHaveURL('/home')
    await expect(third.getByText('نقش شما در سامانه تایید نشده است')).toBeVisible()

    const account = findAccount(office.data.accounts, 'parvin')
    // Plays the part of the office and confirms the role directly in the data. The app learns of
    // it only when the user presses the button to check again.
    Object.assign(account?.record ?? {}, { rule_verified_at: new Date().toISOString() })
    await third.getByRole('button', { name: 'بررسی دوباره' }).click()
    await expect(third.getByRole('link', { name: 'پشتیبان سامانه' })).toBeVisible()
    expect(office.data.accounts).toHaveLength(accounts + 1)
  })
})
