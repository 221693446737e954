/*
 * Types into the plate field as a user does and checks where the focus goes, what onChangeData
 * reports and which box is marked as wrong. The reported list stays empty until all four parts are
 * valid; the second argument tells an untouched plate from one that was begun.
 */
import { expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import '@/ui/styles/index.css'
import LicensePlate from './LicensePlate.vue'

const threeDigits = page.getByLabelText('سه رقم پلاک')
const region = page.getByLabelText('کد منطقه پلاک')

it('leads through its parts, and reports the plate once it is whole', async () => {
  const onChangeData = vi.fn()
  await render(LicensePlate, { props: { EData: { label: 'پلاک ماشین' }, onChangeData } })
  expect(onChangeData).toHaveBeenLastCalledWith([], false)

  // The letter between the digits is dropped and the digits are converted, so this box holds 12.
  await userEvent.type(page.getByLabelText('پلاک ماشین'), '۱ب۲')
  await page.getByRole('option', { name: 'الف' }).click()
  await expect.element(threeDigits).toHaveFocus()
  await userEvent.keyboard('345')
  await expect.element(region).toHaveFocus()
  await userEvent.keyboard('3')
  // A region needs two digits, so 3 alone gives an empty list for a plate that was begun.
  expect(onChangeData).toHaveBeenLastCalledWith([], true)
  await userEvent.keyboard('6')
  expect(onChangeData).toHaveBeenLastCalledWith(['36', '12', 'الف', '345'], true)

  // Two strokes empty the region; the third, in the empty box, only moves the focus back and
  // leaves 345 whole.
  await userEvent.keyboard('{Backspace}{Backspace}{Backspace}')
  await expect.element(threeDigits).toHaveFocus()
  await expect.element(threeDigits).toHaveValue('345')
  expect(onChangeData).toHaveBeenLastCalledWith([], true)
})

it.each([
  { typed: '34', box: threeDigits, because: 'it is too short' },
  { typed: '000', box: threeDigits, because: 'no plate has it' },
  { typed: '05', box: region, because: 'no region has it' },
])('marks "$typed" alone, since $because', async ({ typed, box }) => {
  // All parts are valid at first, so just the refilled box can be wrong. The message has to wait
  // until that box loses the focus.
  const InitData = '["36","12","ب","345"]'
  const EData = { label: 'پلاک ماشین', required: true }
  await render(LicensePlate, { props: { EData, InitData, Err: 'پلاک صحیح نیست' } })
  await userEvent.fill(box, typed)
  await expect.element(page.getByText('پلاک صحیح نیست')).not.toBeInTheDocument()
  ;(document.activeElement as HTMLElement).blur()

  await expect.element(page.getByText('پلاک صحیح نیست')).toBeVisible()
  const marked = [...document.querySelectorAll('input')].filter(({ ariaInvalid }) => ariaInvalid === 'true')
  expect(marked).toEqual([box.element()])
})
