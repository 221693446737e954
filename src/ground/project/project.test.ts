/*
 * Tests the project forms through `fieldsAfter`, which tells for a set of answers which fields are
 * shown and what they offer. The cases follow an answer from the question to the report: what a
 * missing party hides, where a calendar opens, what is blanked when reported, and which options
 * come from the user or from the chosen place.
 */
import { expect, it } from 'vitest'
import { choicesOf } from '@/ui/forms/choices'
import { DrillingOperationForm } from '@/ground/drilling/operationQuestions'
import { PumpingPeriodForm } from '@/ground/pumping/wellQuestions'
import type { Field } from '@/ui/forms/field'
import { formOf } from '@/ui/forms/questions'
import { pairOptions } from '@/ui/forms/times/timeRange'
import { AssociationForm, ConsultantForm, ProjectPersonForm } from './partyQuestions'
import { reportedAnswers } from './reportedAnswers'
import { areaQuestions, namesOfPlace } from './wellPlace'

/**
 * Returning `[]` drops a hidden field. The names keep the order of the form, so the expectations
 * below check that order too.
 */
const shownIn = (fields: object) =>
  Object.entries(fields).flatMap(([name, { shown }]: [string, { shown: boolean }]) => (shown ? name : []))

it('asks nothing more about a party that there is not', () => {
  const fields = ConsultantForm.fieldsAfter({ ...ConsultantForm.empty, consultant: 'ندارد' })
  expect(shownIn(fields)).toEqual(['consultant'])
  // A person follows the same rule through `full_name`, except that the remarks have no condition
  // and stay.
  const person = ProjectPersonForm('ناظر')
  expect(shownIn(person.fieldsAfter({ ...person.empty, full_name: 'ندارد' }))).toEqual([
    'full_name',
    'description',
  ])
})

// Each row names the first date of a pair. The drilling form appears twice because two of its
// starts are checked.
it.each([
  { plan: PumpingPeriodForm, start: 'pumping_start' },
  { plan: ConsultantForm, start: 'contract_date' },
  { plan: AssociationForm, start: 'association_date' },
  { plan: DrillingOperationForm, start: 'presence_start' },
  { plan: DrillingOperationForm, start: 'drilling_start' },
])('opens the calendar of $start today, not at the earliest day', ({ plan, start }) => {
  // The forms have different answers, so the cast lets one call serve them all and the record type
  // allows a lookup by plain name.
  const fields: Record<string, Field> = plan.fieldsAfter(plan.empty as never)
  expect(pairOptions(fields[start] ?? {})).toMatchObject({ minStr: 'years', StartInitial: 'now' })
})

// An empty name hides the title and both numbers, while the dates only give way to `none`.
it('asks for the name of an association first', () => {
  expect(shownIn(AssociationForm.fieldsAfter(AssociationForm.empty))).toEqual([
    'association',
    'association_date',
    'association_letter_date',
  ])
})

it('keeps a hidden date in its form, but doesn’t report it', () => {
  const FormData = { ...ConsultantForm.empty, consultant: 'ندارد', contract_date: '2026-01-02' }
  // Fields describe the answers they were computed from, so they are asked for again after
  // `consultant` changes below.
  const hidden = reportedAnswers({ FormData, fields: ConsultantForm.fieldsAfter(FormData) })
  expect(hidden).toMatchObject({ consultant: 'ندارد', contract_date: '' })

  // Naming a consultant brings the date back unchanged, since `reportedAnswers` builds a new
  // object and leaves `FormData` as it was.
  FormData.consultant = 'آب‌پژوهان'
  const shown = reportedAnswers({ FormData, fields: ConsultantForm.fieldsAfter(FormData) })
  expect(shown).toMatchObject({ contract_date: '2026-01-02' })
})

it('offers the user’s own details for a person', () => {
  // There is no home address here and no phone number on the user, so the address offers one
  // option and the phone none.
  const info = { work_address: 'مشهد، بلوار وکیل آباد' }
  const user = { id: 7, first_name: 'سعید', last_name: 'رحیمی', code_melli: '0934128677', info }
  const form = ProjectPersonForm('ناظر', user)
  const fields = form.fieldsAfter(form.empty)
  const offered = (name: keyof typeof fields) => choicesOf(fields[name].options).map(({ value }) => value)

  expect(offered('full_name')).toEqual(['ندارد', 'سعید رحیمی'])
  expect(offered('code_melli')).toEqual(['0934128677'])
  expect(offered('address')).toEqual(['مشهد، بلوار وکیل آباد'])
  expect(offered('phone')).toEqual([])
})

// Counties are found through the code of the named province, study areas by the prefix of the
// basin code.
it('offers the counties of the province and the study areas of the basin, and names what was chosen', () => {
  const form = formOf(areaQuestions(() => ['آبخوان مشهد']))
  const answers = { ...form.empty, province: 'قم', basin_code: '60' }
  const fields = form.fieldsAfter(answers)

  expect(choicesOf(fields.city_name.options).map(({ label }) => label)).toEqual(['قم', 'قم 2', 'قم 3'])
  expect(choicesOf(fields.scope_code.options).every(({ value }) => value.startsWith('60'))).toBe(true)
  // The aquifer answer is already a name and passes through as it is; the province goes the other
  // way, from its name to the code 27.
  expect(namesOfPlace({ ...answers, scope_code: '6013', aquifer_code: 'آبخوان مشهد' })).toMatchObject({
    basin_name: 'قره قوم',
    aquifer_name: 'آبخوان مشهد',
    province_code: '27',
    organization: 'قم',
  })
})
