/*
 * Follows measuring devices and consumables from their entry to their use. The helpers open a
 * list, pick days and colleagues, and rate a propeller in dialogs; the tests string them together
 * and often use a second person's page to see what the first one did. The office data is shared by
 * these pages, and is read to prove what was stored or changed to set up a case. Some answers of
 * the server are held back once, to show that sending again does not count twice.
 */
import type { Page } from '@playwright/test'
import type { PropellerRating } from '@/core/values/propellerRating'
import { expect, test } from './fixtures.testing'
import { enter } from './report.testing'

/** Opens the list of a kind, at the tab of a state. */
async function listTools(page: Page, kind: string, state = 'فعال') {
  await page.goto('/tools/index')
  await page.getByRole('link', { name: kind }).click()
  // The match has to be exact, because the word for active is also a part of the one for inactive.
  await page.getByRole('tab', { name: state, exact: true }).click()
}

const card = (page: Page, name: string) => page.getByRole('article').filter({ hasText: name })

/** Takes the last day that can be chosen, so many months from the one that the picker shows. */
async function chooseDay(page: Page, label: string | RegExp, monthsAhead = 0) {
  await page.getByRole('combobox', { name: label }).click()
  const picker = page.getByRole('dialog', { name: label })
  for (let month = 0; month < monthsAhead; month++)
    await picker.getByRole('button', { name: 'ماه بعد' }).click()
  // The grid also shows days of the neighbouring months. Those are left out, or the last button
  // could belong to the next month.
  await picker.locator('td [role=button]:not([data-disabled], [data-outside-view])').last().click()
}

/**
 * Typing the name narrows the choice; the option itself still has to be tapped.
 */
async function chooseColleague(page: Page, field: string | RegExp, name: string) {
  await page.getByRole('combobox', { name: field }).fill(name)
  await page.getByRole('option', { name }).click()
}

/** Enters the rating of the propeller whose tab is open. */
async function ratePropeller(page: Page, number: string, ranges: [upper: string, a: string, b: string][]) {
  // Other propellers have the same fields, so each search is narrowed to what is visible, which is
  // the open tab.
  const section = page.locator('#FansSection').filter({ visible: true })
  await section.getByLabel('شماره پروانه').filter({ visible: true }).fill(number)
  await section.getByLabel('شماره گواهی کالیبراسیون').filter({ visible: true }).fill(`1404-${number}`)
  await page.keyboard.press('Tab')
  await section.getByRole('button', { name: 'افزودن بازه کالیبراسیون' }).filter({ visible: true }).click()

  const dialog = page.getByRole('dialog')
  // The lower bound is typed once only. Each further range begins where the one before ended, as
  // the 0.5 in the ratings expected below shows.
  await dialog.getByLabel('کران پایین بازه(n1)').fill('0')
  for (const [place, [upper, a, b]] of ranges.entries()) {
    await dialog.getByLabel('کران بالای بازه (n2)').fill(upper)
    // Yes marks the last range, and adding that one closes the dialog. For the ranges 0.5 and 10
    // the answers are no and then yes.
    await dialog.getByText(place === ranges.length - 1 ? 'بلی' : 'خیر', { exact: true }).click()
    await dialog.getByLabel('ضریب معادله').fill(a)
    await dialog.getByLabel('ثابت معادله').fill(b)
    await dialog.getByRole('button', { name: 'تایید و اضافه کردن' }).click()
  }
  await expect(dialog).toBeHidden()
}

/**
 * Made in memory, with only the opening mark of a PDF as its content, so no file on the disk is
 * needed.
 */
const minutes = { name: 'minutes.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') }
const attachMinutes = (page: Page) => page.locator('#DocumentSection input[type=file]').setInputFiles(minutes)

test('a current meter comes from its certificate into the hands of an operator', async ({
  page,
  user,
  colleague,
  office,
}) => {
  await user.signIn('expert')
  await listTools(page, 'دبیسنج')
  await page.getByRole('link', { name: 'ثبت دستگاه دبیسنج جدید' }).click()

  await page.getByText('مولینه', { exact: true }).click()
  await enter(page, {
    'نام دستگاه دبیسنج': 'مولینه پل شاهی',
    'شرکت/کارخانه سازنده': 'OTT',
    'شماره سریال یا بدنه': '۷۷۱۲۳',
    'تعداد پروانه': '2',
    'مرکز کالیبراسیون': 'موسسه تحقیقات آب',
  })
  await chooseDay(page, 'تاریخ کالیبراسیون')
  await chooseDay(page, 'تاریخ انقضاء کالیبراسیون', 6)
  await ratePropeller(page, '1', [
    ['0.5', '0.2464', '-0.017'],
    ['10', '.2558', '0'],
  ])
  await page.getByRole('tab', { name: 'پروانه 2' }).click()
  await ratePropeller(page, '2', [['8', '0.1285', '0.024']])

  // Emptying both fields hides the propellers. When they are filled in again the ratings have to
  // be back, here told by the range from 0 to 8 of the second propeller.
  await enter(page, { 'تعداد پروانه': '', 'مرکز کالیبراسیون': '' })
  await expect(page.locator('#FansSection')).toBeHidden()
  await enter(page, { 'تعداد پروانه': '2', 'مرکز کالیبراسیون': 'موسسه تحقیقات آب' })
  await expect(page.locator('#FansSection')).toContainText('8 > N ≥ 0')

  await page.getByRole('tab', { name: 'اطلاعات مالکیتی' }).click()
  await enter(page, { 'مالک اصلی': 'شرکت آب منطقه‌ای', 'شماره اموال': 'CM-9001' })
  await chooseColleague(page, 'تحویل گیرنده', 'حمید نجفی')
  // The label of the day contains the name chosen just before, so the receiver has to be entered
  // first.
  await chooseDay(page, 'تاریخ تحویل به حمید نجفی')
  // This user is a place and no colleague: the text is left as typed, and Tab leaves the field
  // instead of an option being tapped.
  await page.getByRole('combobox', { name: 'کاربر (استفاده کننده)' }).fill('انبار مرکزی')
  await page.keyboard.press('Tab')
  await chooseDay(page, 'تاریخ تحویل به انبار مرکزی')
  await page.getByRole('tab', { name: 'تصویر شاخص' }).click()
  // A real picture is needed, as its preview has to become visible.
  const picture = await page.screenshot({ type: 'jpeg' })
  await page
    .locator('#ToolsFormSection input[type=file]')
    .setInputFiles({ name: 'meter.jpg', mimeType: 'image/jpeg', buffer: picture })
  await expect(page.getByAltText('تصویر شاخص')).toBeVisible()
  await attachMinutes(page)

  const send = page.getByRole('button', { name: 'تایید و ثبت نهایی' })
  // Without a connection the sending fails with a message, and the form has to stay filled in,
  // since the same button is used again below.
  await user.goOffline()
  await send.click()
  await expect(page.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()
  await user.goOnline()
  // One answer never comes, and a single tap still has to end in success. The office must then
  // hold exactly one device of this name, not one for each attempt.
  office.spoilAnswers({ path: '/tools/store', answer: 'silence', times: 1 })
  await send.click()
  await expect(page.getByText('دستگاه دبیسنج با موفقیت ثبت شد')).toBeVisible()

  expect(office.data.tools.filter(({ name }) => name === 'مولینه پل شاهی')).toHaveLength(1)

  const [desk, phone] = await Promise.all([colleague('supervisor'), colleague('operator')])
  // The new device is found among the inactive ones until the supervisor activates it.
  await listTools(desk, 'دبیسنج', 'غیر فعال')
  await card(desk, 'مولینه پل شاهی').click()
  // Exact again: the button for deactivating has this word within its name.
  await desk.getByRole('button', { name: 'فعالسازی', exact: true }).click()
  await expect(desk.getByRole('button', { name: 'غیرفعالسازی' })).toBeVisible()
  await expect(desk.getByRole('button', { name: 'تصویر 1' })).toBeVisible()

  await desk.getByRole('button', { name: 'ثبت استفادهکننده' }).click()
  // The present user has to give the device back before the next one can receive it, so there are
  // two days to enter.
  await chooseDay(desk, 'تاریخ عودت از انبار مرکزی')
  await chooseColleague(desk, 'کاربر استفاده کننده بعدی', 'سعید رحیمی')
  await chooseDay(desk, 'تاریخ تحویل به سعید رحیمی')
  await desk.getByRole('button', { name: 'ثبت و ذخیره' }).click()
  await expect(desk.getByRole('dialog')).toBeHidden()

  await desk.getByRole('link', { name: 'ثبت محل جدید' }).click()
  await enter(desk, { 'محل استقرار جدید': 'ایستگاه هیدرومتری' })
  await chooseDay(desk, 'تاریخ نصب در ایستگاه هیدرومتری')
  await desk.getByRole('combobox', { name: 'نام ایستگاه یا منبع' }).click()
  await desk.getByRole('listbox').getByRole('option').first().click()
  await desk.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  await expect(desk).toHaveURL('/tool?type=molina')
  await expect(desk.getByRole('cell', { name: 'ایستگاه هیدرومتری' })).toBeVisible()

  // The waiting begins before the reload, or the answer could pass by unheard.
  const start = phone.waitForResponse('**/api/user')
  await phone.reload()
  const { Tools } = await (await start).json()
  const meter = Tools.find(({ name }: { name: string }) => name === 'مولینه پل شاهی')
  // Turns each propeller into its number followed by one text per range, made of lower, upper,
  // last, a and b. The first range of propeller 1 becomes "0 0.5 0 0.2464 -0.017".
  const ratings = (meter.formula as PropellerRating[]).map(({ fan_num, formula }) => [
    fan_num,
    ...formula.map(({ lower, upper, last, a, b }) => [lower, upper, last, a, b].join(' ')),
  ])
  // The third number is 1 for the last range of a propeller and 0 for the others. The factors are
  // the text that was typed, so .2558 has no zero before its point.
  expect(ratings).toEqual([
    ['1', '0 0.5 0 0.2464 -0.017', '0.5 10 1 .2558 0'],
    ['2', '0 8 1 0.1285 0.024'],
  ])

  await phone.context().grantPermissions(['geolocation'])
  await phone.goto('/surface/hydrometry')
  const choose = (question: string, answer: string) =>
    phone.getByRole('radiogroup', { name: question, exact: true }).getByText(answer, { exact: true }).click()
  await enter(phone, { 'اشل (سانتی متر)': '45' })
  await choose('نوع جریان', 'غیرسیلابی')
  await choose('تعداد شاخه یا انشعاب جریان', '1')
  await choose('روش اندازهگیری دبی', 'مولینه')
  // The option joins the name of the device with the property number given in the tab of
  // ownership.
  await phone.getByLabel('انتخاب مولینه').selectOption('مولینه پل شاهی - ش.ا:CM-9001')
  await choose('انتخاب پروانه', '2')
})

test('an expired meter is calibrated anew, by those alone who manage it', async ({
  page,
  user,
  colleague,
}) => {
  const [desk] = await Promise.all([colleague('ground.admin'), user.signIn('supervisor')])
  await listTools(desk, 'دبیسنج', 'منقضی شده')
  await card(desk, 'CM-0931').click()
  await expect(desk.getByRole('heading', { name: 'کالیبراسیونها' })).toBeVisible()
  // Waits for the last part of the screen first. The checks for absence that follow would pass at
  // once on a page that is still empty.
  await expect(desk.getByRole('button', { name: 'گردش کار' }).last()).toBeVisible()
  await expect(desk.getByText('ثبت کالیبراسیون جدید')).toBeHidden()
  await expect(desk.getByRole('button', { name: /فعالسازی|ویرایش|ثبت/ })).toHaveCount(0)
  // The form has to be closed to this person by its address as well, not just by the missing link.
  await desk.goto('/calibrations/create')
  await expect(desk).toHaveURL('/tool?type=molina')

  await listTools(page, 'دبیسنج', 'منقضی شده')
  await card(page, 'CM-0931').click()
  await page.getByRole('link', { name: 'ثبت کالیبراسیون جدید' }).click()
  await enter(page, { 'مرکز کالیبراسیون': 'موسسه تحقیقات آب' })
  await chooseDay(page, 'تاریخ کالیبراسیون')
  await chooseDay(page, 'تاریخ انقضاء کالیبراسیون', 12)
  await ratePropeller(page, '2', [['10', '0.13', '0.02']])
  await attachMinutes(page)
  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  await expect(page).toHaveURL('/tool?type=molina')

  // The new calibration alone moves the meter from the expired list to the active one.
  await listTools(page, 'دبیسنج', 'فعال')
  await expect(card(page, 'CM-0931')).toBeVisible()
})

test('the last grams of a consumable are handed out, and not one more', async ({ page, user, office }) => {
  const acid = office.data.tools.find(({ type }) => type === 'consumer')
  // Changes the record of the office in place, so the later look at its consumed amount sees what
  // the server did. Of 0.3 there is 0.1 used, which leaves 0.2 to hand out.
  Object.assign(acid ?? {}, {
    name: 'اسید آزمون',
    group: 1,
    tool_type: 'کیلوگرم',
    amount: 0.3,
    consumed: 0.1,
    warranty_date: null,
    apr_at: '2025-01-01 08:00:00',
  })
  await user.signIn('supervisor')
  await listTools(page, 'مواد مصرفی')
  await card(page, 'اسید آزمون').click()
  await page.getByRole('button', { name: 'ثبت استفادهکننده' }).click()
  await chooseColleague(page, 'کاربر استفاده کننده', 'سعید رحیمی')
  await chooseDay(page, 'تاریخ تحویل به سعید رحیمی')
  const save = page.getByRole('button', { name: 'ثبت و ذخیره' })

  // One gram too much has to be refused, while exactly the rest has to pass. In floating point 0.3
  // − 0.1 is slightly less than 0.2, so a plain comparison would refuse that as well.
  await enter(page, { 'مقدار تحویلی (کیلوگرم)': '0.201' })
  await save.click()
  await expect(page.getByText('مقدار وارد شده بیشتر از مقدار باقی مانده است')).toBeVisible()
  await enter(page, { 'مقدار تحویلی (کیلوگرم)': '0.2' })
  // The first answer is lost. If a repeated sending were counted again, the consumed amount would
  // be 0.5 at the end.
  office.spoilAnswers({ path: `/tools/${acid?.id}`, answer: 'silence', times: 1 })
  await save.click()

  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(save).toBeHidden()
  // Nothing is left, so the button for handing out has to be gone.
  await expect(page.getByRole('button', { name: 'ثبت استفادهکننده' })).toBeHidden()
  // Compared closely and not exactly, as 0.1 + 0.2 is a little more than 0.3 in floating point.
  expect(acid?.consumed).toBeCloseTo(0.3)
})

test('a reload shows the tool of its own tab, whatever another one has opened', async ({ page, user }) => {
  await user.signIn('supervisor')
  await listTools(page, 'دبیسنج')
  await page.getByRole('article').first().click()
  const heading = page.getByRole('heading', { level: 1 })
  await expect(heading).toContainText('مولینه')
  const name = await heading.innerText()

  // A page of the same context shares the sign-in and the stored data with the first one, so the
  // tool opened here could replace the one remembered there.
  const other = await page.context().newPage()
  await listTools(other, 'عمقیاب')
  await other.getByRole('article').first().click()
  await expect(other.getByRole('heading', { level: 1 })).toContainText('عمق')

  await page.reload()
  await expect(heading).toHaveText(name)
  await page.getByRole('link', { name: 'ثبت محل جدید' }).click()
  await expect(heading).toContainText('ثبت مکان استقرار')
  await other.reload()
  await expect(other.getByRole('heading', { level: 1 })).toContainText('عمق')
  // Reloading the form for a new place has to lead to the heading of its tool again, and to that
  // of this tab, not the depth gauge of the other.
  await page.reload()
  await expect(heading).toHaveText(name)
})
