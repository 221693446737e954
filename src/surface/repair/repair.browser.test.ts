/*
 * Opens the repair form anew for each test, answers it by field name and looks at what it then
 * asks for, holds and refuses. `repaired` has just the answers the form insists on, and the tests
 * lay their own over it.
 */
import { expect, it } from 'vitest'
import { openTestForm } from '@/ui/forms/formTab.testing'
import { repairOperation } from './repairQuestions'

const repaired = {
  problem_statement: 'پایه اشل کج است',
  actions_taken: 'پایه تراز شد',
  start_time: '2025-08-01 08:00:00',
  stop_time: '2025-08-01 12:00:00',
  contractors_type: 'شخص حقیقی',
  supervisor_type: 'شرکت حقوقی',
}

it('needs the parties, but not their contracts', async () => {
  const tab = await openTestForm(repairOperation)
  // `toEqual` compares the order too, so the keys of `repaired` must stand as the questions do in
  // the form.
  expect(tab.required()).toEqual(Object.keys(repaired))

  await tab.answer(repaired)
  expect(tab.form.isTabValid).toBe(true)
  expect(tab.form.fields.contractors_name?.label).toBe('نام و نام خانوادگی پیمانکار')
  expect(tab.form.fields.supervisor_name?.label).toBe('نام شرکت ناظر')
})

it('forgets the contract of a party that is taken back, and the budget of another source', async () => {
  const tab = await openTestForm(repairOperation)
  const contract = { contractors_name: 'رستگار', contractors_number: '12', contractors_phone: '09153001234' }
  await tab.answer({ ...repaired, ...contract, credit_source: 'طرح', credit_name: 'بازسازی' })

  // Contractor details hang on `contractors_type` and project details on the source طرح, so both
  // go blank; the missing type itself makes the form invalid.
  await tab.answer({ contractors_type: '', credit_source: 'جاری' })

  expect(tab.form.FormData).toMatchObject({ contractors_name: '', contractors_phone: '', credit_name: '' })
  expect(tab.form.isTabValid).toBe(false)
})

// A landline and a mobile number both pass, and 500 characters still fit where 501 do not.
it.each([
  { answers: { contractors_phone: '05138440110', supervisor_phone: '09153001234' }, wrong: [] },
  { answers: { contractors_phone: '12345', description: 'x' }, wrong: ['contractors_phone', 'description'] },
  {
    answers: { problem_statement: 'x'.repeat(501), actions_taken: 'x'.repeat(500) },
    wrong: ['problem_statement'],
  },
])('finds $wrong wrong', async ({ answers, wrong }) => {
  const tab = await openTestForm(repairOperation)

  await tab.answer({ ...repaired, ...answers })

  expect(tab.wrong()).toEqual(wrong)
})
