/*
 * Checks which questions of the storage visit appear or are emptied as other answers change.
 */
import { expect, it } from 'vitest'
import { page } from 'vitest/browser'
import { openTestForm } from '@/ui/forms/formTab.testing'
import '@/ui/styles/index.css'
import { storageVisit } from './storageQuestions'

const [charged, discharged] = ['تاریخ آخرین عملیات شارژ', 'تاریخ آخرین عملیات دشارژ']

// With both done, the discharge comes first on the page, as it is the start of the range that ends
// with the charge.
it.each([
  { charging_status: 'انجام شده است', discharging_status: 'انجام نشده است', dates: [charged] },
  { charging_status: 'انجام نشده است', discharging_status: 'انجام شده است', dates: [discharged] },
  { charging_status: 'انجام شده است', discharging_status: 'انجام شده است', dates: [discharged, charged] },
])('asks for $dates of what was done', async ({ dates, ...given }) => {
  const tab = await openTestForm(storageVisit)

  await tab.answer(given)

  // The choices don't turn up under this role, so the list holds the date inputs alone, in page
  // order.
  const asked = page.getByRole('combobox').elements()
  expect(asked.map(input => (input as HTMLTextAreaElement).labels?.[0]?.textContent.trim())).toEqual(dates)
})

it('asks nothing about the liquid in a destroyed gauge', async () => {
  const tab = await openTestForm(storageVisit)
  await tab.answerAll()

  await tab.answer({ rain_tank: 'تخریب شده و غیر قابل استفاده است', antenna: '' })

  // The destroyed gauge empties the state of the liquid, and the blank antenna empties both signal
  // fields; none of them keeps the form from being valid.
  expect(tab.empty()).toEqual(['liquid_tank_status', 'antenna', 'signal', 'signal_power'])
  expect(tab.form.isTabValid).toBe(true)
})
