/*
 * Tests the readings of a drawdown, both the questions they ask and the values shown from them.
 * Most cases build a `ReadingPlace` with `at`, hand it to `drawdownReading` and look at the fields
 * after some answers. The rest cover what a new reading takes over, how shown readings follow the
 * first one of their step, when the head is locked, and the limits of single fields.
 */
import { describe, expect, it } from 'vitest'
import { choicesOf } from '@/ui/forms/choices'
import { failuresOf } from '@/core/values/validators'
import { newReading, shownReadings, type DrawdownReading } from './drawdown'
import { drawdownHead, drawdownReading, type ReadingPlace } from './drawdownQuestions'

const pumped = 'چاه پمپاژ'
const observed = 'چاه مشاهده ای'
const constant = 'پمپاژ با دبی ثابت'
const stepped = 'پمپاژ با دبی متغیر(پله ای)'

/**
 * The cast allows a reading with only the answers that matter here. The motor speed is made from
 * the step, so step 2 gives 2000 and shows which reading a value came from.
 */
const readAt = (step: string, time: string, step_start_time = '') =>
  ({ step, time, step_start_time, rpm: `${step}000`, pressure: '870' }) as DrawdownReading
/**
 * Two readings in step 1 and one that opens step 2, in the order in which they were taken.
 */
const [first, second, third] = [
  readAt('1', '60', '2026-12-01 08:00:00'),
  readAt('1', '300', '2026-12-01 08:00:00'),
  readAt('2', '30', '2026-12-01 10:00:00'),
]

/**
 * Unless a case says otherwise, this is a new first reading of a stepped test at a pumped well.
 */
const at = (place: Partial<ReadingPlace>): ReadingPlace => ({
  WellType: pumped,
  Method: stepped,
  isEdited: false,
  ...place,
})

// Neighbours limit the time only within their own step. After a reading at 60 in step 1, the next
// one starts at 90, but choosing step 2 starts again at 30. A following reading at 300 leaves 270
// as the last time, while a following reading of step 2 sets no limit for step 1.
it.each([
  { place: {}, step: '1', steps: ['1'], times: [30, 864_000] },
  { place: { previous: first }, step: '1', steps: ['1', '2'], times: [90, 864_000] },
  { place: { previous: first }, step: '2', steps: ['1', '2'], times: [30, 864_000] },
  { place: { next: second }, step: '1', steps: ['1'], times: [30, 270] },
  { place: { previous: first, next: third }, step: '1', steps: ['1', '2'], times: [90, 864_000] },
  {
    place: { Method: constant, previous: readAt('', '60') },
    step: '',
    steps: undefined,
    times: [90, 864_000],
  },
])('offers the steps $steps and the times $times in step "$step"', ({ place, step, steps, times }) => {
  const form = drawdownReading(at(place))
  // The step is given as an answer because the list of times depends on it.
  const fields = form.fieldsAfter({ ...form.empty, step })
  const codes = (name: 'step' | 'time') => choicesOf(fields[name].options).map(({ value }) => value)

  // A constant discharge has no steps, so the hidden question is expected as `undefined`.
  expect(fields.step.shown ? codes('step') : undefined).toEqual(steps)
  expect([codes('time')[0], codes('time').at(-1)].map(Number)).toEqual(times)
})

it('begins a reading with the step, motor speed and pressure of the last one', () => {
  expect(newReading(undefined, at({}))).toMatchObject({ step: '1', time: '30', rpm: '', pressure: '' })
  // The last reading is in step 2 at 30, so the new one stays in that step, keeps its start and
  // gets the next time, 60.
  expect(newReading(third, at({ previous: third }))).toEqual({
    step: '2',
    step_start_time: '2026-12-01 10:00:00',
    time: '60',
    rpm: '2000',
    pressure: '870',
  })
})

it('shows every reading with the start of its step and the level before pumping as they are now', () => {
  const head = { start_time: '2026-12-01 08:00:00', before_pumping_level: '12.5' }
  // Only the first reading is moved by a quarter of an hour; the second still stores 08:00. Both
  // must show 08:15, because the first reading of a step decides its start.
  const moved = { ...first, step_start_time: '2026-12-01 08:15:00' }
  const shown = shownReadings([moved, second, third], head)

  expect(shown.map(({ index, step_start_time }) => [index, step_start_time])).toEqual([
    [1, '2026-12-01 08:15:00'],
    [2, '2026-12-01 08:15:00'],
    [3, '2026-12-01 10:00:00'],
  ])
  // Without a pump the motor speed is blanked, but the pressure is read at such a well too and
  // stays.
  const observed = shownReadings([first], head, false)
  expect(observed).toMatchObject([{ rpm: '', pressure: '870' }])
  // A reading without a step shows no start. Its drop is the depth of 15 less the level of 12.5
  // before pumping.
  const plain = shownReadings([{ ...readAt('', '60'), water_depth: '15' }], head)
  expect(plain).toMatchObject([{ step_start_time: '', water_drop: '2.5' }])
})

describe('what a reading asks for', () => {
  // Lists what is both shown and required, in the order of the form, as one text that also serves
  // as the title of the case.
  const needed = (place: ReadingPlace, given: object) => {
    const form = drawdownReading(place)
    const answers = { ...form.empty, ...given }
    const fields = Object.entries(form.fieldsAfter(answers))
    return fields.flatMap(([name, { shown, required }]) => (shown && required ? name : [])).join(' ')
  }

  // The level at the start of a step is asked only when the reading opens that step. A barcode of
  // six characters brings in the questions of the sample, one of five doesn't, and heavy metals
  // add `fixed`.
  it.each([
    { place: {}, given: { step: '1' }, names: 'step step_start_time step_water_depth time rpm' },
    { place: { previous: first }, given: { step: '1' }, names: 'step step_start_time time rpm' },
    { place: { Method: constant }, given: {}, names: 'time rpm' },
    { place: { Method: constant, WellType: observed }, given: {}, names: 'time' },
    {
      place: { Method: constant },
      given: { barcode: '214580', analysis_required: 'فلزات سنگین' },
      names: 'time rpm analysis_required fixed water_ec water_ph water_temp water_do',
    },
    { place: { Method: constant }, given: { barcode: '21458' }, names: 'time rpm' },
  ])('$names after $given', ({ place, given, names }) => {
    expect(needed(at(place), given)).toBe(names)
  })
})

it('locks what readings rest on, but for what is missing or wrong', () => {
  // The form asks through a function, so changing this variable changes the same form without
  // building it again.
  let hasReadings = false
  const form = drawdownHead(
    () => pumped,
    () => hasReadings,
  )
  // One level is missing and the other has a decimal too many, so both must stay open once there
  // are readings.
  const answers = {
    measurement_method: constant,
    water_before_level: '',
    before_pumping_level: '12.345',
    start_time: '2026-12-01 08:00:00',
    stop_time: '2026-12-02 08:00:00',
  }
  const locked = () =>
    Object.entries(form.fieldsAfter(answers)).flatMap(([name, field]) => (field.disabled ? name : []))
  expect(locked()).toEqual([])

  hasReadings = true
  expect(locked()).toEqual(['measurement_method', 'start_time'])
  // Now both levels are valid and lock as well. The stop time stays open throughout.
  answers.water_before_level = answers.before_pumping_level = '12.34'
  expect(locked()).toEqual(['measurement_method', 'water_before_level', 'before_pumping_level', 'start_time'])
})

it('counts a decisiemens as 100000 microsiemens', () => {
  const { units } = drawdownReading(at({})).fieldsAfter(drawdownReading(at({})).empty).water_ec
  expect(units?.find(({ name }) => name.startsWith('دسی'))?.unit).toBe(100_000)
})

// The limits themselves are allowed: 0 and 9999 for a depth, -50 for a temperature. A depth takes
// two decimals, a pressure three or the text for a missing measurement.
it.each([
  { field: 'pressure', right: ['870.125', 'عدم اندازه گیری'], wrong: ['870.1234', '-1'] },
  { field: 'barcode', right: ['214580', ''], wrong: ['21458'] },
  { field: 'water_temp', right: ['-50', '99.99'], wrong: ['-51', '100'] },
  { field: 'water_depth', right: ['', '0', '9999'], wrong: ['12.345', '10000'] },
] as const)('takes $right for $field, but not $wrong', ({ field, right, wrong }) => {
  const { empty, rules } = drawdownReading(at({}))
  // The filter keeps the order, so the result equals `wrong` only if nothing from `right` was
  // refused. The other answers are empty, which means that empty answers must pass their own rules
  // too.
  const refused = [...right, ...wrong].filter(
    value => failuresOf({ ...empty, [field]: value }, rules).length > 0,
  )
  expect(refused).toEqual(wrong)
})
