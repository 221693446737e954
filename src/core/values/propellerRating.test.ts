/*
 * Checks how a propeller's revolutions and seconds become the speed of the water, and how stored
 * propellers are read. The ratings below share their shape and differ in where they begin and
 * whether their last range is marked as final. The three tables of cases follow from that: turns
 * inside a rating, turns beyond a closed end, and turns that no usable range covers.
 */
import { describe, expect, it } from 'vitest'
import { getSpeed, readPropellers, type RatingRange } from './propellerRating'

/**
 * Bounds and coefficients are texts, as `RatingRange` holds them. `index` may be the same in all
 * of them, since `getSpeed` doesn't read it.
 */
const range = (lower: string, upper: string, a: string, b: string, last = '0'): RatingRange => ({
  index: '1',
  lower,
  upper,
  last,
  a,
  b,
})
const slow = range('0', '1', '0.25', '0.01')
const closed = [slow, range('1', '5', '0.24', '0.02', '1')]
const open = [slow, range('1', '5', '0.24', '0.02')]
/**
 * Begins at 0.1 turns a second, which leaves a gap above standing water.
 */
const late = [range('0.1', '5', '0.25', '0', '1')]

describe('the speed of the water', () => {
  // 20 turns in 40 s are 0.5 a second, so 0.25 × 0.5 + 0.01 = 0.135. At exactly 1 a second the
  // lower range no longer holds, and the upper one gives 0.24 + 0.02 = 0.26.
  it.each([
    { turned: [20, 40], ranges: closed, speed: 0.135, number: '0.5', because: 'a lower bound of 0 counts' },
    { turned: [40, 40], ranges: closed, speed: 0.26, number: '1', because: 'a bound opens the upper range' },
    { turned: [199, 40], ranges: closed, speed: 1.214, number: '4.975', because: 'the rating ends above' },
    { turned: [0, 40], ranges: closed, speed: 0, number: '0', because: 'the water stands' },
    { turned: [0, 40], ranges: late, speed: 0, number: '0', because: 'it does, and no rating begins at 0' },
    { turned: [9, 0], ranges: closed, speed: 0, number: '0', because: 'nobody has counted' },
    { turned: [40, 40], ranges: late, speed: 0.25, number: '1', because: 'a constant of 0 counts' },
  ])('is $speed after $turned: $because', ({ turned: [revolutions, seconds], ranges, speed, number }) => {
    const found = getSpeed(String(revolutions), String(seconds), ranges)

    // The products are floating-point numbers, so the speed is compared to ten decimals and not
    // exactly.
    expect(found).toEqual({ speed: expect.closeTo(speed, 10), number, isOutside: false })
  })

  // 200 turns in 40 s are 5 a second, the upper bound itself: 0.24 × 5 + 0.02 = 1.22. The bound is
  // exclusive, so this is already outside, while 199 turns are not.
  it.each([
    { turned: 200, speed: 1.22, because: 'as fast as the final bound' },
    { turned: 1600, speed: 9.62, because: 'in a flood' },
  ])('follows the last range after $turned in 40 s, but is marked: $because', ({ turned, speed }) => {
    expect(getSpeed(String(turned), '40', closed)).toMatchObject({
      speed: expect.closeTo(speed, 10),
      isOutside: true,
    })
  })

  // 3 turns in 40 s are 0.075 a second, below 0.1. An empty bound parses to NaN, and no comparison
  // with that holds. With "." as coefficient a range is found, but its speed is NaN, which is
  // returned as 0 and marked.
  it.each([
    { turned: 3, ranges: late, because: 'slower than the first range' },
    { turned: 200, ranges: open, because: 'as fast as the end of a rating that nobody closed' },
    { turned: 400, ranges: open, because: 'faster than that' },
    { turned: 20, ranges: [range('', '5', '0.25', '0', '1')], because: 'the range has no beginning' },
    { turned: 20, ranges: [range('0', '5', '.', '0', '1')], because: 'the range has no coefficient' },
  ])('is unknown after $turned in 40 s: $because', ({ turned, ranges }) => {
    expect(getSpeed(String(turned), '40', ranges)).toMatchObject({ speed: 0, isOutside: true })
  })
})

it('reads the propellers of a meter from a list or its text, and leaves out those without a rating', () => {
  const rated = { fan_num: '1', calibration: '812', formula: closed }
  const stored = [rated, { ...rated, fan_num: '' }, { ...rated, formula: [] }, { fan_num: '4' }, null]

  expect(readPropellers(stored)).toEqual([rated])
  expect(readPropellers(JSON.stringify(stored))).toEqual([rated])
  // The object is valid JSON but no list, and "formula" is no JSON at all; both end as an empty
  // list.
  for (const unreadable of [undefined, null, '', '{"fan_num":"1"}', 'formula']) {
    expect(readPropellers(unreadable)).toEqual([])
  }
})
