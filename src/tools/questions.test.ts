/*
 * Checks the question plans of the tool forms without rendering them. Most tests lay some answers
 * over a plan's empty ones and compare the names of the questions that are then required, as one
 * string. The others read a label or run the plan's rules through failuresOf. Together they pin
 * down how one answer brings up or drops the demand for another.
 */
import { describe, expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import type { Field, FormPlan } from '@/ui/forms/field'
import { calibrationQuestions, propellerQuestions } from './calibration/calibrationQuestions'
import { placeQuestions } from './place/placeQuestions'
import { handOverQuestions } from './record/handOverQuestions'
import { editQuestions, holderQuestions, specForm } from './toolQuestions'
import type { ToolRecord } from './toolRecord'

/** The questions that must be answered after some answers. */
function requiredAfter<Name extends string>(
  { empty, fieldsAfter }: FormPlan<Record<Name, string>>,
  given: object,
) {
  // A plan depends on its answers, so the given ones are laid over the empty ones first; what a
  // case doesn't mention counts as unanswered.
  const fields = Object.entries<Field | undefined>(fieldsAfter({ ...empty, ...given }))
  // A hidden question doesn't count even if it is marked as required. The names keep the order of
  // the plan, so moving a question changes the expected strings.
  return fields.flatMap(([name, field]) => (field?.shown && field.required ? name : [])).join(' ')
}

describe('what is asked about a new tool', () => {
  it.each([
    { given: { type: 'consumer' }, required: 'name tool_type manufacturer' },
    { given: { type: 'consumer', tool_type: 'گرم' }, required: 'name tool_type amount manufacturer' },
    { given: { type: 'molina' }, required: 'name tool_type manufacturer code count' },
    { given: { type: 'depth' }, required: 'name manufacturer code length' },
    { given: { type: 'ec' }, required: 'name manufacturer code' },
    {
      given: { type: 'logger', telemetry: '1' },
      required: 'name tool_type manufacturer code unique telemetry phone',
    },
  ])('$given: $required', ({ given, required }) => {
    expect(requiredAfter(specForm, given)).toBe(required)
  })

  // A single group is filled in from the start and isn't demanded. With two, the field starts
  // empty and must be answered; with none, it stays empty and nothing is asked.
  const keeper = { groups: { 2: 'آبهای زیرزمینی' } }
  it.each([
    {
      given: { type: 'gps' },
      groups: keeper.groups,
      group: '2',
      required: 'owner number receiver operator',
    },
    {
      given: { type: 'consumer', receiver: 'علی کاظمی - کارشناس', place: 'انبار' },
      groups: { ...keeper.groups, 3: 'پایش کیفی' },
      group: '',
      required: 'owner receiver receiver_start installed_at group',
    },
    {
      given: { type: 'consumer' },
      groups: {},
      group: '',
      required: 'owner receiver',
    },
  ])('of whom $groups can be chosen: $required', ({ given, groups, group, required }) => {
    const plan = holderQuestions({ groups })
    expect(requiredAfter(plan, given)).toBe(required)
    expect(plan.empty.group).toBe(group)
  })
})

// For a gps the certificate is optional until one part of it is given: a phone demands the center,
// and a center demands the number and both dates. A molina needs its certificate from the start,
// though not the number.
it.each([
  { kind: 'gps', given: {}, required: '', because: 'it may never have been calibrated' },
  { kind: 'gps', given: { phone: '02177312345' }, required: 'center', because: 'half of it is no use' },
  { kind: 'gps', given: { center: 'ماهاب' }, required: 'number calibration_at expired_at' },
  { kind: 'molina', given: {}, required: 'center calibration_at expired_at' },
] as const)('asks for the certificate of $kind after $given: $required', ({ kind, given, required }) => {
  expect(requiredAfter(calibrationQuestions(kind, false), given)).toBe(required)
  // With true as the second argument the center is required in all these cases, even for a gps
  // with nothing entered.
  expect(requiredAfter(calibrationQuestions(kind, true), given)).toContain('center')
})

const tool: ToolRecord = { id: 7, type: 'gps', pay_date: '2024-01-01' }
/**
 * Has no delivered_at, so the dates of a hand-over are reckoned from the tool's pay_date instead.
 */
const holder = { type: 'operator', user_id: 3, name: 'مریم کاظمی - کارشناس' }

describe('a hand-over', () => {
  // A holder makes the return date required and the next user optional. The delivery date follows
  // user_id, not the typed name: 'انبار' without an id doesn't ask for it, while 'علی' with id 4
  // does. Without a holder the user is required, and a consumable given to an operator needs an
  // amount too.
  it.each([
    { tool, holder, given: {}, required: 'return_at', because: 'it may only come back' },
    { tool, holder, given: { user: 'انبار' }, required: 'return_at' },
    { tool, holder, given: { user: 'علی', user_id: '4' }, required: 'return_at delivered_at' },
    { tool, holder: undefined, given: {}, required: 'user', because: 'nobody has it' },
    { tool: { ...tool, type: 'consumer' }, holder: undefined, given: {}, required: 'user amount' },
  ])('from $holder.name after $given needs $required', ({ tool, holder, given, required }) => {
    expect(requiredAfter(handOverQuestions('operator', tool, holder), given)).toBe(required)
  })

  it('names who gives the tool back, without the post', () => {
    // fieldsAfter needs a complete set of answers, so the empty ones come from a second plan built
    // with the same arguments.
    const { return_at } = handOverQuestions('operator', tool, holder).fieldsAfter({
      ...handOverQuestions('operator', tool, holder).empty,
    })
    expect(return_at.label).toBe('تاریخ عودت از مریم کاظمی')
  })
})

// An empty Label means that the tool is nowhere, so no day of leaving is asked for. The new place
// itself is never required, but naming one demands its installation date.
it.each([
  { Label: '', given: {}, required: '' },
  { Label: '', given: { place: 'انبار' }, required: 'installed_at' },
  { Label: 'تاریخ خروج از انبار', given: {}, required: 'uninstalled_at' },
])('a move from "$Label" after $given needs "$required"', ({ Label, given, required }) => {
  expect(requiredAfter(placeQuestions(tool, { Label, OldDate: null }), given)).toBe(required)
})

it.each([
  { tool_type: 'عدد', consumed: '', right: ['3'], wrong: ['2.5', '0'] },
  { tool_type: 'کیلوگرم', consumed: '', right: ['2.125', '9999999'], wrong: ['2.1255', '0', '10000000'] },
  { tool_type: 'کیلوگرم', consumed: '1.5', right: ['1.5', '2'], wrong: ['1.499'] },
])('$right $tool_type are an amount, $wrong are not', ({ right, wrong, ...given }) => {
  const plan = editQuestions({ groups: {} })
  // Looks at failures of the amount alone, because the otherwise empty form may fail other rules.
  const isWrong = (amount: string) =>
    failuresOf({ ...plan.empty, ...given, amount }, plan.rules).some(
      ({ $property }) => $property === 'amount',
    )
  // Comparing lists instead of booleans makes a failing test show which amount was misjudged.
  expect([right.filter(isWrong), wrong.filter(isWrong)]).toEqual([[], wrong])
})

it('takes the number of a propeller only once', () => {
  // The numbers already taken come from a function and include an empty one. Leaving fan_num empty
  // must still not count as a repetition, so '' passes while '1' fails.
  const { empty, rules } = propellerQuestions(() => ['1', '', '3'])
  const failed = (fan_num: string) => failuresOf({ ...empty, fan_num }, rules).map(each => each.$validator)
  expect([failed('1'), failed('2'), failed('')]).toEqual([['in_array'], [], []])
})
