/*
 * Tries the registration form without a screen: which answers its rules refuse, and which
 * questions it shows after certain answers. Both tables lay a few answers over the empty form, so
 * a case names just what matters to it. The last group turns the parts of a number plate into a
 * code of nine digits and back.
 */
import { describe, expect, it } from 'vitest'
import { JalaliDate } from '@/core/values/dates'
import { failuresOf } from '@/core/values/validators'
import { codeOfParts, partsOfCode } from './plateCode'
import { trialRegistration } from './trialQuestions'

const { empty, rules, fieldsAfter } = trialRegistration
const thisYear = JalaliDate.of(new Date())?.year ?? 0
/**
 * The letter C neither drives nor types a title, so the car questions stay hidden for this post.
 * The cases with a car_model still expect a failure, which shows that the rules also hold for
 * hidden fields.
 */
const student = { rule: 'UA_12_C', post: 'دانشجوی کارشناسی(ارشد)' }

it.each([
  { answers: student, because: 'the title of a chosen post stays unseen' },
  { answers: { rule: 'UC_12_O', post: 'معلم (دبیر)' }, fails: 'post', because: 'the user types this one' },
  { answers: { ...student, w_address: 'خیابان دانشگاه، پلاک ۱۲' }, because: 'houses have numbers' },
  { answers: { ...student, description: '<b>من</b>' }, fails: 'description', because: 'it has a tag' },
  { answers: { ...student, username: '09151234567' }, fails: 'username', because: 'it is a phone number' },
  { answers: { ...student, username: '' }, because: 'it is optional' },
  { answers: { ...student, car_model: '1349' }, fails: 'car_model', because: 'it is too old' },
  { answers: { ...student, car_model: String(thisYear) }, because: 'the car is new' },
  { answers: { ...student, car_model: String(thisYear + 1) }, fails: 'car_model', because: 'it is to come' },
  { answers: { ...student, car_name: 'پژو 405' }, because: 'cars have numbers' },
  { answers: { rule: '' }, fails: 'post', because: 'no post is chosen' },
])('refuses $fails of $answers: $because', ({ answers, fails }) => {
  const failures = failuresOf({ ...empty, ...answers }, rules).map(({ $property }) => $property)
  // The whole list is compared, so an answer must not upset a second field. Required fields left
  // empty, such as first_name, are not among these failures.
  expect(failures).toEqual(fails ? [fails] : [])
})

it.each([
  { answers: { rule: 'ABAF_12_D' }, asks: 'car_type car_tag license_stop', leavesOut: 'post w_org job' },
  { answers: { rule: 'MC_00_O' }, asks: 'post employment', leavesOut: 'car_type w_org' },
  { answers: { rule: 'KM_12_P' }, asks: 'job w_address w_phone', leavesOut: 'w_org employment' },
  { answers: { education: '3' }, asks: 'field_study graduation', leavesOut: 'university thesis_topic' },
  { answers: { education: '2' }, asks: '', leavesOut: 'field_study graduation university thesis_topic' },
  { answers: { gender: '1', marital: '1' }, asks: 'military children', leavesOut: 'password rule' },
])('asks for "$asks" after $answers', ({ answers, asks, leavesOut }) => {
  const fields = fieldsAfter({ ...empty, ...answers })
  // Gives back those of the names that are shown. An empty text splits into one empty name, which
  // no field has, so it comes back as an empty text.
  const shown = (names: string) =>
    names
      .split(' ')
      .filter(name => fields[name as keyof typeof fields]?.shown)
      .join(' ')
  expect([shown(asks), shown(leavesOut)]).toEqual([asks, ''])
})

describe('the nine digits of a plate', () => {
  // The code holds the letter as two digits after the first pair: 12, 01, 34 and 567 make
  // 120134567, and the sign in the second case is 19.
  it.each([
    { parts: ['12', '34', 'الف', '567'], code: '120134567' },
    { parts: ['99', '01', '♿', '001'], code: '991901001' },
  ])('are $code for $parts', ({ parts, code }) => {
    expect(codeOfParts(parts)).toBe(code)
    expect(partsOfCode(code)).toEqual(parts)
  })

  // Vitest spreads an array into arguments, which the rest parameter collects again. The first
  // pair may not begin with 0, though the second may, as 01 above.
  it.each([
    ['05', '34', 'الف', '567'],
    ['12', '00', 'الف', '567'],
    ['12', '34', 'الف', '000'],
    ['12', '34', 'چ', '567'],
    [],
  ])('are none for %s', (...parts) => {
    expect(codeOfParts(parts)).toBe('')
  })

  // The first has eight digits, and the second has 23 in the place of the letter.
  it.each(['12013456', '122334567', ''])('hold no plate in "%s"', code => {
    expect(partsOfCode(code)).toEqual([])
  })
})
