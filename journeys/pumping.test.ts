/*
 * Plays one long job in the field: a step test at a pumped well is begun offline, loses its
 * position and its tab, waits while an observation well is measured, and is then resumed. The
 * helpers feed the browser positions until the app trusts them, and answer whatever a section
 * still marks as missing. Both tests are saved on the device or sent through the same final step.
 * At the end the payloads at the office are reduced to their readings and compared.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, test } from './fixtures.testing'
import { installApp } from './install.testing'
import { enter } from './report.testing'

// Service workers are allowed because a new tab later opens the app while the connection is cut.
test.use({
  serviceWorkers: 'allow',
  permissions: ['geolocation'],
  geolocation: { latitude: 36.3, longitude: 59.6, accuracy: 8 },
})

/** The clock offers it while it trusts the device, also behind a dialog. */
const trust = (page: Page) =>
  page.getByRole('button', { name: 'موقعیت مکانی دستگاه', exact: true, includeHidden: true })

/** A browser proves a place only after some fixes. This one reports a failure before each, from which the app recovers. */
async function findPosition(page: Page) {
  // `toPass` repeats the whole block until the button shows. Each round sends eight fixes, from
  // 36.30000 to 36.30007 degrees north. A step is about a metre, so together they stay within the
  // stated accuracy of 8 metres.
  await expect(async () => {
    for (let fix = 0; fix < 8; fix++) {
      await page.context().setGeolocation({ latitude: 36.3 + fix / 1e5, longitude: 59.6, accuracy: 8 })
      await page.waitForTimeout(100)
    }
    await expect(trust(page)).toBeVisible({ timeout: 8000 })
  }).toPass()
}

/** Takes the last day that the picker offers, at the time that it shows. */
async function chooseTime(page: Page, label: string) {
  await page.getByRole('combobox', { name: label }).filter({ visible: true }).first().click()
  const picker = page.getByRole('dialog', { name: label })
  await picker.locator('td [role=button]:not([data-disabled])').last().click()
  await picker.getByRole('button', { name: 'تایید' }).click()
}

/** Gives some answer to everything that the open tab of a section still asks for. */
async function answerTab(page: Page, section: Locator) {
  const missing = section.locator('.field.is-missing').filter({ visible: true })
  // Counted afresh in each round, since an answer can bring up further questions or settle others.
  // The loop ends when no visible field is marked.
  while (await missing.count()) {
    // A locator is looked up anew at each use, so `missing.first()` would jump to the next field
    // as soon as this one is answered. The id pins the field down.
    const field = section.locator(`[id="${await missing.first().getAttribute('id')}"]`)
    const label = await field.locator('label').first().innerText()
    if (await field.locator('select').count()) await field.locator('select').selectOption({ index: 1 })
    else if (await field.getByRole('radio').count()) await field.locator('.choice').first().click()
    else if (await field.getByRole('combobox').count()) await chooseTime(page, label.trim())
    else {
      // Labels that begin with one of these names get a word, all other inputs the number 12. A
      // label starting with 'نام پیمانکار' gets 'ندارد', for example.
      await field.locator('input').fill(/^نام (مشاور|پیمانکار|انجمن|و نام)/.test(label) ? 'ندارد' : '12')
      await page.keyboard.press('Tab')
    }
    // Without this wait the next round could find the same field still marked and answer it twice.
    await expect(field).not.toHaveClass(/is-missing/)
  }
}

async function answerAll(page: Page, sections: string[]) {
  for (const id of sections) {
    const section = page.locator(`#${id}`)
    // `answerTab` sees visible fields only, so each tab has to be opened first. A section without
    // tabs gets no answers here.
    for (const tab of await section.getByRole('tab').all()) {
      await tab.click()
      await answerTab(page, section)
    }
  }
}

const dialog = (page: Page) => page.getByRole('dialog')
const confirm = (page: Page) => dialog(page).getByRole('button', { name: 'تایید و اضافه کردن' }).click()

async function saveFinally(page: Page) {
  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  await dialog(page).getByRole('button', { name: 'بلی، ثبت نهایی' }).click()
  // Reaching this address shows that the form let go of the test, not that the office has it: the
  // first call happens offline.
  await expect(page).toHaveURL('/ground')
}

const distrust = (page: Page) => dialog(page).getByText('زمان و یا مکان دستگاه قابل اعتماد نیست')

async function beginDrawdown(page: Page, method: string) {
  await page.getByRole('tab', { name: 'رفت' }).click()
  await page.getByText(method).click()
  await enter(page, { 'عمق سطح آب قبل از شروع پمپاژ (متر)': '12.5' })
  await chooseTime(page, 'زمان شروع آزمایش رفت')
}

/**
 * The part of the sent data that the final comparison reads.
 */
interface Phase {
  Items: Record<string, string>[]
}

test('a step test outlasts a lost position, a closed tab and the reading of another well', async ({
  page: firstPage,
  user,
  office,
}) => {
  // Installing needs the connection, so it comes before the device goes offline.
  await installApp(firstPage)
  await user.signIn('operator')
  await firstPage.getByRole('link', { name: 'آبهای زیرزمینی' }).click()
  await firstPage.getByRole('link', { name: 'آزمایش پمپاژ' }).click()
  await findPosition(firstPage)
  // The connection stays cut until the step test is ready for its final save. Until then both
  // tests live on the device alone.
  await user.goOffline()

  await firstPage.getByRole('button', { name: 'چاه پمپاژ' }).click()
  await firstPage.getByRole('button', { name: 'ساخت بارکد' }).click()
  await enter(firstPage, { 'تعداد چاه های مشاهده ای': '1' })
  await firstPage.getByRole('button', { name: 'تایید', exact: true }).click()
  await firstPage.getByRole('tab', { name: 'عکس' }).click()
  await firstPage.getByRole('button', { name: 'با لمس این کادر' }).click()
  await firstPage.getByRole('button', { name: 'گرفتن عکس', exact: true }).click()
  await firstPage.getByRole('button', { name: 'تایید', exact: true }).click()
  await firstPage.getByAltText('عکس گرفته شده').waitFor()
  await firstPage.getByRole('tab', { name: 'رفت' }).click()
  await enter(firstPage, { 'عمق سطح آب قبل از نصب منصوبات (متر)': '12.4' })
  await beginDrawdown(firstPage, 'پمپاژ با دبی متغیر(پله ای)')

  await firstPage.getByRole('button', { name: 'افزودن اندازه گیری' }).click()
  await chooseTime(firstPage, 'زمان شروع پله اول')
  const opening = { 'عمق سطح آب در شروع پله اول (متر)': '12.5', 'دور موتور (RPM)': '1200' }
  await enter(firstPage, { ...opening, 'عمق سطح آب (متر)': '14' })
  await confirm(firstPage)

  const depth = dialog(firstPage).getByLabel('عمق سطح آب (متر)', { exact: true })
  await depth.fill('15')
  await firstPage.context().clearPermissions()
  await expect(distrust(firstPage)).toBeVisible()
  // Pressed while the warning shows, this must neither take the reading nor clear it. The 15 stays
  // in its field and is confirmed once the position is trusted again.
  await confirm(firstPage)
  await expect(depth).toHaveValue('15')
  await firstPage.context().grantPermissions(['geolocation'])
  await expect(distrust(firstPage)).toBeHidden({ timeout: 20_000 })
  await confirm(firstPage)

  // Number 3 proves that the second reading was taken once, despite two presses.
  await expect(dialog(firstPage).getByRole('heading')).toContainText('شماره 3')
  await dialog(firstPage).getByText('پله دوم').click()
  await enter(firstPage, { 'عمق سطح آب در شروع پله دوم (متر)': '15', 'عمق سطح آب (متر)': '18' })
  await firstPage.waitForTimeout(500) // until the device has it
  // The third reading is typed but not confirmed. It has to survive the closing of the tab.
  await firstPage.close()

  const page = await firstPage.context().newPage()
  await page.goto('/ground/pumps')
  await page.getByRole('button', { name: 'گزارش جدید' }).click()
  await findPosition(page)
  await page.getByRole('button', { name: 'چاه پمپاژ' }).click()
  await dialog(page).getByText('چاه مشاهده ای', { exact: true }).click()
  // The code also tells the two tests apart in the list further down.
  await enter(page, { 'بارکد چاه مشاهده ای را اسکن و یا وارد کنید': '1798819071125' })
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await beginDrawdown(page, 'پمپاژ با دبی ثابت')
  await page.getByRole('button', { name: 'افزودن اندازه گیری' }).click()
  for (const reading of ['12.6', '12.7']) {
    await enter(page, { 'عمق سطح آب (متر)': reading })
    await confirm(page)
  }
  await page.getByRole('button', { name: 'خروج' }).click()
  await answerAll(page, ['MainSection'])
  await saveFinally(page)

  await page.getByRole('link', { name: 'آزمایش پمپاژ' }).click()
  await page.getByRole('article').filter({ hasText: '1798819071125' }).getByRole('button').first().click()
  // Opening the other well's entry and backing out must leave the unfinished step test alone.
  await dialog(page).getByRole('button', { name: 'انصراف' }).click()
  await page.getByRole('article').filter({ hasNotText: '1798819071125' }).getByRole('button').first().click()
  // The unconfirmed 18 from the closed tab is back.
  await expect(dialog(page).getByLabel('عمق سطح آب (متر)', { exact: true })).toHaveValue('18')
  await findPosition(page)
  // The tab was closed before step two got its starting time, so it is given here.
  await chooseTime(page, 'زمان شروع پله دوم')
  await expect(distrust(page)).toBeHidden()
  await confirm(page)
  await page.getByRole('button', { name: 'خروج' }).click()
  await answerAll(page, ['MainSection', 'Well_Action', 'Well_Project', 'Well_Persons'])

  await page.context().setOffline(false)
  await saveFinally(page)
  // The observation well was saved offline and goes up by itself, next to the step test.
  await expect.poll(() => office.data.projects.length).toBe(2)

  const tests = office.data.projects.map(({ saves, fields, files }) => {
    const went: Phase = JSON.parse(fields.total_data ?? '').went
    // Joins step and depth, so the second step's reading becomes '2:18'. A test at constant rate
    // has an empty step, which gives ':12.6'.
    const readings = went.Items.map(({ step, water_depth }) => `${step}:${water_depth}`)
    return [fields.submit_type, saves, readings, files.map(({ field }) => field)]
  })
  expect(tests).toHaveLength(2)
  // `toContainEqual` leaves open which test arrives first. The 1 says that each was saved once,
  // and only the step test carries a photograph.
  expect(tests).toContainEqual(['Final', 1, ['1:14', '1:15', '2:18'], ['cover_image']])
  expect(tests).toContainEqual(['Final', 1, [':12.6', ':12.7'], []])
})
