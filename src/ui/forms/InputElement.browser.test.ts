/*
 * Mounts the field control in a real browser and checks what a form would hold against what its
 * user sees. `show` wires the control to a reactive value that its update event writes back, so
 * each entry makes the full round trip from control to form and back. The spies in `events` are
 * shared by the tests and emptied between them, and the locators look their element up anew at
 * each use. Most tests act as a user would, by typing, tabbing and tapping, and then read the
 * stored value at once but wait for the page.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, reactive } from 'vue'
import '@/ui/styles/index.css'
import type { FieldDefinition } from './fieldDefinition'
import InputElement from './InputElement.vue'

const events = {
  ChangeEvent: vi.fn(),
  ChangeID: vi.fn(),
  LabelClicked: vi.fn(),
  WarningClicked: vi.fn(),
}
// The exact call counts below depend on this, since the same four spies serve each test.
beforeEach(() => vi.clearAllMocks())

/** Shows one field, and hands out what a form would hold of it. */
async function show(EData: FieldDefinition, value = '') {
  // An object rather than a bare string, so that a test which holds the result sees later updates
  // through `stored.value`.
  const stored = reactive({ value })
  // The value is read inside the render function, so an update draws the control again. `EData` is
  // spread last and may replace the default label and type.
  await render(() =>
    h(InputElement<string>, {
      modelValue: stored.value,
      EData: { label: 'فیلد', type: 'text', ...EData },
      'onUpdate:modelValue': (next: string) => (stored.value = next),
      onChangeEvent: events.ChangeEvent,
      onChangeID: events.ChangeID,
      onLabelClicked: events.LabelClicked,
      onWarningClicked: events.WarningClicked,
    }),
  )
  return stored
}

const field = page.getByLabelText('فیلد')
const clear = page.getByRole('button', { name: 'پاک کردن' })

it('stores a text when the user leaves it, and empties it with the cross', async () => {
  const stored = await show({ inputmode: 'decimal' })

  // Blanks, Persian digits and the Persian decimal mark together: ' ۱۲٫۵ ' must become '12.5'. The
  // mark turns into a point only because `inputmode` says that the field holds a number.
  await field.fill(' ۱۲٫۵ ')
  // Filling alone stores nothing in such a field; leaving it does.
  expect(stored.value).toBe('')
  await userEvent.tab()
  expect(stored.value).toBe('12.5')
  expect(events.ChangeEvent).toHaveBeenCalledExactlyOnceWith('12.5')
  await expect.element(field).toHaveValue('12.5')

  await clear.click()
  expect(stored.value).toBe('')
  await expect.element(field).toHaveFocus()
  await expect.element(clear).not.toBeInTheDocument()
})

it('hands a long text on whenever its typing rests, and leaves it as it is typed', async () => {
  const stored = await show({ type: 'textarea' })
  await field.fill('باد شدید ')
  // Polled, because nothing here ends the entry: the value arrives by itself after a pause, with
  // its trailing blank trimmed.
  await expect.poll(() => stored.value).toBe('باد شدید')
  // The blank stays in the field, or the next word would stick to the last one when the user types
  // on.
  await expect.element(field).toHaveValue('باد شدید ')
})

it('runs a code from left to right while it is typed, at its place, and no text with Persian words', async () => {
  await show({})
  await field.click()
  await userEvent.keyboard('98-RH-1245')
  await expect.element(field).toHaveAttribute('dir', 'ltr')
  await expect.element(field).toHaveStyle({ textAlign: 'right' })
  // Two steps left from the end put the caret between 2 and 4 of 1245, so the 3 makes it 12345.
  await userEvent.keyboard('{ArrowLeft}{ArrowLeft}3')
  await expect.element(field).toHaveValue('98-RH-12345')
  await field.fill('98-RH قدیمی')
  await expect.element(field).not.toHaveAttribute('dir')
})

/** Copies a text in another field, and pastes it into this one. */
async function paste(text: string) {
  // Copying takes what is selected on the page, so the text needs an element of its own for a
  // moment. It is gone again before the field is clicked.
  const other = document.body.appendChild(document.createElement('textarea'))
  other.value = text
  other.select()
  await userEvent.copy()
  other.remove()
  await field.click()
  await userEvent.paste()
}

it('takes out of a pasted number what nobody sees before it cuts it, and tells what was cut', async () => {
  const stored = await show({ maxlength: 13 })
  const limit = page.getByRole('status')

  // Thirteen digits, two blanks and two invisible direction marks make 17 characters. Cut to 13
  // before cleaning, the text would lose its last two digits; cleaned first, it fits exactly and
  // no limit is reported.
  await paste('\u202a 2145800012340 \u202c')
  await expect.element(field).toHaveValue('2145800012340')
  await expect.element(limit).not.toBeInTheDocument()
  await userEvent.tab()
  expect(stored.value).toBe('2145800012340')

  await field.click()
  // A fourteenth digit finds no room, which brings up the message; taking one away ends it.
  await userEvent.keyboard('7')
  await expect.element(limit).toHaveTextContent('13 از 13')
  await userEvent.keyboard('{Backspace}')
  await expect.element(limit).not.toBeInTheDocument()
})

it('offers special values by keyboard and shows their names', async () => {
  const stored = await show({ options: { '-1000': 'ندارد', '-1003': 'نامشخص' } }, '-1000')
  await expect.element(field).toHaveValue('ندارد')
  const button = page.getByRole('button', { name: 'گزینه‌ها' })

  button.element().focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('option', { name: 'ندارد' })).toBeVisible()
  // Keys such as '-1000' keep the order in which they are written, so one step down from 'ندارد'
  // leads to 'نامشخص'.
  await userEvent.keyboard('{ArrowDown}{Enter}')

  await expect.element(field).toHaveValue('نامشخص')
  expect(stored.value).toBe('-1003')
  // The entries of a code table have no id, so the event carries null.
  expect(events.ChangeID).toHaveBeenCalledExactlyOnceWith(null)
  await expect.element(button).toHaveFocus()
})

it('changes the unit of what is shown, and stores the next value in the first unit', async () => {
  const units = [
    { name: 'میکرو زیمنس', unit: 1 },
    { name: 'میلی زیمنس', unit: 1000 },
  ]
  const stored = await show({ units }, '1500')

  await page.getByLabelText('واحد').selectOptions('میلی زیمنس')
  // Only the reading changes: 1500 / 1000 = 1.5, while the stored value stays in the first unit.
  await expect.element(field).toHaveValue('1.5')
  expect(stored.value).toBe('1500')

  await field.fill('2')
  await userEvent.tab()
  // The chosen unit also counts for what is typed next: 2 * 1000 = 2000.
  expect(stored.value).toBe('2000')
})

it('finds the value behind a suggestion that the user takes', async () => {
  const stored = await show({ datalist: [{ name: 'مریم احمدی', value: 'u7', id: 7 }] })

  await field.fill('مریم احمدی')
  await userEvent.tab()

  // The typed name matches the label of the suggestion, so its value is stored and its id goes out
  // with `ChangeID`, while the field goes on showing the name.
  expect(stored.value).toBe('u7')
  expect(events.ChangeID).toHaveBeenCalledExactlyOnceWith(7)
  await expect.element(field).toHaveValue('مریم احمدی')
})

it('offers the choices of a select in their order, and only those with a label', async () => {
  // JavaScript lists the keys of this table as 1, 2, however they are written, so only `orders`
  // can put 2 first. Its 3 has no label and is dropped.
  const stored = await show({ type: 'select', options: { 2: 'ب', 1: 'الف' }, orders: [2, 1, 3] })
  const options = [...field.element().querySelectorAll('option')].map(option => option.text)
  expect(options).toEqual(['انتخاب کنید', 'ب', 'الف'])

  await field.selectOptions('ب')
  expect(stored.value).toBe('2')
})

it('takes a tile back at the second tap, and moves between tiles by arrow keys', async () => {
  const stored = await show({ type: 'checklist', options: ['سالم', 'معیوب'] })

  await page.getByText('سالم').click()
  expect(stored.value).toBe('سالم')
  await userEvent.keyboard('{ArrowLeft}')
  expect(stored.value).toBe('معیوب')
  // A browser doesn't clear a radio button that is tapped again, so the control has to do this
  // itself.
  await page.getByText('معیوب').click()
  expect(stored.value).toBe('')
  await expect.element(page.getByRole('radio', { name: 'معیوب' })).not.toBeChecked()
  // Tiles report through the model alone, even though the value changed three times.
  expect(events.ChangeEvent).not.toHaveBeenCalled()
})

it('clears the tick of a choice that another one excludes', async () => {
  const stored = await show({ type: 'multiselect', bitmask: true, options: ['A', 'B', 'N'], single: ['N'] })

  await page.getByText('A').click()
  await page.getByText('B').click()
  // Each choice has the bit of its place: A is 1, B is 2 and N is 4, so A and B give 3.
  expect(stored.value).toBe('3')
  await page.getByText('N').click()
  expect(stored.value).toBe('4')
  await page.getByText('A').click()
  // N is still chosen and lets nothing join it, so tapping A leaves 4.
  expect(stored.value).toBe('4')
  // The browser ticks the box on the tap, but the stored value is 4 before and after. The tick
  // therefore has to be cleared without a change of the value.
  await expect.element(page.getByRole('checkbox', { name: 'A' })).not.toBeChecked()
})

it('shows a password only on demand', async () => {
  await show({ type: 'password' }, 'secret')
  const eye = page.getByRole('button', { name: 'نمایش گذرواژه' })

  await expect.element(field).toHaveAttribute('type', 'password')
  await eye.click()
  await expect.element(field).toHaveAttribute('type', 'text')
})

it('can be read but not changed when it is locked', async () => {
  await show({ readonly: true, options: ['خشک'] }, '12')

  await expect.element(field).toHaveAttribute('readonly')
  // Neither the cross nor the button of the options may be there, although the field has both a
  // value and options.
  expect(page.getByRole('button').elements()).toEqual([])
})

it('tells of taps on its caption and warning, and draws both as plain text', async () => {
  await show({ label: '<b>فیلد</b>', warning: { text: 'اختلاف <i>زیاد</i>' } }, '12')

  // The locator looks for the tags as visible characters, so it finds nothing if the label is
  // drawn as markup.
  await page.getByText('<b>فیلد</b>').click()
  expect(events.LabelClicked).toHaveBeenCalledExactlyOnceWith('12')
  await page.getByRole('button', { name: 'اختلاف <i>زیاد</i>' }).click()
  expect(events.WarningClicked).toHaveBeenCalledExactlyOnceWith('12')
})
