/*
 * Checks the calculations of a drilling without a page: depths, rules for intervals, volumes,
 * reported rows, gravel, daily progress, open area of a pipe and mixtures of materials. Answers go
 * in as texts, as the forms hold them, and mostly come out as rounded texts, with an empty one
 * where nothing can be told. The cases sit in tables whose values also fill the titles. The tests
 * share only constants that they do not change.
 */
import { describe, expect, it } from 'vitest'
import { neededGravel } from './completionQuestions'
import { depthsOf, drillingType } from './drillingType'
import { chained, refusalOf, rowsOf, volumeOf, type Interval } from './intervals'
import { layerLabels } from './layers'
import { drillingLog, mixtureOf } from './logParts'
import { progressOf } from './operationQuestions'
import { openAreaOf } from './pipes'

/**
 * Further answers go in under free keys, such as `d` for a diameter in inches.
 */
const interval = (depth_start: string, depth_stop: string, rest: Record<string, string> = {}): Interval => ({
  depth_start,
  depth_stop,
  ...rest,
})

// Only "کفشکنی" adds the old depth: 40 and 85.5 end at 125.5. The sum of 40.6 and 64.1 has to be
// exactly 104.7, without the tail that binary addition can leave. Empty depths count as 0.
it.each([
  { type: 'حفاری جدید', well_depth: '40', old_depth: '', depths: [40, 40] },
  { type: 'کفشکنی', well_depth: '40', old_depth: '85.5', depths: [40, 125.5] },
  { type: 'کفشکنی', well_depth: '40.6', old_depth: '64.1', depths: [40.6, 104.7] },
  { type: 'تغییر محل', well_depth: '', old_depth: '', depths: [0, 0] },
])('drills $depths.0 m and ends at $depths.1 m for $type', ({ type, well_depth, old_depth, depths }) => {
  // Spread over the empty form, so that the fields a case leaves out are there too.
  const answers = { ...drillingType.empty, drilling_type: type, well_depth, old_depth }
  const { ActionDepth, WellDepth } = depthsOf(answers)
  expect([ActionDepth, WellDepth]).toEqual(depths)
})

describe('intervals', () => {
  // Numbers count from 1, so 4 stands for a new layer below these three, and 1 to 3 for a change
  // of one of them.
  const Items = [interval('0', '40'), interval('40', '85'), interval('85', '100')]

  // Ending exactly at the 120 m allowed passes, 120.01 does not. Layer 1 may keep its end at 40
  // although the next one starts there, but 50 would run into it. Layer 3 has nothing below it, so
  // it may grow to 110.
  it.each([
    { number: 4, stop: '120', start: '100', refusal: null },
    { number: 4, stop: '120.01', start: '100', refusal: /برآورد اولیه/ },
    { number: 4, stop: '100', start: '100', refusal: 'wrong' },
    { number: 1, stop: '30', start: '0', refusal: null },
    { number: 1, stop: '40', start: '0', refusal: null },
    { number: 1, stop: '50', start: '0', refusal: /تداخل/ },
    { number: 3, stop: '110', start: '85', refusal: null },
  ])('answer "$refusal" to number $number down to $stop m', ({ number, start, stop, refusal }) => {
    const answer = refusalOf(interval(start, stop), { Items, number, MaxDepth: 120 }, 'wrong')
    // `toMatch` needs a text, so an accepted interval is checked apart.
    if (refusal === null) expect(answer).toBeNull()
    else expect(answer).toMatch(refusal)
  })

  it('leave no gap after a change', () => {
    // The second interval gives up its start of 40 for 30, the end of the one above, and keeps its
    // own end.
    const [, second] = chained([interval('0', '30'), interval('40', '85')])
    expect(second).toEqual(interval('30', '85'))
  })

  // Ten inches make a radius of 10 × 25.4 / 2000 = 0.127 m, and π × 0.127² × 12 m is 0.608 m³. The
  // second case adds about 2.919 and 3.040. Without a diameter the sum is 0, which reads as no
  // text.
  it.each([
    { items: [interval('0', '12', { d: '10' })], volume: '0.608' },
    { items: [interval('0', '40', { d: '12' }), interval('40', '100', { d: '10' })], volume: '5.959' },
    { items: [interval('0', '40')], volume: '' },
  ])('hold $volume cubic metres', ({ items, volume }) => {
    expect(volumeOf(items, 'd')).toBe(volume)
  })

  it('are reported with what they have, and nothing else', () => {
    // Two fields drop out for different reasons: `description` is reported only when filled, while
    // `create_accuracy` has a value but is not among the reported fields.
    const layer = interval('0', '12', { well_diameter: '10', description: '', create_accuracy: '8' })
    const stamped = { ...layer, create_time: '2027-01-01 08:00:00', create_longitude: '59.6' }
    expect(rowsOf([stamped], layerLabels.Summary)).toEqual([
      {
        index: 1,
        depth_start: '0',
        depth_stop: '12',
        well_diameter: '10',
        create_time: '2027-01-01 08:00:00',
        create_longitude: '59.6',
      },
    ])
  })
})

// Neither a missing casing volume nor one as large as the borehole gives a number: the result is
// empty, not 5.959 or 0.
it.each([
  { well: '5.959', pipe: '3.243', needed: '2.716' },
  { well: '5.959', pipe: '', needed: '' },
  { well: '3', pipe: '3', needed: '' },
])('needs $needed m³ of gravel between $well and $pipe', ({ well, pipe, needed }) => {
  expect(neededGravel(well, pipe)).toBe(needed)
})

// From the 1st to the 11th are 10 days; less 4 idle ones, 120 m take 6 days, hence 20.000. A
// single date gives 0 days and no pace, and without an end both stay empty.
it.each([
  { start: '2024-03-01', stop: '2024-03-11', idle: '4', depth: 120, progress: ['10', '20.000'] },
  { start: '2024-03-01', stop: '2024-03-08', idle: '1', depth: 100, progress: ['7', '16.667'] },
  { start: '2024-03-01', stop: '2024-03-01', idle: '', depth: 100, progress: ['0', ''] },
  { start: '2024-03-01', stop: '', idle: '', depth: 100, progress: ['', ''] },
])('makes $progress.1 m a day from $start to $stop', ({ start, stop, idle, depth, progress }) => {
  const answers = { drilling_start: start, drilling_stop: stop, drilling_inactive_day: idle }
  // Compares by position, so the result must name the days before the pace.
  expect(Object.values(progressOf(answers, depth))).toEqual(progress)
})

// The expected shares fit width × length × density over one metre of pipe wall: 3 × 50 × 150 over
// π × 254 × 1000 is 2.82 %. In the third case the share is about 3.002, which reads as 3 and still
// counts as too open.
it.each([
  { slots: ['3', '50', '150'], inches: '10', open: '2.82', isTooOpen: false },
  { slots: ['3', '50', '160'], inches: '10', open: '3.01', isTooOpen: true },
  { slots: ['5', '25', '115'], inches: '6', open: '3', isTooOpen: true },
  { slots: ['', '', ''], inches: '10', open: '', isTooOpen: false },
])('opens $open % of a pipe with slots of $slots', ({ slots, inches, open, isTooOpen }) => {
  const [lattice_width, lattice_length, lattice_density] = slots
  const answers = { pipe_diameter: inches, lattice_width, lattice_length, lattice_density }
  expect(openAreaOf(answers)).toEqual({ lattice_surface: open, isTooOpen })
})

describe('the mixture of a layer', () => {
  const materials = ['سنگ آهک', 'دولومیت', 'مارن', 'شیل', 'گرانیت', 'بازالت']
  // Numbers the shares from 1 and gives each the material at the same place, so the materials
  // differ from part to part.
  const mixture = (...shares: string[]) =>
    Object.fromEntries(
      shares.flatMap((share, index) => [
        [`type_${index + 1}`, materials[index] ?? ''],
        [`per_${index + 1}`, share],
      ]),
    )

  // A further part appears only while something is lacking: 60 and 30 open a third, 60 and 50 do
  // not. The parts before the last filled one are locked. The six decimal shares add up to 100 and
  // must leave "0", not a tiny remainder.
  it.each([
    { shares: ['60', '30'], remain: '10', shown: [1, 2, 3], locked: [1] },
    { shares: ['60', '50'], remain: '-10', shown: [1, 2], locked: [1] },
    { shares: ['60', '40'], remain: '0', shown: [1, 2], locked: [1] },
    { shares: ['20', '20', '20', ''], remain: '40', shown: [1, 2, 3, 4], locked: [1, 2] },
    {
      shares: ['20.7', '16.12', '24.13', '1.42', '19.68', '17.95'],
      remain: '0',
      shown: [1, 2, 3, 4, 5, 6],
      locked: [1, 2, 3, 4, 5],
    },
  ])('of $shares lacks $remain', ({ shares, remain, shown, locked }) => {
    const found = mixtureOf(mixture(...shares))
    // Asks about 20 parts, so that one shown or locked beyond the expected ones is noticed too.
    const parts = Array.from({ length: 20 }, (_, index) => index + 1)
    expect(found.remain).toBe(remain)
    expect(parts.filter(found.isShown)).toEqual(shown)
    expect(parts.filter(found.isLocked)).toEqual(locked)
  })

  it('offers each material once, and asks how it looks when it is whole', () => {
    const form = drillingLog(true)
    // The first part has taken "سنگ آهک", so the second can't offer it, and its label names the 40
    // percent still lacking.
    const open = form.fieldsAfter({ ...form.empty, ...mixture('60', '') })
    expect(open.type_2?.options).not.toContain('سنگ آهک')
    expect(open.per_2?.label).toBe('درصد بخش 2 در لایه (باقیمانده: 40 درصد)')
    expect(open.color?.shown).toBe(false)
    const whole = form.fieldsAfter({ ...form.empty, ...mixture('60', '40') })
    expect(whole.color?.shown).toBe(true)
  })
})
