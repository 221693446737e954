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
  expect(onChangeData).toHaveBeenLastCalledWith([])

  await userEvent.type(page.getByLabelText('پلاک ماشین'), '۱۲')
  await page.getByRole('option', { name: 'الف' }).click()
  await expect.element(threeDigits).toHaveFocus()
  await userEvent.keyboard('345')
  await expect.element(region).toHaveFocus()
  await userEvent.keyboard('3')
  expect(onChangeData).toHaveBeenLastCalledWith([])
  await userEvent.keyboard('6')
  expect(onChangeData).toHaveBeenLastCalledWith(['36', '12', 'الف', '345'])

  await userEvent.keyboard('{Backspace}{Backspace}{Backspace}')
  await expect.element(threeDigits).toHaveFocus()
  await expect.element(threeDigits).toHaveValue('345')
  expect(onChangeData).toHaveBeenLastCalledWith([])
})

it('marks a number that was left too short, not one that nobody touched', async () => {
  await render(LicensePlate)
  await userEvent.type(threeDigits, '34')
  await userEvent.tab()

  await expect.element(threeDigits).toHaveAttribute('aria-invalid', 'true')
  await expect.element(region).toHaveAttribute('aria-invalid', 'false')
})
