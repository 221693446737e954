import type { Locator, Page } from '@playwright/test'
import { choose, enter } from './report.testing'

// The steps of an inspector's visit.

/** Takes the first well of the register, or the first one with this file number. Gives the number. */
export async function pickWell(page: Page, number = '') {
  const search = page.getByRole('combobox', { name: /^کلاسه چاه/ })
  await search.fill(number)
  await page.getByRole('listbox').getByRole('option').first().click()
  return search.inputValue()
}

async function takePhoto(page: Page, place: Locator) {
  await place.click()
  await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).click()
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await place.waitFor({ state: 'detached' })
}

/** Takes the photo that an answer asks for, by the id of its place. */
export const photograph = (page: Page, id: string) => takePhoto(page, page.locator(`button#${id}`))

export const photographVisitor = (page: Page) =>
  takePhoto(page, page.locator('#CameraSection button.photo-box'))

/** Takes the first choice of every open question on the tab, also of those that only follow from others. */
export async function answerAll(page: Page) {
  const open = page.getByRole('tabpanel').locator('[role=radiogroup]:visible:not(:has(:checked))')
  while (await open.count()) await open.first().locator('label').first().click()
}

/** All that is to tell of a well that nobody uses any more, whatever the visit is for. */
export async function visitAbandonedWell(page: Page, number?: string) {
  await pickWell(page, number)
  await page.getByLabel('وضعیت چاه').selectOption('متروکه')
  await choose(page, 'چاه دارای تخلف است؟', 'خیر')
  await enter(page, { توضیحات: 'سالها بدون استفاده' })
  await photograph(page, 'WellImage')
  await photographVisitor(page)
}

export const sendVisit = (page: Page) =>
  page.getByRole('button', { name: 'تایید و ثبت نهایی' }).last().click()
