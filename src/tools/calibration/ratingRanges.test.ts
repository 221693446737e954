/*
 * Tests the rules for the ranges of a propeller rating: how they are chained, when they are
 * complete, which new or changed range clashes with the rest, and which texts the fields take.
 * Most cases start from the same three ranges, 0 to 1, 1 to 2 and 2 to 3, the last of which ends
 * the rating. A final test checks the equation shown for the two coefficients.
 */
import { describe, expect, it } from 'vitest'
import type { RatingRange } from '@/core/values/propellerRating'
import { chainRanges, clashOf, equationOf, isClosed, rangeRules } from './ratingRanges'

/**
 * The index is left empty because chainRanges numbers the ranges from 1.
 */
const range = (lower: string, upper: string, last = '0'): RatingRange => ({
  index: '',
  lower,
  upper,
  last,
  a: '0.25',
  b: '0.01',
})
/**
 * Shared by the tests below. They take parts of it with toSpliced and slice, which return new
 * arrays and leave this one whole.
 */
const three = chainRanges([range('0', '1'), range('1', '2'), range('2', '3', '1')])
const bounds = (ranges: RatingRange[]) => ranges.map(({ index, lower, upper }) => [index, lower, upper])

describe('the ranges of a propeller', () => {
  it.each([
    {
      ranges: [range('', '0.5'), range('7', '2')],
      chained: [
        ['1', '0', '0.5'],
        ['2', '0.5', '2'],
      ],
      because: 'each begins where the last one ends, and the first at 0',
    },
    {
      ranges: [range('0.05', '1')],
      chained: [['1', '0.05', '1']],
      because: 'a slower propeller stands still',
    },
    {
      ranges: three.toSpliced(1, 1),
      chained: [
        ['1', '0', '1'],
        ['2', '1', '3'],
      ],
      because: 'the gap of a removed range closes',
    },
    {
      ranges: three.toSpliced(0, 1),
      chained: [
        ['1', '1', '2'],
        ['2', '2', '3'],
      ],
      because: 'the new first range keeps the bound that it showed',
    },
  ])('read $chained: $because', ({ ranges, chained }) => {
    // The lower bound of a later range is overwritten: 7 becomes 0.5, where the range before it
    // ends.
    expect(bounds(chainRanges(ranges))).toEqual(chained)
  })

  it('are complete once one of them ends the rating', () => {
    expect([[], three.slice(0, 2), three].map(isClosed)).toEqual([false, false, true])
  })

  // The number is the place of the range being changed, counted from 1, and undefined stands for a
  // new one at the end. In place of number 1, an upper bound of 1.5 passes since the next range
  // can begin there and still reach 2; an upper bound of 2 would leave it nothing.
  it.each([
    { given: range('3', '3'), number: undefined, clash: 'بازه وارد شده صحیح نیست' },
    { given: range('3', '9.5'), number: undefined, clash: undefined },
    {
      given: range('3', '10'),
      number: undefined,
      clash: undefined,
      because: 'bounds are numbers, not texts',
    },
    { given: range('1', '2', '1'), number: 2, clash: 'کران بالای این بازه نمی تواند بی نهایت باشد' },
    { given: range('2', '3', '1'), number: 3, clash: undefined },
    { given: range('0', '2'), number: 1, clash: 'بازه وارد شده با بازه بعدی تداخل دارد' },
    { given: range('0', '1.5'), number: 1, clash: undefined },
    { given: range('0', '0'), number: 1, clash: 'بازه وارد شده صحیح نیست' },
  ])('$given.lower to $given.upper in place of number $number: $clash', ({ given, number, clash }) => {
    expect(clashOf(given, three, number)).toBe(clash)
  })

  it.each([
    { field: 'upper', right: ['1000', '0.1234', '.5', ''], wrong: ['1000.5', '0.12345', '12.', '-1', '+1'] },
    { field: 'a', right: ['-0.25', '+3', '5.', '.5', ''], wrong: ['.', '-', '+.', '1.2.3', '0.123456789'] },
  ] as const)('take $right as $field, but not $wrong', ({ field, right, wrong }) => {
    // Takes the first rule of the field, so the order of the rules matters here. If there were
    // none, the next line would fail, as all the right texts would be left over.
    const [isValid] = Object.values(rangeRules[field])
    expect(right.filter(text => !isValid?.(text))).toEqual([])
    expect(wrong.filter(text => isValid?.(text))).toEqual([])
  })
})

// A negative b turns the sign instead of giving "+ -0.3". Without a, both letters are shown, even
// though b is 0.
it.each([
  { a: '0.25', b: '-0.3', equation: 'V= 0.25 × N - 0.3' },
  { a: '', b: '0', equation: 'V= A × N + B' },
])('$a and $b give "$equation"', ({ a, b, equation }) => {
  expect(equationOf({ a, b })).toBe(equation)
})
