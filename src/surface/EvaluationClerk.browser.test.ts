/*
 * Fills in the clerk's tab through the test helper and checks which questions are asked, which
 * answers are left empty and whether the tab counts as valid.
 */
import { expect, it } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openTestTab } from '@/ui/forms/formTab.testing'
import '@/ui/styles/index.css'
import EvaluationClerk from './EvaluationClerk.vue'

/**
 * Asked only once the clerk is said to be present.
 */
const ofTheClerk = ['technical_condition', 'clerk_socializing', 'clerk_obligation', 'clerk_update']

it.each([
  { HasNoon: true, neverAsked: ['clerk_id'] },
  { HasNoon: false, neverAsked: ['clerk_id', 'noon_read'] },
])('rates the clerk only who is there; a noon reading: $HasNoon', async ({ HasNoon, neverAsked }) => {
  const tab = await openTestTab(EvaluationClerk, { HasNoon })
  expect(tab.notAsked().sort()).toEqual([...neverAsked, ...ofTheClerk].sort())

  await tab.answerAll()
  expect(tab.empty()).toEqual(neverAsked)
  expect(tab.form.isTabValid).toBe(true)

  // Declaring the clerk absent empties the four answers again, and the tab stays valid without
  // them.
  await tab.answer({ clerk_presence: 'حضور ندارد' })
  expect(tab.empty().sort()).toEqual([...neverAsked, ...ofTheClerk].sort())
  expect(tab.form.isTabValid).toBe(true)
})

it('takes any short text for the distance, with Latin digits', async () => {
  const tab = await openTestTab(EvaluationClerk)
  const distance = page.getByLabelText('فاصله ایستگاه تا متصدی ( تقریبی به متر)')

  await distance.fill('حدود ۱۲۰۰')
  // Leaving the field is what turns the Persian digits into Latin ones and has the text checked.
  await userEvent.tab()
  expect(tab.form.FormData.station_distance).toBe('حدود 1200')
  expect(tab.wrong()).toEqual([])

  // Sixteen characters are too many, while the nine of the text before were accepted.
  await distance.fill('1234567890123456')
  await userEvent.tab()
  await expect.element(distance).toHaveAccessibleDescription('طول رشته بیشتر از حد مجاز است')
})
