/*
 * Pins down the rules behind the meter forms in tables of cases: how flows are compared, motor
 * power converted and transformer ratios written, and when a visit still waits for an answer. Each
 * case stands alone, with typed texts on one side and the expected result on the other.
 */
import { expect, it } from 'vitest'
import { flowDifference } from './flowDifference'
import { powerInOtherUnit } from './motorPower'
import { fullPrimary, ratioText, storedRatio } from './transformerRatio'
import { isUndecided } from './undecided'

it.each([
  { measured: '10.4', meter: '9.5', difference: ['0.9', 'blue'] },
  { measured: '11', meter: '9.5', difference: ['1.5', 'red'] },
  { measured: '11.5', meter: '10', difference: ['1.5', 'brown'] },
  { measured: '16.4', meter: '14.9', difference: ['1.5', 'brown'], because: 'it is rounded first' },
  { measured: '22', meter: '20', difference: ['2', 'brown'] },
  { measured: '33', meter: '30', difference: ['3', 'red'] },
  { measured: '12', meter: '12' },
  { measured: 'متصل به شبکه', meter: '12' },
  { measured: '12', meter: '' },
])('compares $measured l/s with the meter at $meter: $difference', ({ measured, meter, difference }) => {
  const found = flowDifference(measured, meter)
  // A null result passes through `&&` unchanged and so meets the cases that name no `difference`.
  expect(found && [found.litres, found.tone]).toEqual(difference ?? null)
})

// `unit` is the one converted into: 10 horsepower give 7.46 kilowatts, and back again 10.00. A
// text that is no number is returned as it was typed.
it.each([
  { power: '10', unit: 'کیلووات', other: '7.46' },
  { power: '7.46', unit: 'اسب بخار', other: '10.00' },
  { power: 'مخدوش', unit: 'کیلووات', other: 'مخدوش' },
  { power: '', unit: 'کیلووات', other: '' },
])('turns a power of "$power" into "$other" $unit', ({ power, unit, other }) => {
  expect(powerInOtherUnit(power, unit)).toBe(other)
})

// A ratio is stored only when complete, with three digits before one. '50' is therefore shown but
// not stored, while '۰۵۰' is stored in Latin digits. A side without a usable number is shown as
// dashes.
it.each([
  { primary: '150', secondary: '5', stored: '["150","5"]', text: '150 / 5' },
  { primary: '۰۵۰', secondary: '٥', stored: '["050","5"]', text: '050 / 5' },
  { primary: '50', secondary: '5', stored: '', text: '50 / 5' },
  { primary: '000', secondary: '5', stored: '', text: '--- / 5' },
  { primary: 'abc', secondary: 'x', stored: '', text: '--- / -' },
  { primary: '1.5', secondary: '0', stored: '', text: '1.5 / -' },
])('stores a ratio of $primary to $secondary as "$stored"', ({ stored, text, ...typed }) => {
  expect([storedRatio(typed), ratioText(typed)]).toEqual([stored, text])
})

// Padding to three digits is for whole numbers above zero; zero, a fraction and an empty text stay
// as typed.
it.each([
  ['50', '050'],
  ['۵', '005'],
  ['150', '150'],
  ['0', '0'],
  ['1.5', '1.5'],
  ['', ''],
])('writes the first side "%s" as "%s" once it is left', (typed, full) => {
  expect(fullPrimary(typed)).toBe(full)
})

// Most cases blank one answer to show that it alone keeps the visit waiting. The others show when
// a gap does not matter, as a missing `measurable_flow` with the pump off.
it.each([
  { because: 'no well is picked', hasWell: false, isWaiting: true },
  { because: 'the well has no status', well_status: '', isWaiting: true },
  {
    because: 'of an unused well nothing more is asked',
    well_status: 'متروکه',
    counter: '',
    isWaiting: false,
  },
  { because: 'nobody said whether the pump runs', motor_status: '', isWaiting: true },
  { because: 'nobody said whether the flow can be measured', measurable_flow: '', isWaiting: true },
  { because: 'a pump at rest gives no flow', motor_status: 'خاموش', measurable_flow: '', isWaiting: false },
  { because: 'nobody said whether there is a meter', counter: '', isWaiting: true },
  { because: 'there is no meter', counter: 'ندارد', type: '', status: '', isWaiting: false },
  { because: 'its maker is missing', type: '', isWaiting: true },
  { because: 'its status is missing', status: '', isWaiting: true },
  { because: 'an unknown meter has no status', type: 'سایر', status: '', isWaiting: false },
  { because: 'all is decided', isWaiting: false },
])(
  'waits with emptying: $isWaiting, because $because',
  ({ isWaiting, hasWell = true, because: _, ...given }) => {
    // By default everything is decided. `given` is spread last so that its empty texts can take an
    // answer away.
    const answers = {
      well_status: 'فعال',
      motor_status: 'روشن',
      measurable_flow: 'بلی',
      counter: 'دارد',
      type: 'پویاک',
      status: 'روشن',
      ...given,
    }
    // One object serves as the answers of all three forms, so a case can override any answer
    // without saying which form it belongs to.
    const steering = { kind: 'GroundWater', hasWell, visit: answers, flow: answers, meter: answers } as const
    expect(isUndecided(steering)).toBe(isWaiting)
  },
)
