/*
 * Runs whole gaugings through `gaugeRiver` and compares the texts and totals with figures that can
 * be checked by hand. Small builders make the verticals: an edge, one-point readings and the
 * answers that end a gauging. With a single rating range of factor 0.5 and 40 s for each count, a
 * speed is simply revolutions / 80.
 */
import { describe, expect, it } from 'vitest'
import type { RatingRange } from '@/core/values/propellerRating'
import { gaugeRiver } from './gauging'
import { flowTotals } from './riverFlow'
import { verticalQuestions, type VerticalRecord } from './verticalQuestions'

/** The water runs half as many metres as the propeller turns: 40 revolutions in 40 s are 0.5 m/s. */
const ranges: RatingRange[] = [{ index: '1', lower: '0.2', upper: '8', last: '0', a: '0.5', b: '0' }]

const { empty } = verticalQuestions(0)
const vertical = (answers: Partial<VerticalRecord>): VerticalRecord => ({
  ...empty,
  last_section: '',
  time: '40',
  factor: '',
  ...answers,
})
/**
 * The first edge has no method, hence no readings and a speed of 0.
 */
const start = vertical({ depth: '0.2' })
const onePoint = (turns: string, answers: Partial<VerticalRecord> = {}) =>
  vertical({ method: 'یک نقطه ای', distance: '2', depth: '0.6', n06: turns, ...answers })
const farEdge = { last_section: 'بلی', last_distance: '3', last_depth: '0.4' }

const gauge = (...verticals: VerticalRecord[]) => gaugeRiver(verticals, ranges)
const totalsOf = (...verticals: VerticalRecord[]) => flowTotals(gauge(...verticals).river, '0.005')

it('adds up a river from its first edge to the last vertical', () => {
  const { rows, end } = gauge(start, onePoint('40'))

  // The speed is 40 / 40 * 0.5 = 0.5 m/s, which averages with the 0 at the edge to 0.25. The area
  // is 2 / 2 * (0.2 + 0.6) = 0.8 and the flow 0.8 * 0.25 = 0.2. The bed is hypot(0.4, 2) = 2.04
  // long.
  expect(rows[1]?.texts).toMatchObject({ vm: '0.25', a: '0.8', f: '0.2', p: '2.04', m06: '1', h06: '0.24' })
  expect(end).toBeUndefined()
  // The wetted perimeter adds the bank of 0.2 at the first edge to the 2.04 of the bed; the radius
  // is 0.8 / 2.24.
  expect(totalsOf(start, onePoint('40'))).toEqual({
    water_width: '2',
    water_aria: '0.8',
    water_flow: '0.2',
    water_speed: '0.25',
    water_environment: '2.24',
    water_depth: '0.4',
    water_radius: '0.3572',
    manning_coefficient: '0.1424',
  })
})

it('has no totals at the first edge', () => {
  // Without any width `riverOf` gives `noFlow`, and its totals are empty texts instead of zeros.
  expect(Object.values(totalsOf(start)).join('')).toBe('')
  expect(Object.values(totalsOf()).join('')).toBe('')
})

it('ends at the far edge, with the water before it and the wetted bank behind it', () => {
  const { end, profile } = gauge(start, onePoint('40'), onePoint('80', farEdge))

  // The speed falls from 1 to 0 at the edge, so `vl` is 0.5. `pl` is hypot(0.2, 3) = 3.007 plus
  // the bank of 0.4.
  expect(end).toEqual({
    last_distance: '3',
    last_depth: '0.4',
    water_width: '7',
    vl: '0.5',
    al: '1.5',
    fl: '0.75',
    pl: '3.407',
  })
  expect(totalsOf(start, onePoint('40'), onePoint('80', farEdge))).toMatchObject({
    water_width: '7',
    water_aria: '3.5', // 0.8 + 1.2 + 1.5
    water_flow: '1.85', // 0.2 + 0.9 + 0.75
    water_environment: '7.646', // 0.2 + 2.04 + 2 + 3.007 + 0.4
  })
  // Dry land at both ends closes the outline, so the first and last places come twice: once at the
  // surface, once at their depth.
  expect(profile).toEqual([
    [0, 0],
    [0, 0.2],
    [2, 0.6],
    [4, 0.6],
    [7, 0.4],
    [7, 0],
  ])
})

describe('the speed at a vertical', () => {
  const estimated = (answers: Partial<VerticalRecord>) =>
    vertical({ method: 'تخمینی', distance: '2', ...answers })
  const depth = { distance: '2', depth: '1.5' }

  // In turn: (1 + 0.5) / 2 = 0.75; 1 * 0.85 = 0.85; 0.6 * 0.5 = 0.3; and an empty text, as a share
  // of nothing is 0.
  it.each([
    {
      verticals: [vertical({ method: 'دو نقطه ای', ...depth, n02: '80', n08: '40' })],
      told: { v: '0.75', v02: '1', v08: '0.5', h02: '1.2', h08: '0.3' },
      because: 'two points count alike',
    },
    {
      verticals: [vertical({ method: 'سطحی', ...depth, n00: '80', factor: '0.85' })],
      told: { v: '0.85', v00: '0.85', m00: '2' },
      because: 'the surface runs faster than the water below',
    },
    {
      verticals: [estimated({ start_factor: '0.6' }), onePoint('40')],
      told: { v: '0.3' },
      because: 'the first one follows the second',
    },
    {
      verticals: [estimated({ start_factor: '0.6' })],
      told: { v: '' },
      because: 'there is no second one yet',
    },
  ])('is told as $told: $because', ({ verticals, told }) => {
    expect(gauge(start, ...verticals).rows[1]?.texts).toMatchObject(told)
  })

  it('is a share of the one before at the last vertical, which ends the gauging by itself', () => {
    // `last_section` stays empty here: an estimate as the third vertical or later is enough to end
    // the gauging.
    const last = estimated({ end_factor: '0.6', last_distance: '1', last_depth: '0' })
    const { rows, end } = gauge(start, onePoint('40'), last)

    expect(rows[2]?.texts.v).toBe('0.3')
    expect(end).toMatchObject({ water_width: '5', last_depth: '0' })
  })

  it('says where the rating of the propeller ends', () => {
    // These are 0.175, 0.2, 7.975 and 8 turns a second. The lower end of a range belongs to it,
    // the upper end doesn't.
    const { rows } = gauge(start, onePoint('7'), onePoint('8'), onePoint('319'), onePoint('320'))
    expect(rows.map(({ isOutside }) => isOutside)).toEqual([false, true, false, false, true])
  })
})
