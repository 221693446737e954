/*
 * Takes account records the way of the form: accessAnswers and fillFromRecord turn a record into
 * answers, and accessFields turns these into what is sent, or the rules are run over them. Most
 * cases start from the same expert and change little more than the post, since that decides which
 * questions and which parts of the request count.
 */
import { expect, it } from 'vitest'
import { fakeUser } from '@/core/account/fakeUser.testing'
import { recordIntake } from '@/accounts/record/recordAnswers'
import { failuresOf } from '@/core/values/validators'
import { fieldsToEmpty, fillFromRecord } from '@/ui/forms/formEngine'
import { accessAnswers, accessFields, accessQuestions } from './accessQuestions'
import type { AccountRecord } from './accountRecord'
import { grantableRights } from './authority'

/**
 * What an administrator of ground water can give; it matters only for accounts whose post is not
 * confirmed.
 */
const groundRights = grantableRights({ access: ['User_Ground_A'] })
const answersOf = (account: AccountRecord) =>
  fillFromRecord(accessQuestions.empty, accessAnswers(account, groundRights), recordIntake)

const plate = '["36","12","ب","345"]'
/**
 * Has rights, a car and stations at once, though its post uses only the rights. Another `rule` is
 * therefore enough to test a driver or a curator.
 */
const expert: AccountRecord = {
  ...fakeUser,
  rule: 'AEIB_E',
  access: ['Surface_Rain_C', 'User_Transport_A'],
  info: {
    car_type: 'پیکاپ',
    car_model: '1320',
    car_tag: plate,
    car_insurance_start: '2021-03-21T00:00:00.000000Z',
  },
  stations: [
    { id: '7', type: '21', start_time: '2026-01-01', desc: 'قرارداد 12' },
    { id: 8, type: 13 },
  ],
}

it('begins with the rights that an account has, or after an application with those of the post', () => {
  expect(JSON.parse(answersOf(expert).access)).toEqual(['Surface_Rain_C', 'User_Transport_A'])

  const wished = { ...expert, rule_verified_at: null, access: ['User_All_A', 'Ground_Pump_P'] }
  const rights = JSON.parse(answersOf(wished).access)
  // With no confirmation date, accessAnswers drops the wished rights and asks accessOf for those
  // of AEIB_E, limited to groundRights. Neither wish comes back.
  expect(rights).toContain('Ground_Pump_A')
  expect(rights).not.toContain('Ground_Pump_P')
  expect(rights).not.toContain('User_All_A')
})

it.each([
  { rule: 'AEIB_E', sends: 'access' },
  { rule: 'CM_D', sends: 'description' },
  { rule: 'AEIA_C', sends: 'sources' },
])('sends with the post $rule only $sends', ({ rule, sends }) => {
  const { rule: sentRule, post, ...extras } = accessFields(answersOf({ ...expert, rule }))
  expect([sentRule, post]).toEqual([rule, expert.post])
  // The parts that a post does not use go out as empty strings, which the filter drops; rule and
  // post are sent in each case.
  expect(Object.keys(extras).filter(name => extras[name])).toEqual([sends])
})

it('sends an old day with a time as the day alone', () => {
  const { description } = accessFields(answersOf({ ...expert, rule: 'CM_D' }))
  expect(JSON.parse(String(description))).toMatchObject({ car_insurance_start: '2021-03-21' })
})

it('sends the stations of a curator as numbers, with their term', () => {
  const { sources } = accessFields(answersOf({ ...expert, rule: 'AEIA_C' }))
  // Type '21' puts station 7 under Hydrometry and type 13 puts station 8 under Rain; the lists are
  // joined in that order and the text '7' becomes a number. The term and the description come from
  // the first station alone, and disable_other from its initial '1'.
  expect(JSON.parse(String(sources))).toEqual({
    start_time: '2026-01-01',
    stop_time: '',
    disable_other: '1',
    desc: 'قرارداد 12',
    sources: [7, 8],
  })
})

it.each([
  { change: { rule: 'AEIB_E' }, fails: [], because: 'nobody sees the old car' },
  { change: { rule: 'AEIB_E', car_insurance_stop: '?' }, fails: [], because: 'nor when its insurance ended' },
  { change: { rule: 'CM_D' }, fails: ['car_model'], because: 'the car is too old' },
  {
    change: { rule: 'AEIA_C', Rain: JSON.stringify([...Array(11).keys()]) },
    fails: ['Rain'],
    because: 'ten stations are enough',
  },
])('finds wrong $fails: $because', ({ change, fails }) => {
  const answers = { ...answersOf(expert), ...change }
  // Hidden answers must be emptied before the rules run, as the rules do not look at visibility.
  // The car model '1320' thus passes for AEIB_E, where it is emptied, and fails for CM_D, where it
  // stays. The Rain case holds the numbers 0 to 10, eleven entries against a limit of ten.
  for (const name of fieldsToEmpty(answers, accessQuestions.fieldsAfter(answers))) answers[name] = ''
  const failures = failuresOf(answers, accessQuestions.rules)
  expect(failures.map(({ $property }) => $property)).toEqual(fails)
})
