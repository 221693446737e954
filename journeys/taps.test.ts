/*
 * Taps things twice with one finger and expects the result of a single tap. The touches are sent
 * through the browser's debugging protocol, because there each one can carry its own time. The
 * first test walks through menus, links, a tree, a calendar, radio buttons and the points of a
 * cross-section, once for a short pause and once for a long one. The second does the same to a way
 * back whose target is slow to load.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { enter, startReport } from './report.testing'

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
  hasFastFingers: true,
})

/**
 * Two taps of one finger at the middle of a thing, this many milliseconds apart. The page hears of them later, as on a
 * slow phone.
 */
async function tapTwice(page: Page, thing: Locator, pause: number) {
  // A thing that is not visible has no box, and the taps then land in the corner of the page,
  // where the next expectation is likely to miss their effect.
  const { x, y, width, height } = (await thing.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
  const finger = await page.context().newCDPSession(page)
  const start = Date.now() / 1000
  // The times are in seconds, so the pause is divided by 1000. The finger lifts 50 ms after it
  // touched: with a pause of 80 ms the first tap is over 30 ms before the second begins.
  for (const time of [start, start + pause / 1000]) {
    const touchPoints = [{ x: x + width / 2, y: y + height / 2 }]
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp: time })
    await finger.send('Input.dispatchTouchEvent', {
      type: 'touchEnd',
      touchPoints: [],
      timestamp: time + 0.05,
    })
    await page.waitForTimeout(pause)
  }
  await page.waitForTimeout(400) // the next one is another matter
}

/** Scrolls the page so that a thing on it lies right below a button of the dialog over it. */
async function putBelow(page: Page, thing: Locator, button: Locator) {
  // If the thing lies at 900 and the button at 500, the page scrolls by 400 and both share the
  // same height.
  const [lower, upper] = [await thing.boundingBox(), await button.boundingBox()]
  await page.evaluate(way => scrollBy(0, way), (lower?.y ?? 0) - (upper?.y ?? 0))
}

for (const pause of [80, 300])
  test(`two taps ${pause} ms apart do what one does`, async ({ page, user }) => {
    await user.signIn('operator')
    await page.getByRole('button', { name: 'فهرست' }).waitFor()
    await tapTwice(page, page.getByRole('button', { name: 'فهرست' }), pause)
    await expect(page.getByRole('dialog', { name: 'فهرست' })).toBeVisible()
    await tapTwice(page, page.getByRole('button', { name: 'بستن' }), pause)
    await expect(page.getByRole('dialog')).toBeHidden()

    await tapTwice(page, page.getByRole('link', { name: 'آبهای سطحی' }), pause)
    await expect(page).toHaveURL('/surface')
    await tapTwice(page, page.getByRole('link', { name: 'بازگشت' }), pause)
    await expect(page).toHaveURL('/home')

    await page.getByRole('link', { name: 'گزارشها' }).click()
    await tapTwice(page, page.getByRole('combobox', { name: 'نوع گزارش را انتخاب کنید' }), pause)
    const branch = page.getByRole('treeitem').first()
    // The first double tap has to open the branch and the second to close it. If both taps
    // counted, the branch would be back where it began and the first round would fail.
    for (const isOpen of ['true', 'false']) {
      await tapTwice(page, branch, pause)
      await expect(branch).toHaveAttribute('aria-expanded', isOpen)
    }
    await page.goto('/home')

    await page.getByRole('link', { name: 'آبهای سطحی' }).click()
    await startReport(page, 'مقطع برداری')
    await page.getByLabel('تاریخ مقطع برداری').click()
    const today = page.locator('td [role=button]:not([data-disabled])').last()
    await tapTwice(page, today, pause)
    await expect(page.getByRole('dialog')).toBeHidden()
    const chosen = page.getByRole('radio', { checked: true })
    await expect(chosen).toHaveCount(0)
    const answer = page.getByRole('radiogroup').first().locator('label').first()
    // A second answer to the same question takes it back, so the count goes to 1 and then to 0,
    // while a tap counted twice would leave it at 0.
    for (const count of [1, 0]) {
      await tapTwice(page, answer, pause)
      await expect(chosen).toHaveCount(count)
    }

    await page.getByRole('button', { name: 'افزودن مقطع عرضی' }).click()
    const add = page.getByRole('button', { name: 'تایید و اضافه کردن' })
    // Three double taps have to give three points, which the number of bins tells below.
    for (const distance of ['0', '4.5', '9']) {
      await enter(page, { 'فاصله از نقطه شروع (متر)': distance, 'قرائت تار وسط (سانتیمتر)': '120' })
      await tapTwice(page, add, pause)
    }
    await page.getByRole('button', { name: 'انصراف' }).click()
    const bins = page.getByRole('button', { name: 'حذف نقطه' })
    await expect(bins).toHaveCount(3)
    await page.getByRole('button', { name: 'ویرایش نقطه 2' }).click()
    const bin = page.getByLabel('حذف نقطه 1')
    // The bin of point 1 now lies under the button that confirms the edit. The first tap meets
    // that button and closes the dialog; the second must not fall through to the bin, so all three
    // points have to remain.
    await putBelow(page, bin, page.getByRole('button', { name: 'تایید' }))
    await tapTwice(page, bin, pause)
    await expect(page.getByRole('dialog')).toBeHidden()
    await expect(bins).toHaveCount(3)

    await tapTwice(page, page.getByLabel('حذف نقطه 2'), pause)
    await expect(bins).toHaveCount(2)
    await page.getByRole('button', { name: 'بازگرداندن' }).click()
    // The first row may hold any text. The point that was brought back has to stand between its
    // old neighbours, not at the end.
    await expect(page.getByRole('row')).toContainText(['', '0', '4.5', '9'])
    await page.getByRole('button', { name: 'حذف مقطع عرضی 1' }).click()
    await page.getByRole('button', { name: 'بلی، حذف' }).click()
    await expect(bins).toHaveCount(0)
  })

test('two taps on the way back lead to the screen before, also while that one is still fetched', async ({
  page,
}) => {
  await page.goto('/')
  await page.getByRole('button', { name: 'شروع' }).click()
  await page.getByRole('link', { name: 'ثبت نام کنید' }).click()
  await expect(page).toHaveURL('/register')
  await page.reload()
  await page.getByRole('button', { name: 'بازگشت' }).waitFor()
  // Holds the code of the login screen back for a second, so that the second tap, 300 ms after the
  // first, comes while it is still being fetched. If that tap counted as well, it would lead past
  // the login screen to the one before it.
  await page.route(/Login.*js/, async route => {
    await page.waitForTimeout(1000)
    await route.continue()
  })
  await tapTwice(page, page.getByRole('button', { name: 'بازگشت' }), 300)

  await expect(page.getByRole('heading', { name: 'ورود به حساب کاربری' })).toBeVisible()
  await expect(page).toHaveURL('/login')
})
