/*
 * Checks the barcodes that are made and accepted for the two kinds of well, and when the date of a
 * licence is asked for. The rules and forms are called directly, without drawing a component.
 */
import { expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { PumpWellInfoForm } from './wellQuestions'
import { makeBarcode, wellTypeQuestions } from './wellType'

const pumped = 'چاه پمپاژ'
const observed = 'چاه مشاهده ای'

it('makes barcodes for pumping wells out of the time', () => {
  // The first ten digits of the milliseconds are the seconds, then come a draw from 10 to 99 and
  // the closing 0, which makes 13 digits.
  expect(makeBarcode(1_798_819_071_499)).toMatch(/^1798819071[1-9]\d0$/)
})

it.each([
  { kind: pumped, right: ['1798819071120'], wrong: ['1798819071125', '179881907112', 'A798819071120'] },
  { kind: observed, right: ['1798819071125'], wrong: ['0798819071125', '21458001'] },
])('takes the barcodes $right for $kind, but not $wrong', ({ kind, right, wrong }) => {
  const { empty, rules } = wellTypeQuestions
  // Filtering keeps the order, so the result equals `wrong` only if every right barcode passes and
  // every wrong one fails.
  const refused = [...right, ...wrong].filter(
    barcode => failuresOf({ ...empty, well_pump_type: kind, barcode }, rules).length > 0,
  )
  expect(refused).toEqual(wrong)
})

it.each([
  { kind: pumped, given: {}, isNeeded: true },
  { kind: pumped, given: { well_type: 'چاه اکتشافی' }, isNeeded: false },
  { kind: pumped, given: { operation_license: 'نامشخص' }, isNeeded: false },
  { kind: pumped, given: { well_type: 'چاه بهرهبرداری', operation_license: '12' }, isNeeded: true },
  { kind: observed, given: {}, isNeeded: false },
])('asks for the date of a licence after $given at $kind: $isNeeded', ({ kind, given, isNeeded }) => {
  const form = PumpWellInfoForm(
    () => kind,
    () => [],
  )
  const { shown, required } = form.fieldsAfter({ ...form.empty, ...given }).operation_license_date
  // At an observation well the field is hidden, so the answer is false whatever `required` says.
  expect(shown && required).toBe(isNeeded)
})
