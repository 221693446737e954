/*
 * Drives the pickers for one time and for a start with a stop in a real browser, by labels, roles
 * and keys, under a clock that stands still. What a picker emits goes into reactive data and comes
 * back as its value, so the tests check both the stored Gregorian text and the Jalali text on the
 * screen. The clock and the list of toasts are shared and are set anew before each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { defineComponent, h, reactive } from 'vue'
import { toasts } from '@/core/page/toast'
import type { FieldDefinition } from '@/ui/forms/fieldDefinition'
import { FormMixins } from '@/ui/forms/useFormMixins'
import '@/ui/styles/index.css'
import DateTimeElement from './DateTimeElement.vue'
import StartStop from './StartStop.vue'

const time = {
  type: 'datetime',
  format: 'YYYY-MM-DD HH:mm:ss',
  display: 'dddd jDD jMMMM jYYYY ساعت HH:mm',
} as const
const date = { type: 'date', format: 'YYYY-MM-DD', display: 'jYYYY/jMM/jDD' } as const

const setClock = (now: string) => vi.setSystemTime(new Date(now))

beforeEach(() => {
  toasts.length = 0
  // Only `Date` is faked. Real timers must keep running, because the retrying expectations and the
  // page itself wait on them.
  vi.useFakeTimers({ toFake: ['Date'] })
  setClock('2024-05-10 06:30:20') // 21 Ordibehesht 1403, a Friday
})
afterEach(() => vi.useRealTimers())

/**
 * The match is exact so that a longer label containing this word is not taken for the field.
 */
const field = page.getByLabelText('زمان', { exact: true })
const dialog = page.getByRole('dialog')
/** A day of Ordibehesht. */
const day = (number: number) => dialog.getByRole('button', { name: ` ${number} اردیبهشت ` })

async function show(EData: FieldDefinition, value = '', bounds = {}) {
  // `stored` is reactive and read inside the render function, so an emitted value reaches the
  // element again as its `modelValue`, as it would in a form.
  const stored = reactive({ value, ...bounds })
  await render(() =>
    h(DateTimeElement, {
      ...stored,
      modelValue: stored.value,
      EData: { label: 'زمان', ...EData },
      'onUpdate:modelValue': (next: string) => (stored.value = next),
    }),
  )
  return stored
}

describe('a field for one time', () => {
  it('is filled by keyboard alone, in the Jalali calendar', async () => {
    const stored = await show({ ...date, str: 'years', min: 50, max: 0 })

    field.element().focus()
    await userEvent.keyboard('{Enter}')
    await expect.element(day(21)).toHaveFocus()
    // The calendar runs from right to left, so the right arrow goes one day back, from 21 to 20,
    // and the up arrow one week back, to 13. That is 2 May.
    await userEvent.keyboard('{ArrowRight}{ArrowUp}{Enter}')

    await expect.element(dialog).not.toBeInTheDocument()
    expect(stored.value).toBe('2024-05-02')
    await expect.element(field).toHaveValue('1403/02/13')
    await expect.element(field).toHaveFocus()
  })

  it('keeps a day within its bounds, and refuses a time outside of them', async () => {
    const stored = await show({ ...time, str: 'minutes', min: 720, max: 0 })

    await field.click()
    await day(20).click()
    // Day 20 with the time of the clock would be 06:30:20, twelve hours too early. The lower
    // bound, 720 minutes before now, takes its place.
    expect(stored.value).toBe('2024-05-09 18:30:20')

    await day(21).click()
    await dialog.getByLabelText('ساعت').selectOptions('06')
    await dialog.getByLabelText('دقیقه').selectOptions('31')
    // 06:31 lies after now, 06:30:20, so it is refused with a message and not moved. The value and
    // the list of minutes both stay at 30.
    expect(toasts.map(({ text }) => text)).toEqual([
      'زمان نباید بیشتر از جمعه 21 اردیبهشت 1403 ساعت 06:30 تنظیم شود',
    ])
    expect(stored.value).toBe('2024-05-10 06:30:00')
    await expect.element(dialog.getByLabelText('دقیقه')).toHaveValue('30')
  })

  it('lets its bounds follow the clock', async () => {
    const stored = await show({ ...time, str: 'days', min: 2, max: 0 })
    // The clock moves on after the field is drawn but before it is opened. Bounds kept from the
    // drawing would pull the chosen day back to 06:30:20.
    setClock('2024-05-10 08:00:00')

    await field.click()
    await day(21).click()
    expect(stored.value).toBe('2024-05-10 08:00:00')
  })

  it('shows the name of a special value and opens an empty picker at its first time', async () => {
    const stored = await show(
      { ...date, options: { '1900-01-01': 'نامشخص' }, str: 'years', min: 50, max: 0, init: -35 },
      '1900-01-01',
    )
    await expect.element(field).toHaveValue('نامشخص')

    await field.click()
    // With `init: -35` the picker opens in 1989, which is 1368. The special value counts as no
    // day, so it neither decides the month nor is marked as selected.
    await expect.element(dialog.getByLabelText('سال')).toHaveValue('1368')
    expect(dialog.element().querySelector('[data-selected]')).toBeNull()
    await userEvent.keyboard('{Escape}')
    expect(stored.value).toBe('1900-01-01')

    await page.getByRole('button', { name: 'پاک کردن' }).click()
    expect(stored.value).toBe('')
  })
})

describe('a start and a stop', () => {
  const start = page.getByLabelText('شروع')
  const stop = page.getByLabelText('خاتمه')

  async function showPair() {
    const FormData = { start: '', stop: '' }
    // The setup of `Screen` replaces this with the form's own data. It has run once `render` is
    // done, so the caller gets the live object.
    let data = FormData
    const Screen = defineComponent(() => {
      const form = FormMixins({
        FormData,
        SWV: () => ({
          start: { ...date, label: 'شروع', required: true, str: 'days', min: 5, max: 0, until: 'stop' },
          stop: { label: 'خاتمه' },
        }),
      })
      data = form.FormData
      return () => h(StartStop, form.pair('start', 'stop'))
    })
    await render(Screen)
    return data
  }
  // The day must be on the screen before its attribute is read, since `element()` doesn't wait.
  // The comma drops the result of the waiting and keeps that of the attribute.
  const isOffered = async (number: number) =>
    !(await expect.element(day(number)).toBeVisible(), day(number).element().hasAttribute('data-disabled'))

  it('bound each other for as long as they are there', async () => {
    const data = await showPair()

    await start.click()
    await day(19).click()
    expect(data).toEqual({ start: '2024-05-08', stop: '' })

    // Day 18 is within the five days back, so only the start on day 19 can rule it out. Later the
    // stop on day 20 rules out 21 in the same way.
    await stop.click()
    expect(await isOffered(18)).toBe(false)
    await day(20).click()
    await start.click()
    expect(await isOffered(21)).toBe(false)
    await userEvent.keyboard('{Escape}')

    const crosses = page.getByRole('button', { name: 'پاک کردن' })
    await crosses.first().click()
    expect(data).toEqual({ start: '', stop: '2024-05-09' })
    await stop.click()
    expect(await isOffered(18)).toBe(true)
    await userEvent.keyboard('{Escape}')

    // The start is empty and has no cross by now, so the first cross is that of the stop.
    await crosses.first().click()
    await start.click()
    expect(await isOffered(21)).toBe(true)
  })
})
