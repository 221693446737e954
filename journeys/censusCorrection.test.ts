import type { Page } from '@playwright/test'
import { locate, standStill, tellPlace, takePhoto } from './censusSurvey.testing'
import { expect, test } from './fixtures.testing'

// A dam is the shortest survey: it has its place and the photo of the board.

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})
test.beforeEach(async ({ page, user }) => {
  await standStill(page)
  await user.signIn('admin')
})

const altitude = (page: Page) => page.getByLabel(/ارتفاع .*سطح دریا/)
async function correctAltitude(page: Page) {
  await altitude(page).fill('1200')
  await page.keyboard.press('Tab')
}
async function send(page: Page) {
  const accept = page.getByRole('button', { name: 'تایید و ثبت نهایی' })
  await expect(async () => {
    const back = page.getByRole('dialog').getByRole('button', { name: 'بازگشت' })
    if (await back.isVisible()) await back.click() // the device was not sure of its place yet
    await page.getByRole('button', { name: 'بررسی و ارسال' }).click({ timeout: 1000 })
    await accept.click({ timeout: 1000 })
  }).toPass()
}
/** Gives the code that was written on the board. */
async function survey(page: Page) {
  await page.goto('/census/Dam')
  await locate(page, 'تاج سد')
  await tellPlace(page)
  const code = await page.locator('#CameraSection .reading').innerText()
  await takePhoto(page, 'ساعت')
  return code.replaceAll('-', '')
}
async function openWaiting(page: Page) {
  await page.goto('/unsent-reports')
  await page.getByRole('button', { name: 'مشاهده جزئیات' }).click()
}
const sendWaiting = async (page: Page) => {
  await openWaiting(page)
  await page.getByRole('button', { name: 'ارسال گزارش' }).click()
}

test.describe('after an app that was killed before the answer', () => {
  test.beforeEach(async ({ page, office }) => {
    office.spoilAnswers({ path: '/dams/store', answer: 'slow', seconds: 20, times: 1 })
    await survey(page)
    await send(page)
    await expect.poll(() => office.censusRecords('dams').length).toBe(1)
    await page.close()
  })

  test('a corrected record reaches the office beside the first one', async ({ user, office }) => {
    const later = await user.openAgain('/census/Dam')
    await correctAltitude(later)
    await takePhoto(later, 'از محل تاج سد عکس بگیرید')
    await send(later)
    await expect(later.getByText('با موفقیت روی سرور بارگزاری شد')).toBeVisible()

    expect(office.censusRecords('dams').map(({ alt }) => alt)).toEqual(['980', '1200'])
    await later.goto('/unsent-reports')
    await expect(later.getByText('گزارشی برای نمایش وجود ندارد').first()).toBeVisible()
  })

  test('the same record is sent again and stays one, also after a change that was taken back', async ({
    user,
    office,
  }) => {
    const later = await user.openAgain('/census/Dam')
    const remark = later.getByRole('textbox', { name: 'توضیحات' })
    await remark.fill('تاج ترک دارد')
    await altitude(later).focus()
    await remark.fill('')
    await send(later)
    await expect(later.getByText('با موفقیت روی سرور بارگزاری شد')).toBeVisible()
    expect(office.censusRecords('dams')).toHaveLength(1)
  })

  test('a correction outlives the page, and the record that it corrects', async ({ user }) => {
    const later = await user.openAgain('/census/Dam')
    await correctAltitude(later)
    await later.waitForTimeout(500) // until the device has it
    await later.close()

    const last = await user.openAgain('/home')
    await sendWaiting(last)
    await expect(last.getByText('گزارش با موفقیت ارسال شد')).toBeVisible()
    await last.goto('/census/Dam')
    await expect(altitude(last)).toHaveValue('1200')
  })

  test('the next survey begins with nothing once the record has left the list', async ({ user }) => {
    const later = await user.openAgain('/home')
    await sendWaiting(later)
    await expect(later.getByText('گزارش با موفقیت ارسال شد')).toBeVisible()
    await later.goto('/census/Dam')
    await expect(altitude(later)).toHaveValue('')
  })
})

test('a refused record is corrected far away, and still tells of its visit', async ({ page, office }) => {
  office.spoilAnswers({ path: '/dams/store', answer: 500, times: 1 })
  office.spoilAnswers({ path: '/dams/store', answer: 422, errors: { alt: 'ارتفاع نادرست است' }, times: 1 })
  const code = await survey(page)
  await send(page)
  await expect(page).toHaveURL('/censuses')
  await sendWaiting(page)
  await expect(page.getByText('ارتفاع نادرست است')).toBeVisible()

  await page.context().setGeolocation({ latitude: 35.7, longitude: 51.4, accuracy: 900 })
  await page.getByRole('button', { name: 'اصلاح در فرم' }).click()
  await expect(page).toHaveURL('/census/Dam')
  await expect(page.getByAltText('عکس گرفته شده')).toHaveCount(2)
  await correctAltitude(page)
  await send(page)
  await expect(page.getByText('با موفقیت روی سرور بارگزاری شد')).toBeVisible()

  expect(office.censusRecords('dams')).toMatchObject([
    {
      alt: '1200',
      rnd: code,
      ult: '36.300000',
      prs: '8',
      img: expect.stringContaining('files/'),
      source_img: expect.stringContaining('files/'),
    },
  ])
  await page.goto('/unsent-reports')
  await expect(page.getByText('گزارشی برای نمایش وجود ندارد').first()).toBeVisible()
})

test('a survey under way outlives a colleague, and is only deleted after a question', async ({
  page,
  user,
  office,
}) => {
  await page.goto('/census/Dam')
  await locate(page, 'تاج سد')
  await page.waitForTimeout(500) // until the device has it
  await page.goto('/home')
  office.endSessions()
  await page.reload()
  await expect(page).toHaveURL('/')

  await user.signIn('census.admin')
  await page.goto('/census/Dam')
  await expect(altitude(page)).toHaveValue('')
  await page.goto('/home')
  await user.signOut()
  await expect(page).toHaveURL('/')

  await user.signIn('admin')
  await page.goto('/census/Dam')
  await expect(altitude(page)).toHaveValue('980')
  await expect(page.getByAltText('عکس گرفته شده')).toBeVisible()
  await page.goto('/home')
  await user.signOut()
  await expect(page.getByRole('dialog', { name: 'خروج از حساب کاربری' })).toContainText('1')
})
