import type { Page } from '@playwright/test'
import { MapSourceTypes } from '../src/census/fields/sourceTypes'
import { VeskCache } from '../src/core/page/siteSetting'
import { normalizePersian } from '../src/core/values/text'
import { publishDataset } from '../server/census/census'
import { datasetFile } from '../server/census/datasetFile'
import { createDataset } from '../server/census/rows'
import { expect, test } from './fixtures.testing'
import { installApp } from './install.testing'
import { readStoredDraft } from './storedRows.testing'

/** A well near the office, as the dataset of the census has it. */
function findWell() {
  const { columns, rows } = createDataset('Well', '11', 50)
  const wells = [...rows()].map(row =>
    Object.fromEntries(columns.map((column, place) => [column, row[place]])),
  )
  const well = wells.find(({ lat, owner }) => lat && /[کكیي]/.test(String(owner)))
  if (!well) throw new Error('No well of the first 50 will do.')
  return well
}
const well = findWell()
const owner = normalizePersian(String(well.owner))
const onArabicKeyboard = owner.replaceAll('ی', 'ي').replaceAll('ک', 'ك')

test.use({
  permissions: ['geolocation'],
  geolocation: { latitude: Number(well.lat), longitude: Number(well.lng), accuracy: 8 },
})

const count = (page: Page, wells: number) => page.getByText(`(تعداد ${wells})`)
const toasts = (page: Page) => page.locator('.toasts')

/** Looks a source up by a column and takes the first that is found. */
async function lookUp(page: Page, column: string, text: string) {
  await page.getByRole('button', { name: 'جستجو براساس' }).click()
  await page.getByRole('menuitemradio', { name: column, exact: true }).click()
  await page.getByRole('combobox', { name: column }).fill(text)
  await page.getByRole('listbox').getByRole('option').first().click()
}

test.describe('without a connection', () => {
  test.use({ serviceWorkers: 'allow' })

  test('a surveyor finds a well by its owner on either keyboard, and its twin in the register', async ({
    page,
    user,
  }) => {
    await installApp(page)
    await user.signIn('admin')
    await page.goto('/census/search/Well')
    await expect(count(page, 3000)).toBeVisible()
    await page.getByText('چاه ساماب').click()
    await expect(count(page, 4000)).toBeVisible()

    await user.goOffline()
    await page.reload()
    await expect(count(page, 3000)).toBeVisible()
    for (const typed of [owner, onArabicKeyboard]) {
      await page.getByRole('combobox', { name: 'نام مالک فعلی' }).fill(typed)
      await expect(page.getByRole('listbox').getByRole('option').first()).toContainText(well.owner as string)
    }
    await lookUp(page, 'شماره پروانه بهرهبرداری', String(well.license))
    await page.getByRole('button', { name: 'منبع اصلی' }).click()
    await page.getByText('چاه ساماب').click()
    await expect(count(page, 4000)).toBeVisible()
    await lookUp(page, 'شماره پروانه بهرهبرداری', String(well.license))
    await page.getByRole('button', { name: 'منبع منطبق' }).click()
    await expect(toasts(page)).toContainText('منبع با موفقیت اضافه گردید')
    const twin = expect.objectContaining({ type: 'Samab' })
    await expect.poll(() => page.evaluate(readStoredDraft, 'Well')).toMatchObject({ other: [twin] })

    await page.reload()
    await expect(page.locator('.chosen-source')).toHaveCount(2)
    await expect(page.locator('.chosen-source.is-main')).toContainText(String(well.license))
  })
})

test('a download that breaks off is told, and a damaged or outdated file mends itself', async ({
  page,
  user,
  office,
}) => {
  await user.signIn('admin')
  office.spoilAnswers({ path: '/census/42/11.vesk', answer: 'silence', times: 1 })
  await page.goto('/census/search/Well')
  await expect(page.getByRole('alert')).toContainText('دریافت چاههای آماربرداری با خطا مواجه شد')
  await page.getByRole('button', { name: 'تلاش دوباره' }).click()
  await expect(count(page, 3000)).toBeVisible()

  await page.evaluate(async name => {
    const cache = await caches.open(name)
    for (const request of await cache.keys()) await cache.put(request, new Response('damaged'))
  }, VeskCache)
  await page.reload()
  await expect(count(page, 3000)).toBeVisible()

  publishDataset(office.data, 'Well', '11', datasetFile(createDataset('Well', '11', 77)))
  const renewal = page.waitForResponse(
    response => response.request().method() === 'GET' && /vesk$/.test(response.url()),
  )
  await page.reload()
  await expect(count(page, 3000)).toBeVisible()
  await (await renewal).finished()
  await page.waitForTimeout(500) // until it is kept
  await page.reload()
  await expect(count(page, 77)).toBeVisible()
})

test('the position button leads to the wells around the surveyor, and a tap picks one', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await page.goto('/census/map/Well')
  const isReady = () => expect(page.getByText('در حال افزودن منابع')).toBeHidden()
  await page.getByRole('button', { name: 'موقعیت من', exact: true }).click()
  await isReady()
  for (let steps = 0; steps < 4; steps++) await page.getByRole('button', { name: 'بزرگ نمایی' }).click()
  await page.waitForTimeout(1000) // the map is drawn on a canvas that tells nothing
  await page.locator('.map-box').click()

  const popup = page.getByRole('dialog', { name: 'اطلاعات و مشخصات' })
  await expect(popup).toContainText(String(well.license))
  await popup.getByRole('button', { name: 'منبع اصلی' }).click()
  await page.getByRole('button', { name: 'منابع انتخاب شده' }).click()
  await expect(page.getByRole('dialog', { name: 'منابع انتخاب شده' }).locator('.chosen-source')).toHaveCount(
    1,
  )
})

test('a visit on the map asks before it takes the place of a survey that was begun', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await page.goto('/census/Well')
  await page.getByLabel('زون UTM چاه').fill('40')
  await page.keyboard.press('Tab')
  await page.waitForTimeout(500) // until the device has it
  await page.goto('/census/maps')
  const sources = page.getByRole('button', { name: 'منابع', exact: true })
  await sources.click()
  await page.getByText('چاههای آماربرداری', { exact: true }).click()
  await sources.click()
  await page.getByRole('button', { name: 'موقعیت من', exact: true }).click()
  await expect(page.getByText('در حال افزودن منابع')).toBeHidden()
  for (let steps = 0; steps < 4; steps++) await page.getByRole('button', { name: 'بزرگ نمایی' }).click()
  await page.waitForTimeout(1000)

  const visit = async (answer: string) => {
    await page.locator('.map-box').click()
    await page.getByRole('button', { name: 'ثبت بازدید' }).click()
    await page.getByRole('dialog', { name: 'عدم ثبت تغییرات' }).getByText(answer, { exact: true }).click()
  }
  await visit('انصراف')
  await expect(page).toHaveURL('/census/maps')
  await visit('بلی، خروج')
  await expect(page.locator('.chosen-source.is-main')).toContainText(String(well.license))
  await expect(page.getByLabel('زون UTM چاه')).toHaveValue('')
})

test('of nine types that the office ticks eight show, and a county tells how many lie in it', async ({
  page,
  user,
}) => {
  await user.signIn('admin')
  await page.goto('/census/maps')
  await page.getByRole('button', { name: 'لایه ها' }).click()
  await page.getByText('مرز شهرستان').click()
  const sources = page.getByRole('button', { name: 'منابع', exact: true })
  await sources.click()
  await page.getByText('بدون محدودیت').click()
  const titles = Object.values(MapSourceTypes).map(({ many }) => many)
  for (const title of titles) await page.getByText(title, { exact: true }).click()
  await sources.click()
  await expect(toasts(page)).toContainText('دریافت سد با خطا مواجه شد', { timeout: 60_000 })
  await expect(page.getByText('در حال افزودن منابع')).toBeHidden()

  for (let steps = 0; steps < 5; steps++) await page.getByRole('button', { name: 'کوچک نمایی' }).click()
  const popup = page.getByRole('dialog', { name: 'شهرستان' })
  // Between the marks of the sources, which a test can't see on the canvas. A mark opens its own dialog.
  const mark = page.getByRole('dialog', { name: 'اطلاعات و مشخصات' })
  await expect(async () => {
    if (await mark.isVisible()) await mark.getByRole('button', { name: 'بازگشت' }).click()
    const position = { x: 20 + Math.random() * 280, y: 20 + Math.random() * 400 }
    await page.locator('.map-box').click({ position, timeout: 500 })
    await expect(popup).toBeVisible({ timeout: 1000 })
  }).toPass()
  for (const title of titles.filter(title => title !== 'سد'))
    await expect(popup.getByRole('row', { name: title })).toContainText(/[1-9]/)
  await popup.getByRole('button', { name: 'مشاهده روی نقشه' }).click()
  await expect(popup).toBeHidden()
})
