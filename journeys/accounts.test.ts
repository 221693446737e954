/*
 * Plays through what users and the office do to accounts, often in two browsers at once. The page
 * is the user's device, a colleague's desk is a second page signed in under another role, and the
 * office gives direct access to the data of the server. A record taken from the office before the
 * clicks is read again after them, so the tests compare what was stored and not just what the
 * screen says. Answers can be made slow or lost beforehand, which is how the tests reach the
 * moments between a save and its confirmation.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'

/** From the list of all accounts to one of them. */
async function openAccount(desk: Page, name: string, tab?: string) {
  await desk.goto('/users')
  // Without a tab the list stays on the one it opens with, where the applicant is found. Accounts
  // that are already approved need their tab named.
  if (tab) await desk.getByRole('tab', { name: tab }).click()
  await desk.getByRole('searchbox', { name: 'جستجو' }).fill(name)
  await desk.getByRole('button', { name: 'جستجو', exact: true }).click()
  await desk.getByRole('button', { name: `مشاهده جزئیات ${name}` }).click()
  // Waits for the account itself, so that the caller's next click can't land on the list.
  await expect(desk.getByRole('heading', { name })).toBeVisible()
}

/**
 * A locator is looked up anew at each use, so the same call serves the forms for the post and for
 * the sources, and also the check that no such button is there.
 */
const save = (desk: Page) => desk.getByRole('button', { name: 'تایید و فعالسازی' })

test('somebody without a user name can sign out, or completes the record and gets in', async ({
  page,
  office,
}) => {
  const { record } = office.accountOf('operator')
  // Changes the record at the office before the sign-in, which is what sends this user to the form
  // for completing it. The last line of the test reads the same object.
  record.username = null
  // Signs in by phone number, since the user name has just been taken away. It runs twice, to show
  // that signing out leaves the account as incomplete as before.
  async function signIn() {
    await page.goto('/login')
    await page.getByLabel('کد پرسنلی،شماره تلفن یا ایمیل').fill(record.phone ?? '')
    await page.getByLabel('گذر واژه').fill('Vesk@1404')
    await page.getByRole('button', { name: 'ورود به حساب کابری' }).click()
    await expect(page).toHaveURL('/user-update')
  }
  await signIn()
  await page.getByRole('button', { name: 'خروج از حساب کاربری' }).click()
  await expect(page).toHaveURL('/')
  await signIn()

  const send = page.getByRole('button', { name: 'بروزرسانی اطلاعات' })
  // Sent with the name still missing, the form has to answer with a toast that names the field.
  // The second click sends it completed.
  await send.click()
  await expect(page.locator('.toast')).toContainText('نام کاربری یا کد پرسنلی')
  await page.getByLabel('نام کاربری یا کد پرسنلی').fill('rahimi.s')
  await send.click()

  await expect(page).toHaveURL('/home')
  await expect(page.getByRole('link', { name: 'آبهای سطحی' })).toBeVisible()
  expect(record).toMatchObject({ username: 'rahimi.s', rule_verified_at: expect.any(String) })
})

test('somebody without a company is led to it, and goes on without a new start of the app', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('incomplete')
  await expect(page).toHaveURL('/user-update')
  // Collects each full load of the page from here on. The listener is added after the sign-in has
  // arrived at the form, so loads before that don't count, and the list must still be empty at the
  // end.
  const starts: string[] = []
  page.on('load', () => starts.push(page.url()))
  const send = page.getByRole('button', { name: 'بروزرسانی اطلاعات' })
  await page.getByLabel('کد ملی').fill('0941583724')

  // The national code is filled in by now, so the toast has to name the company as what is still
  // missing.
  await send.click()
  await expect(page.locator('.toast')).toContainText('نام شرکت یا سازمان مرتبط')
  await page.getByLabel('نام شرکت یا سازمان مرتبط').selectOption('شرکت آب منطقه‌ای خراسان رضوی')
  await page.getByRole('combobox', { name: 'نقش کاربر در سامانه' }).click()
  await page.getByPlaceholder('جستجو ...').fill('کارشناس مطالعات آب‌های زیرزمینی')
  await page.getByRole('treeitem', { name: 'کارشناس مطالعات آب‌های زیرزمینی' }).first().click()
  await send.click()

  await expect(page.getByText('اطلاعات کاربری ذخیره شد')).toBeVisible()
  await expect(page).toHaveURL('/home')
  // The catalogue is stored in the background, hence the polling. Being greater than the length
  // less one means at least as many rows as sources: with 100 sources, 100 rows are enough.
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length - 1)
  expect(starts).toEqual([])
})

test('the office corrects a record while its user has it open, and both keep what they have changed', async ({
  page,
  user,
  office,
  colleague,
}) => {
  const { record } = office.accountOf('operator')
  await user.signIn('operator')
  await page.goto('/user-update')
  // Typed but not sent. The form has to be open with the old phone number before the colleague
  // changes it, or there would be no conflict to test.
  await page.getByLabel('نام پدر').fill('کریم')

  const desk = await colleague('supervisor')
  await desk.goto('/user?id=1')
  await desk.getByRole('button', { name: 'ویرایش اطلاعات کاربر' }).click()
  await desk.getByLabel('شماره تلفن همراه').fill('09151234567')
  await desk.getByRole('button', { name: 'ثبت و ذخیره' }).click()
  await expect(desk.getByText('اطلاعات کاربری ذخیره شد')).toBeVisible()
  // Copied after the colleague's save, so that a later change to the array in the record can't
  // change the expected value along with it.
  const rights = [...(record.access ?? [])]

  await page.getByRole('button', { name: 'بروزرسانی اطلاعات' }).click()
  await expect(page).toHaveURL('/home')
  // The form was opened with the old phone number, so sending back all its fields would undo the
  // colleague's work. The new number, the rights and the father's name must all be there together.
  expect(record).toMatchObject({ phone: '09151234567', access: rights, info: { father_name: 'کریم' } })
  expect(record.rule_verified_at).toBeTruthy()
})

test('an applicant gets the rights of the post, and none that were only wished for', async ({
  page,
  user,
  office,
  colleague,
}) => {
  const desk = await colleague('ground.admin')
  await openAccount(desk, 'سینا پارسا')
  await desk.getByRole('link', { name: 'تایید یا ویرایش نقش' }).click()
  await expect(desk.getByText('گروه آبهای سطحی')).toBeHidden()
  await save(desk).click()
  await expect(desk).toHaveURL('/user?id=17')
  await expect(desk.getByText('( تایید شده )')).toBeVisible()

  await desk.goto('/user/access?id=2') // a curator, whom only others may manage
  await expect(desk.getByText('دسترسی لازم برای تغییر نقش را ندارید')).toBeVisible()
  await expect(save(desk)).toBeHidden()

  const { access } = office.accountOf('applicant').record
  expect(access).toContain('Ground_Pump_A')
  // Keeps the rights that begin with neither Ground_ nor Quantity_ and expects none. Ground_Pump_A
  // is filtered out and does no harm, while a right beginning with Surface_ would remain and fail
  // the test.
  expect(access?.filter(right => !/^(Ground|Quantity)_/.test(right))).toEqual([])
  // The applicant signs in after the approval, so the links on the home screen show the granted
  // rights: groundwater is there, the administration of users is not.
  await user.signIn('applicant')
  await expect(page.getByRole('link', { name: 'آبهای زیرزمینی' })).toBeVisible()
  await expect(page.getByRole('link', { name: 'کاربران سامانه' })).toBeHidden()
})

test('an operator who is limited to two stations is offered these, and keeps all rights', async ({
  page,
  user,
  office,
  colleague,
}) => {
  const { record, holds } = office.accountOf('operator')
  const rights = record.access
  const everywhere = office.data.sources.filter(({ type }) => type === 11)
  const stations = everywhere.filter(({ company }) => company === '110')
  // Stations are picked by name further down, so a name that two of them share could tick the
  // wrong one. From the names A, B, B, C, D this leaves A, C and D, and the last two, C and D, are
  // wanted.
  const isUnique = (name: string) => everywhere.filter(station => station.name === name).length === 1
  const wanted = stations.filter(({ name }) => isUnique(name)).slice(-2)

  const desk = await colleague('supervisor')
  await openAccount(desk, 'سعید رحیمی', 'تایید شده')
  await desk.getByRole('link', { name: 'منابع و ایستگاهها' }).click()
  const field = desk.locator('.field', { hasText: 'لیست ایستگاههای تبخیرسنجی' })
  await expect(field).toContainText(stations[0]?.name ?? '') // once the catalogue has come
  // Empties the field first, so that the two stations ticked next are the whole choice and not an
  // addition to it.
  await field.getByRole('button', { name: 'پاک کردن' }).click()
  await field.getByRole('combobox').click()
  for (const { name } of wanted) {
    await desk.getByPlaceholder('جستجو ...').fill(name)
    await desk.getByRole('treeitem', { name, exact: true }).first().click()
  }
  // Closes the list of stations before the save button is clicked.
  await desk.keyboard.press('Escape')
  await save(desk).click()
  await expect(desk).toHaveURL('/user?id=1')
  // Finds the sources held for one kind, or undefined if the operator holds none of it.
  // Evaporation must now list the two ids in the order they were ticked, while QualityWell, which
  // nobody touched, keeps its five.
  const granted = (kind: string) => holds.Sources?.find(({ type }) => type === kind)?.sources
  expect(granted('Evaporation')).toEqual(wanted.map(({ id }) => id))
  expect(granted('QualityWell')).toHaveLength(5)

  await user.signIn('operator')
  // The form for evaporation offers stations from the rows stored on the device, so these have to
  // arrive before it is opened.
  await expect.poll(() => user.countStoredRows()).toBeGreaterThan(office.data.sources.length)
  await page.context().grantPermissions(['geolocation']) // else a dialog asks for it
  await page.goto('/surface/evaporation')
  const search = page.getByRole('combobox', { name: 'نام ایستگاه یا منبع' })
  await expect(search).toHaveAccessibleName(/تعداد 2/)
  await search.click()
  // A list of patterns checks the number and the order as well as the names: a third station on
  // offer would fail here.
  await expect(page.getByRole('listbox').getByRole('option')).toHaveText(
    wanted.map(({ name }) => new RegExp(name)),
  )
  expect(record.access).toEqual(rights)
})

test('while one save hangs the next person is opened, and each keeps their own rights', async ({
  office,
  colleague,
}) => {
  const desk = await colleague('admin')
  const expert = office.accountOf('expert').record
  // A copy from before the first save, against which the second person's rights are compared at
  // the end.
  const rights = [...(expert.access ?? [])]
  await openAccount(desk, 'سینا پارسا')
  await desk.getByRole('link', { name: 'تایید یا ویرایش نقش' }).click()
  await expect(save(desk)).toBeVisible()
  office.spoilAnswers({ path: '/single-user', answer: 'slow', seconds: 0, times: 1 }) // it first reads the account again
  // Both requests go to the same path and each entry is spent once. The first entry lets the
  // reading through without delay, so the three seconds fall on the save.
  office.spoilAnswers({ path: '/single-user', answer: 'slow', seconds: 3, times: 1 })
  // Starts to listen before the click, so the answer can't be missed. The body is searched for
  // EditPost because the path alone doesn't tell the save from the reading before it.
  const answered = desk.waitForResponse(answer => Boolean(answer.request().postData()?.includes('EditPost')))
  await save(desk).click()

  await desk.getByRole('link', { name: 'بازگشت' }).click()
  await desk.getByRole('link', { name: 'بازگشت' }).click()
  await expect(desk).toHaveURL('/users')
  // The late answer arrives while the desk is on the list, after the form that sent it has been
  // left. What it brings must not end up in the account opened next.
  await answered
  await openAccount(desk, 'مریم کاظمی', 'تایید شده')
  await desk.getByRole('link', { name: 'تایید یا ویرایش نقش' }).click()
  await expect(desk.locator('.user-card')).toContainText('مریم کاظمی')
  await save(desk).click()
  await expect(desk).toHaveURL('/user?id=3')

  expect(expert.access).toEqual(rights)
  expect(office.accountOf('applicant').record.access).toContain('Ground_Pump_A')
})

test('a form that stood open gives nothing back that a colleague has taken away meanwhile', async ({
  office,
  colleague,
}) => {
  const { record } = office.accountOf('expert')
  const { holds } = office.accountOf('operator')
  const desk = await colleague('admin')
  const warning = desk.getByText('همکار دیگری نقش یا دسترسی‌های این کاربر را تغییر داده است')
  const post = desk.getByRole('combobox', { name: 'نقش کاربر در سامانه' })

  await desk.goto('/user/access?id=3')
  await expect(post).toContainText('کارشناس')
  // The first desk has its form open with the old post when the supervisor takes post and rights
  // away. Opened later, the form would show the new state and have nothing to warn of.
  const other = await colleague('supervisor')
  await other.goto('/user?id=3')
  await other.getByRole('button', { name: 'حذف دسترسی' }).click()
  await other.getByRole('dialog').getByRole('button', { name: 'ثبت' }).click()
  await expect(other.getByText('( بدون نقش و دسترسی )')).toBeVisible()
  await save(desk).click()
  await expect(warning).toBeVisible()
  // Besides the warning, the form takes over the office's state: the old post is gone from the
  // field and the record stays without rule and rights.
  await expect(post).not.toContainText('کارشناس')
  expect(record).toMatchObject({ rule: null, access: [] })

  await post.click()
  await desk.getByPlaceholder('جستجو ...').fill('کارشناس مطالعات آب‌های زیرزمینی')
  await desk.getByRole('treeitem', { name: 'کارشناس مطالعات آب‌های زیرزمینی' }).first().click()
  office.spoilAnswers({ path: '/single-user', answer: 'slow', seconds: 0, times: 1 })
  // Again the first entry is spent on the reading, so the silence meets the save. The office
  // carries the save out and the answer alone is lost, which is why the record has a rule although
  // the screen reports no answer.
  office.spoilAnswers({ path: '/single-user', answer: 'silence', times: 1 })
  await save(desk).click()
  await expect(desk.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()
  expect(record.rule).toBeTruthy()
  // The user tries again what the office has already done. This must lead on to the account and
  // not be taken for another person's change.
  await save(desk).click()
  await expect(desk).toHaveURL('/user?id=3')

  await desk.goto('/user/source?id=1')
  await expect(save(desk)).toBeVisible()
  const wells = { type: 'QualityWell', sources: [] }
  // Stands in for a colleague: the sources change at the office after the form has loaded them.
  // The first save must warn and leave the new value alone, the second goes through because the
  // form has by then been shown the current state.
  holds.Sources = [wells]
  await save(desk).click()
  await expect(warning).toBeVisible()
  expect(holds.Sources).toEqual([wells])
  await save(desk).click()
  await expect(desk).toHaveURL('/user?id=1')
})

test('a step back closes what lies on top of an account, and asks before something is lost', async ({
  page,
  user,
}) => {
  const question = page.getByRole('dialog', { name: 'عدم ثبت تغییرات' })
  const list = page.getByRole('dialog', { name: 'نقش کاربر در سامانه' })
  // Opens something, steps back and expects it to close on the same address. The address is read
  // while it is open, so a step that also left the page would be noticed.
  async function closeByBack(opener: Locator, opened: Locator) {
    await opener.click()
    await expect(opened).toBeVisible()
    const address = page.url()
    await page.goBack()
    await expect(opened).toBeHidden()
    await expect(page).toHaveURL(address)
  }
  // Declines the question once and accepts it the second time. The repeated step back shows that
  // declining keeps the page guarded, and does not let the next step pass unasked.
  async function leaveAfterQuestion(path: string) {
    await page.goBack()
    await question.getByRole('button', { name: 'انصراف' }).click()
    await page.goBack()
    await question.getByRole('button', { name: 'بلی، خروج' }).click()
    await expect(page).toHaveURL(path)
  }

  await user.signIn('admin')
  await page.getByRole('button', { name: 'فهرست' }).click()
  await page.getByRole('link', { name: 'حساب کاربری' }).click()
  await page.getByRole('link', { name: 'ویرایش اطلاعات' }).click()
  await page.getByLabel('نام پدر').fill('کریم')
  await closeByBack(page.getByLabel('تاریخ تولد'), page.getByRole('dialog', { name: 'تاریخ تولد' }))
  await closeByBack(page.getByRole('combobox', { name: 'نقش کاربر در سامانه' }), list)
  // Both the calendar and the list have been closed by a step back, and neither may have cost the
  // form what was typed.
  await expect(page.getByLabel('نام پدر')).toHaveValue('کریم')
  await leaveAfterQuestion('/profile')

  await page.goto('/user?id=1')
  const edit = page.getByRole('button', { name: 'ویرایش اطلاعات کاربر' })
  await closeByBack(edit, page.getByRole('dialog', { name: 'ویرایش اطلاعات کاربر' }))
  await page.getByRole('link', { name: 'تایید یا ویرایش نقش' }).click()
  const post = page.getByRole('combobox', { name: 'نقش کاربر در سامانه' })
  await closeByBack(post, list)
  await post.click()
  await page.getByPlaceholder('جستجو ...').fill('کارشناس مطالعات آب‌های زیرزمینی')
  await page.getByRole('treeitem', { name: 'کارشناس مطالعات آب‌های زیرزمینی' }).first().click()
  // The post was picked but not saved, so leaving has to ask here too.
  await leaveAfterQuestion('/user?id=1')

  await page.getByRole('link', { name: 'تایید یا ویرایش نقش' }).click()
  await post.click()
  await page.getByPlaceholder('جستجو ...').fill('کارشناس مطالعات آب‌های زیرزمینی')
  await page.getByRole('treeitem', { name: 'کارشناس مطالعات آب‌های زیرزمینی' }).first().click()
  await save(page).click()
  await expect(page).toHaveURL('/user?id=1')
  // The same choice has now been saved, so the form must be left without a question.
  await expect(question).toBeHidden()
})

test('a lost phone is signed out from another device, also where the first answer gets lost', async ({
  page,
  user,
  office,
  colleague,
}) => {
  await user.signIn('operator')
  const desk = await colleague('operator')
  await desk.goto('/sessions')
  await desk.locator('details').last().getByText('IP').click()
  await desk.getByRole('button', { name: 'حذف این دستگاه' }).click()
  // The phone signed in before the desk, so its session is the first one the office has. Its id is
  // needed for the path whose answer is to be lost.
  const [phone] = office.data.sessions
  office.spoilAnswers({ path: `/tokens/${phone?.id}`, answer: 'silence', times: 1 })
  const accept = desk.getByRole('button', { name: 'بلی، حذف کردن' })
  await accept.click()
  await expect(desk.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()
  // The first request may have removed the session although its answer was lost. Removing it once
  // more has to count as done, and one device remains in the list.
  await accept.click()
  await expect(desk.locator('details')).toHaveCount(1)

  expect(office.data.sessions).toHaveLength(1)
  // The phone learns of it when it next asks the server, and is led back to the start page.
  await page.reload()
  await expect(page).toHaveURL('/')
})

test('without a connection nothing looks saved', async ({ page, user, colleague }) => {
  await user.signIn('operator')
  await page.goto('/user-update')
  await page.getByLabel('نام پدر').fill('کریم')
  await user.goOffline()
  await page.getByRole('button', { name: 'بروزرسانی اطلاعات' }).click()
  await expect(page.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()
  await expect(page).toHaveURL('/user-update')

  const desk = await colleague('ground.admin')
  await desk.goto('/user/access?id=17')
  await expect(save(desk)).toBeVisible()
  // The desk has a browser context of its own, so taking the user's page offline did not affect
  // it.
  await desk.context().setOffline(true)
  await save(desk).click()
  await expect(desk.getByText('پاسخی از سرور دریافت نشد')).toBeVisible()
  await expect(desk).toHaveURL('/user/access?id=17')
})

test('the weather map leads back to where it was opened, whatever was opened in it', async ({
  page,
  user,
}) => {
  await user.signIn('operator')
  await page.getByRole('link', { name: 'پیش بینی هوا' }).click()
  const map = page.frameLocator('iframe')
  await map.getByRole('link', { name: 'تهران' }).click()
  await expect(map.getByText('35.7')).toBeVisible()
  // The link followed inside the frame adds a step to the history of the whole tab. A button that
  // merely went one step back would undo that step and stay on the map.
  await page.getByRole('button', { name: 'خانه' }).click()

  await expect(page).toHaveURL('/home')
  await expect(page.getByRole('link', { name: 'پیش بینی هوا' })).toBeVisible()
})
