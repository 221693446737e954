/*
 * Tries the screens under the test address as a visitor who never signs in. The first test fills
 * in the file of a company and checks that its members survive edits, removals and changes of tab.
 * Then one registration runs for each entry of a table of people, whose posts decide which further
 * fields have to be filled in. The last test changes the province after a post was chosen, and
 * asks again for a list that got no answer.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'

const tab = (page: Page, name: string) => page.getByRole('tab', { name })

test('a visitor keeps the file of a company while looking around in it', async ({ page }) => {
  await page.goto('/test')
  await page.getByRole('link', { name: 'شرکتهای طرف قرارداد' }).click()
  await expect(page.getByText('موردی برای نمایش وجود ندارد').first()).toBeVisible()
  await page.getByRole('link', { name: 'ثبت شرکت جدید' }).click()
  await page.getByLabel('نام شرکت', { exact: false }).fill('آب‌نگار')

  await tab(page, 'هئیت مدیره').click()
  const dialog = page.getByRole('dialog')
  // Fills only the fields that it is given, so whatever else the dialog holds stays. That lets the
  // same steps add a new member and finish an edit begun before.
  const saveMember = async (values: Record<string, string>) => {
    await page.getByRole('button', { name: 'اضافه کردن عضو' }).click()
    for (const [name, value] of Object.entries(values))
      await dialog.getByRole('textbox', { name, exact: true }).fill(value)
    await dialog.getByRole('button', { name: 'ذخیره' }).click()
    await expect(dialog).toBeHidden()
  }
  for (const نام of ['رضا', 'مریم', 'سعید']) await saveMember({ نام, 'شماره موبایل': '0915' })
  const members = page.getByRole('tabpanel', { name: 'هئیت مدیره' }).getByRole('row')
  // A list of patterns demands exactly that many rows, in this order.
  await expect(members).toHaveText([/رضا/, /مریم/, /سعید/])

  // The row above goes while one is being edited, and then the very row.
  await page.getByRole('button', { name: 'ویرایش ردیف 2' }).click()
  await page.getByRole('button', { name: 'حذف ردیف 1' }).click()
  // The name alone is filled in, and the row has to keep its 0915. The removal moved the edited
  // row from place 2 to place 1, so saving by the old place would hit سعید instead.
  await saveMember({ نام: 'مریم کاظمی' })
  await expect(members).toHaveText([/مریم کاظمی.*0915/, /سعید/])
  await page.getByRole('button', { name: 'ویرایش ردیف 2' }).click()
  await page.getByRole('button', { name: 'حذف ردیف 2' }).click()
  // The row being edited is gone by now, so saving has to put it back. The name is not typed
  // again: سعید must come from what the edit still held.
  await saveMember({ 'شماره موبایل': '0935' })
  await expect(members).toHaveText([/مریم کاظمی/, /سعید.*0935/])

  await tab(page, 'مدیرعامل').click()
  // Tapped twice in a row, after which the name of the company and both members still have to be
  // there.
  await page.getByRole('button', { name: 'فرم ثبت اطلاعات شرکت' }).click()
  await page.getByRole('button', { name: 'فرم ثبت اطلاعات شرکت' }).click()
  await expect(page.getByLabel('نام شرکت', { exact: false })).toHaveValue('آب‌نگار')
  await tab(page, 'هئیت مدیره').click()
  await expect(members).toHaveCount(2)
})

const car = {
  'نام ماشین': 'پژو 405',
  'مدل ماشین (سال تولید)': '1398',
  'رنگ ماشین': 'سفید',
  'شرکت بیمه گذار ماشین': 'ایران',
  'شماره بیمه ماشین': '1404/22',
  'شماره گواهی نامه': '990231',
}
/**
 * The posts are the way down the tree, from the outermost branch to the post itself, and are
 * tapped in that order. Texts and days are the further fields to fill in for that post, by their
 * labels; an expert has none.
 */
const people = [
  {
    who: 'an expert',
    melli: '1270001116',
    province: '12',
    posts: ['شرکت آب منطقه‌ای اصفهان', 'مطالعات پایه', 'گروه مطالعات آبهای سطحی', 'کارشناس مطالعات'],
    texts: {},
    days: [],
  },
  {
    who: 'a driver',
    melli: '1270002228',
    province: '08',
    posts: ['سازمان آب و برق', 'مطالعات جامع', 'مطالعات پایه', 'دفتر مدیر', 'راننده'],
    texts: car,
    days: [
      'تاریخ شروع بیمه',
      'تاریخ خاتمه بیمه',
      'تاریخ صدور گواهینامه رانندگی',
      'تاریخ پایان اعتبار گواهینامه',
    ],
  },
  {
    who: 'a student',
    melli: '1270003331',
    province: '12',
    posts: ['ادارات، دانشگاهها', 'دانشگاه و مراکز', 'دانشجوی کارشناسی'],
    texts: { 'نام دانشگاه': 'اصفهان', 'آدرس محل کار': 'خیابان ۱۲', 'تلفن محل کار': '03132000000' },
    days: [],
  },
]

for (const { who, melli, province, posts, texts, days } of people)
  test(`${who} tries the fuller registration and reaches the one-time code`, async ({ page, office }) => {
    await page.goto('/test/register')
    const field = (name: string) => page.getByLabel(name, { exact: true })
    const dialog = page.getByRole('dialog')
    async function pickDay(name: string) {
      await field(name).click()
      // A day is found by a number with a space on either side in its name, which passes over the
      // other buttons of the dialog. The first one that is not disabled is taken.
      await dialog.getByRole('button', { name: / \d+ /, disabled: false }).first().click()
      await expect(dialog).toBeHidden()
    }

    await field('نام').fill('پروین')
    await field('نام خانوادگی').fill('کریمی')
    await page.getByText('زن', { exact: true }).click()
    await field('کد ملی').fill(melli)
    await pickDay('تاریخ تولد')
    await field('شماره تلفن همراه').fill('09151234567')

    await field('نام استان').selectOption(province)
    const post = page.getByRole('combobox', { name: 'نقش کاربر در سامانه' })
    await post.click()
    // Each tap but the last opens the branch in which the next name is looked for. The last one
    // chooses the post, whose name the box then has to show.
    for (const name of posts) await page.getByRole('treeitem', { name }).first().click()
    await expect(post).toContainText(posts.at(-1) ?? '')

    for (const [name, text] of Object.entries(texts)) await field(name).fill(text)
    for (const name of days) await pickDay(name)
    // In the table only the driver has days to pick, so the car and its plate are asked for under
    // this condition.
    if (days.length) {
      await page.getByText('پیکاپ', { exact: true }).click()
      await field('پلاک ماشین').pressSequentially('34')
      await page.getByRole('option', { name: '♿' }).click()
      // These keys go to whatever has the focus: choosing the letter has to move it on to the rest
      // of the plate.
      await page.keyboard.type('56712')
    }

    await page.getByRole('button', { name: 'ثبت نام و عضویت' }).click()
    await expect(page).toHaveURL('/active-code')
    // The new account is the last one in the office. It has to carry no access at all, whichever
    // post was asked for.
    expect(office.data.accounts.at(-1)?.record).toMatchObject({ code_melli: melli, access: [] })
  })

test('another province takes the post back, and a list that nobody has can be asked for again', async ({
  page,
}) => {
  await page.goto('/test/register')
  const post = page.getByRole('combobox', { name: 'نقش کاربر در سامانه' })
  await page.getByLabel('نام استان').selectOption('12')
  await post.click()
  await page.getByRole('treeitem', { name: 'سایر سمتها' }).last().click()
  await expect(page.getByLabel('سمت یا پست شغلی')).toBeVisible()

  // The post was chosen under the other province, so it has to go, together with the field for its
  // title. The box then shows its own label again.
  await page.getByLabel('نام استان').selectOption('08')
  await expect(page.getByLabel('سمت یا پست شغلی')).toBeHidden()
  await expect(post).toHaveText('نقش کاربر در سامانه')

  await post.click()
  await page.getByRole('treeitem', { name: 'شرکتهای طرف قرارداد' }).click()
  const consultants = page.getByRole('treeitem', { name: 'شرکتهای مشاور' })
  await consultants.click()
  // The two texts have to follow each other: first that it is connecting, then that no answer
  // came. The button for another try has to start the same course anew.
  await expect(consultants).toContainText('در حال اتصال')
  await expect(consultants).toContainText('پاسخی دریافت نشد')
  await consultants.getByRole('button', { name: 'تلاش مجدد؟' }).click()
  await expect(consultants).toContainText('در حال اتصال')
  await expect(consultants).toContainText('پاسخی دریافت نشد')
})
