import { expect, type Page } from '@playwright/test'

// The steps that are the same in every operator's report.

/** Takes the first source that a report offers, or the first one of this name. */
export async function pickSource(page: Page, name = '') {
  await page.getByRole('combobox', { name: 'نام ایستگاه یا منبع' }).fill(name)
  await page.getByRole('listbox').getByRole('option').first().click()
}

export async function startReport(page: Page, tile: string) {
  await page.getByRole('link', { name: tile, exact: true }).click()
  await pickSource(page)
}

/** Enters texts under labels on the open tab, and leaves the last field, so that what follows from it shows. */
export async function enter(page: Page, values: Record<string, string>) {
  for (const [label, value] of Object.entries(values))
    await page.getByLabel(label, { exact: true }).filter({ visible: true }).fill(value)
  await page.keyboard.press('Tab')
}

/** Takes the first choice of every question on the open tab. */
export async function answerChecklist(page: Page) {
  const questions = page.getByRole('tabpanel').getByRole('radiogroup')
  for (const question of await questions.all()) await question.locator('label').first().click()
}

export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click()

export const choose = (page: Page, question: string, answer: string) =>
  page.getByRole('radiogroup', { name: question }).getByText(answer, { exact: true }).click()

/** Takes the last day that the picker offers. Gives the picker, which stays open where it asks for an hour. */
export async function chooseDay(page: Page, label: string) {
  await page.getByLabel(label).filter({ visible: true }).click()
  const picker = page.getByRole('dialog', { name: label })
  await picker.locator('td [role=button]:not([data-disabled])').last().click()
  return picker
}

/** The same, at the hour that the picker shows. */
export async function chooseTime(page: Page, label: string) {
  const picker = await chooseDay(page, label)
  await picker.getByRole('button', { name: 'تایید' }).click()
}

/** Tells of damage on its tab. The report then needs a file. */
export async function reportDamage(page: Page, what: string) {
  await page.getByRole('tab', { name: 'تخریب/سرقت' }).click()
  await page.getByText('گزارش تخریب').click()
  await page.getByText('گزارش اولیه').click()
  await chooseTime(page, 'زمان تقریبی وقوع')
  await page.getByLabel('توضیحات را وارد نمایید', { exact: true }).fill(what)
}

export async function attachMinutes(page: Page, copies = 1) {
  const minutes = { mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') }
  const files = Array.from({ length: copies }, (_, index) => ({ ...minutes, name: `minutes${index}.pdf` }))
  await page.locator('#DocumentSection input[type=file]').setInputFiles(files)
}

/** Lets the device find itself again and again; Chromium's own stand-in loses its position with every new one. */
export const holdPosition = (place: Pick<Page, 'addInitScript'>) =>
  place.addInitScript(() => {
    const coords = { latitude: 36.3, longitude: 59.6, accuracy: 8, altitude: 985.5 }
    const fix = () => ({ coords, timestamp: Date.now() }) as GeolocationPosition
    navigator.geolocation.watchPosition = found => window.setInterval(() => found(fix()), 100)
    navigator.geolocation.clearWatch = clearInterval
  })

/** Photographs the board. Gives its code. */
export async function photographBoard(page: Page) {
  const code = await page.getByText(/^\d(-\d){4}$/).innerText()
  await page.getByRole('button', { name: 'ساعت' }).click()
  await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).click()
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await page.getByAltText('عکس گرفته شده').waitFor()
  return code.replaceAll('-', '')
}

/** Opens the review of a report and accepts it. */
export async function sendReport(page: Page) {
  await page.getByRole('button', { name: 'تایید و ثبت نهایی' }).click()
  await page.getByRole('button', { name: 'تایید و ارسال' }).click()
}

/** Lists the sent reports of a kind, the first one below this branch of the tree. */
export async function listReports(page: Page, branch: string, kind = 'گزارش اندازهگیری') {
  await page.getByRole('link', { name: 'گزارشها' }).click()
  await page.getByRole('combobox', { name: 'نوع گزارش را انتخاب کنید' }).click()
  await page.getByLabel('جستجو در نوع گزارش را انتخاب کنید').fill(branch)
  await page.getByRole('treeitem', { name: kind }).first().click()
}

/** Opens the newest report in a list of the office, and finds these answers in it. */
export async function readNewest(desk: Page, [branch, kind]: [string, string?], answers: string[]) {
  await listReports(desk, branch, kind)
  const isRefresh = (posted: string | null) => Boolean(posted?.includes('Refreshed'))
  const refreshed = desk.waitForResponse(response => isRefresh(response.request().postData()))
  await desk.getByRole('article').first().click()
  await refreshed // until then its buttons come and go
  for (const answer of answers)
    await expect(desk.getByRole('cell', { name: answer, exact: true }).first()).toBeVisible()
}
