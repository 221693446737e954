/*
 * Drives the dialog of `WellType` in a real browser, from opening it to the well that it hands
 * back. `show` plays the parent: it passes `state` in as props and stores what the component
 * emits, so the tests can read the confirmed well there. Refusals are read from the shared list of
 * toasts.
 */
import { beforeEach, expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, reactive } from 'vue'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import '@/ui/styles/index.css'
import WellType from './WellType.vue'
import { wellTypeQuestions, type MeasuredWell } from './wellType'

const dialog = page.getByRole('dialog')
const button = (name: string) => page.getByRole('button', { name, exact: true })
const count = dialog.getByLabelText('تعداد چاه های مشاهده ای')
const label = dialog.getByLabelText('بارکد چاه مشاهده ای را اسکن و یا وارد کنید')
const told = () => toasts.map(({ text }) => text)

/** The card of a new test, with its dialog open. */
async function show() {
  const state = reactive({ well: wellTypeQuestions.empty, TimeValid: true })
  // Storing the emitted well redraws the component with it, as a parent with a two-way binding
  // would.
  const onPumpingWellType = (well: MeasuredWell) => (state.well = well)
  await render(() =>
    h(WellType, { PumpingWellType: state.well, TimeValid: state.TimeValid, onPumpingWellType }),
  )
  await page.getByRole('button', { name: 'بارکد مشخص نیست !!!' }).click()
  return state
}

beforeEach(() => {
  loadPage()
  // Empties the shared array in place, since the page and `told` hold on to the same one.
  toasts.length = 0
})

it('makes the barcode of a pumping well', async () => {
  const state = await show()
  await count.fill('2')
  await userEvent.tab()
  await button('تایید').click()
  // The barcode is still empty, and its field is disabled for a pumping well, so the button that
  // makes one is the way on.
  expect(told()).toEqual(['اطلاعات ورودی ناقص است'])

  await button('ساخت بارکد').click()
  await button('تایید').click()
  await expect.element(dialog).not.toBeInTheDocument()
  expect(state.well).toMatchObject({ well_pump_type: 'چاه پمپاژ', pizo_number: '2' })
  expect(state.well.barcode).toMatch(/^[1-9]\d{11}0$/)
})

it('takes the barcode of an observation well from its label, and waits for the position', async () => {
  const state = await show()
  await dialog.getByText('چاه مشاهده ای', { exact: true }).click()
  // Ends in 0 and so belongs to a pumping well. The rules in `wellTypeQuestions` let it pass for
  // an observation well, so this refusal comes from the dialog itself.
  await label.fill('1798819071120')
  await userEvent.tab()
  await button('تایید').click()
  expect(told()).toEqual(['بارکد مربوط به چاه مشاهده ای نیست'])

  await label.fill('1798819071125')
  await userEvent.tab()
  state.TimeValid = false
  await button('تایید').click()
  // The toast of the first refusal may still be in the list, so the whole list isn't compared.
  expect(told()).toContain('موقعیت مکانی در دسترس نیست')
  // The dialog stays open with its entry, and the next attempt needs no typing.
  await expect.element(label).toHaveValue('1798819071125')

  state.TimeValid = true
  await button('تایید').click()
  expect(state.well).toEqual({
    well_pump_type: 'چاه مشاهده ای',
    pizo_number: '',
    barcode: '1798819071125',
  })
})

it('forgets what was not confirmed', async () => {
  const state = await show()
  await count.fill('2')
  await userEvent.tab()
  await button('انصراف').click()
  await page.getByRole('button', { name: 'بارکد مشخص نیست !!!' }).click()
  await expect.element(count).toHaveValue('')
  // The count lived in the dialog alone: cancelling emits nothing, and opening again starts from
  // the stored well.
  expect(state.well).toEqual(wellTypeQuestions.empty)
})
