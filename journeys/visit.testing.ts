import type { Page } from '@playwright/test'

// The steps of an inspector's visit.

/** Takes a choice of a question on the open tab. */
export const choose = (page: Page, question: string, answer: string) =>
  page.getByRole('radiogroup', { name: question, exact: true }).getByText(answer, { exact: true }).click()

/** Takes the first well of the register, or the first one with this file number. */
export async function pickWell(page: Page, number = '') {
  await page.getByRole('combobox', { name: /^کلاسه چاه/ }).fill(number)
  await page.getByRole('listbox').getByRole('option').first().click()
}

/** Takes the photo of a place on the screen. */
export async function photograph(page: Page, id: string) {
  await page.locator(`#${id}`).click()
  await page.getByRole('button', { name: 'گرفتن عکس', exact: true }).click()
  await page.getByRole('button', { name: 'تایید', exact: true }).click()
  await page.locator(`#${id}`).getByAltText('عکس گرفته شده').waitFor()
}

export const openTab = (page: Page, title: string) => page.getByRole('tab', { name: title }).click()

/** Takes the first choice of every open question on the tab, also of those that only follow from others. */
export async function answerAll(page: Page) {
  const open = page.getByRole('tabpanel').locator('[role=radiogroup]:visible:not(:has(:checked))')
  while (await open.count()) await open.first().locator('label').first().click()
}
