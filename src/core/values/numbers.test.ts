/*
 * Checks the number helpers and the Persian number words against tables of inputs and expected
 * outputs. The helper `table` turns one list of pairs into a single test; flags, codes and the
 * limit of decimals call their functions with further arguments and have tests of their own.
 */
import { expect, it } from 'vitest'
import {
  bitAnd,
  codeText,
  formatBytes,
  formatThousands,
  roundText,
  secondsToClock,
  toNumber,
} from './numbers'
import { numberToPersianWords } from './numberWords'

/** One line a case: what goes in, what comes out. */
function table<Input, Output>(name: string, run: (value: Input) => Output, cases: [Input, Output][]) {
  it(name, () => {
    // Comparing whole pairs keeps the input beside its output when a case fails.
    expect(cases.map(([value]) => [value, run(value)])).toEqual(cases)
  })
}

table<unknown, number>('toNumber gives 0 for what spells no number', toNumber, [
  ['0012', 12],
  ['-1010', -1010],
  ['', 0],
  [null, 0],
  [undefined, 0],
  ['عدم اندازهگیری', 0],
  [NaN, 0],
])

// For -0.0001, `toFixed` gives "-0.000"; the way through a number and back to a text drops the
// minus.
table('roundText writes no trailing zeros and no broken number', roundText, [
  [2.5, '2.5'],
  [1.23456, '1.235'],
  [100, '100'],
  [-0.0001, '0'],
  [NaN, ''],
])

// -123456 has a count of digits divisible by three, so it shows that no comma lands right behind
// the minus.
table<string | number | null, unknown>('formatThousands', formatThousands, [
  [999, '999'],
  [1000, '1,000'],
  ['1234.9', '1,234'],
  [-1234567, '-1,234,567'],
  [-123456, '-123,456'],
  [0, 0],
  ['', ''],
  [null, null],
  ['نامشخص', 'نامشخص'],
])

table('secondsToClock', secondsToClock, [
  [3661, '01:01'],
  [45_000, '12:30'],
  [59, '00:00'],
])

// 1536 bytes are 1.5 KB, which rounds up to 2; only gigabytes keep a decimal.
table('formatBytes', formatBytes, [
  [1536, '2KB'],
  [5_242_880, '5MB'],
  [1_610_612_736, '1.5GB'],
])

it('reads flags and codes from texts', () => {
  expect([bitAnd('5', 4), bitAnd('', '4'), bitAnd(8, '4')]).toEqual([4, 0, 0])
  expect([codeText(10, 3), codeText('010', 3), codeText('110', 3), codeText(null, 3)]).toEqual([
    '010',
    '010',
    '110',
    '',
  ])
})

table<unknown, string>('numberToPersianWords', value => numberToPersianWords(value), [
  [12.05, 'دوازده ممیز پنج صدم'],
  ['0.50', 'پنج دهم'],
  [' 120 ', 'صد و بیست'],
  [1_001_015, 'یک میلیون و یک هزار و پانزده'],
  ['3.0000019', 'سه'], // five decimals are read
  [0, ''],
  [-3, ''],
  ['نامشخص', ''],
  [null, ''],
])

it('names up to eleven decimals', () => {
  // Eleven is the last number of decimals that has a name; asking for twelve gives no words, even
  // for 1.5.
  expect(numberToPersianWords('0.00000000001', 11)).toBe('یک صدمیلیاردم')
  expect(numberToPersianWords(1.5, 12)).toBe('')
})
