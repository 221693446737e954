/*
 * Runs the real forms of the three kinds of station through the form engine and checks what they
 * ask, reject and clear. A helper fills in the blank answers, derives the state of the fields from
 * them and validates with the required rules added. The tables then compare names of questions, in
 * the order of the form.
 */
import { describe, expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { choicesOf } from '@/ui/forms/choices'
import { addRequiredRules, fieldsToEmpty } from '@/ui/forms/formEngine'
import { curatorKinds, type Answers, type Reading } from './curatorKinds'

/**
 * Taken by position, so the order of the readings in `curatorKinds` matters: morning, noon,
 * evening. The cast fixes their number for the type checker only.
 */
const [panMorning, panNoon, panEvening] = curatorKinds.app_curators_evaporation.readings as [
  Reading,
  Reading,
  Reading,
]
const [gaugeMorning, gaugeEvening] = curatorKinds.app_curators_hydrometry.readings as [Reading, Reading]
const [rainMorning, rainEvening] = curatorKinds.app_curators_rain.readings as [Reading, Reading]

/** How a form stands after some answers. */
function after({ form }: Reading, given: Partial<Answers>) {
  // Starting from the empty form gives each question an answer, so a case needs to name only what
  // it changes.
  const answers = { ...form.empty, ...given } as Answers
  const fields = form.fieldsAfter(answers)
  // A hidden question gets no required rule, even if its own condition would ask for an answer.
  const rules = addRequiredRules(answers, form.rules, name => fields[name]?.shown && fields[name].required)
  const failing = failuresOf(answers, rules).map(({ $property }) => $property)
  // A failure counts as wrong if there is an answer and as missing if it is blank. The text '0' is
  // an answer, so a depth of 0 is wrong, not missing.
  return {
    fields,
    asked: Object.keys(fields).filter(name => fields[name]?.shown && fields[name].required),
    wrong: failing.filter(name => answers[name]),
    missing: failing.filter(name => !answers[name]),
    emptied: fieldsToEmpty(answers, fields),
  }
}

/**
 * A complete answer for rain, on which the cases below change one or two fields.
 */
const rained = { rs: '-1001', rl: '4.5', rt: '-1005', st: '2024-05-09 19:00:00', pt: '2024-05-09 20:00:00' }

describe('the rain gauge', () => {
  it.each([
    { given: {}, asked: ['rs'] },
    { given: { rs: '-1000' }, asked: ['rs'] },
    { given: { rs: '-1001' }, asked: ['rs', 'rl', 'rt', 'st', 'pt'] },
    { given: { rs: '-1003' }, asked: ['rs', 'rl', 'st', 'pt'] },
    { given: { rs: '-1002' }, asked: ['rs', 'sl', 'st', 'pt'] },
    { given: { rs: '-1002', sn: '-1003' }, asked: ['rs', 'sl', 'st', 'pt', 'des'] },
  ])('asks for $asked after $given', ({ given, asked }) => {
    // Both times of day must ask the same, so each row is checked against both forms.
    expect(after(rainMorning, given).asked).toEqual(asked)
    expect(after(rainEvening, given).asked).toEqual(asked)
  })

  it('forgets the rain of a dry day', () => {
    // Shows first that the answers are complete, so that what is emptied next comes from the
    // change of `rs` alone.
    expect(after(rainMorning, rained).missing).toEqual([])
    expect(after(rainMorning, { ...rained, rs: '-1000' }).emptied).toEqual(['rl', 'rt', 'st', 'pt'])
  })

  it.each([
    { rl: '0.01', wrong: [] },
    { rl: '999', wrong: [] },
    { rl: '0', wrong: ['rl'] },
    { rl: '1000', wrong: ['rl'] },
    { rl: '12.345', wrong: ['rl'] },
    { rl: '5', rt: '-1003', wrong: ['rt'] },
  ])('finds $wrong wrong in $rl millimetres', ({ wrong, ...given }) => {
    // The other answers are valid, so a name in the result comes from the changed field. The
    // limits themselves pass: 0.01 and 999 are right, 0 and 1000 are not.
    expect(after(rainMorning, { ...rained, ...given }).wrong).toEqual(wrong)
  })

  it('takes one code in the place of the depth of snow', () => {
    // Both codes stand where a number is expected, but only -1003 is accepted. `sl` passes with
    // it, and `se` fails with -1004.
    expect(after(rainMorning, { rs: '-1002', sl: '-1003', se: '-1004' }).wrong).toEqual(['se'])
  })

  it('names its questions by the time of day and by what fell', () => {
    // Only the label of `rl` is read, and it changes with `rs`: rain for -1001, the total of what
    // fell for -1003.
    const label = (reading: Reading, rs: string) => after(reading, { rs }).fields.rl?.label
    expect(label(rainMorning, '-1001')).toBe('ارتفاع باران صبح (میلیمتر)')
    expect(label(rainEvening, '-1003')).toBe('مجموع بارش عصر (میلیمتر)')
  })
})

describe('the evaporation pan', () => {
  // Listed in the order of the form, because the comparison below is strict about order.
  const air = ['td', 'tw']
  const soil = ['t5', 't10', 't20', 't50', 't100']
  it.each([
    { when: 'in the morning', reading: panMorning, given: {}, asked: ['es', 'wc', 'rs', 'ti', ...air] },
    { when: 'at noon', reading: panNoon, given: {}, asked: air },
    { when: 'in the evening', reading: panEvening, given: {}, asked: ['es', 'rs', 'tx', ...air] },
    { when: 'with thermometers', reading: panNoon, given: { stm: '1' }, asked: [...air, ...soil] },
    { when: 'without', reading: panNoon, given: { stm: '0' }, asked: air },
    {
      when: 'after water was added',
      reading: panEvening,
      given: { es: '1' },
      asked: ['es', 'wa', 'rs', 'tx', ...air],
    },
    {
      when: 'where it could not be read',
      reading: panEvening,
      given: { es: '9' },
      asked: ['es', 'rs', 'tx', ...air, 'des'],
    },
  ])('asks for $asked $when', ({ reading, given, asked }) => {
    expect(after(reading, given).asked).toEqual(asked)
  })

  it.each([
    { given: { wa: '12.5', ti: '-45.5', td: '-1000', tw: '-1001', wd: '999' }, wrong: ['wa', 'ti', 'tw'] },
    { given: { wa: '999999', ti: '-45', td: '-1002', tw: '100', wc: '-1001' }, wrong: [] },
  ])('finds $wrong wrong in $given', ({ given, wrong }) => {
    // The state 1 makes `wa` a shown question. In the first row 12.5 has a decimal, -45.5 is below
    // the minimum and -1001 is no code for a temperature, while the second row stands on the
    // limits. Blank questions do not disturb this, since they count as missing.
    expect(after(panMorning, { es: '1', ...given }).wrong).toEqual(wrong)
  })

  it('offers no dry day where rain was taken from the pan, but keeps one that was chosen before', () => {
    const full = after(panMorning, { es: '2', rs: '-1000' })
    // The dry state -1000 is gone from the choices, yet the next check finds no fault with it as
    // an answer that was already given.
    expect(choicesOf(full.fields.rs?.options).map(({ value }) => value)).toEqual(['-1001', '-1002', '-1003'])
    expect(full.wrong).toEqual([])
    expect(full.fields.wa?.label).toBe('میزان آب برداشته شده صبح (cc)')
  })
})

describe('the staff gauge', () => {
  it.each([
    { ls: '1', morning: ['ls', 'wl', 'fs'], evening: ['ls', 'wl', 'fs'] },
    { ls: '3', morning: ['ls', 'sl'], evening: ['ls', 'sl'] },
    { ls: '3', sl: '-1004', morning: ['ls', 'sl', 'des'], evening: ['ls', 'sl', 'des'] },
    { ls: '9', morning: ['ls', 'fs', 'des'], evening: ['ls', 'fs'] },
  ])('asks for $morning in the state $ls', ({ morning, evening, ...given }) => {
    expect(after(gaugeMorning, given).asked).toEqual(morning)
    // The two forms part only in the state 9, where the morning requires a remark and the evening
    // does not. The code -1004 for `sl` requires one in both.
    expect(after(gaugeEvening, given).asked).toEqual(evening)
  })

  it.each([
    { given: { ls: '1', wl: '-999' }, wrong: [] },
    { given: { ls: '1', wl: '9999' }, wrong: [] },
    { given: { ls: '1', wl: '12.34' }, wrong: ['wl'] },
    { given: { ls: '1', wl: '10000' }, wrong: ['wl'] },
    { given: { ls: '3', sl: '-1003' }, wrong: [] },
    { given: { ls: '3', sl: '-1005' }, wrong: ['sl'] },
  ])('finds $wrong wrong in $given', ({ given, wrong }) => {
    // Both limits of the level pass, and 12.34 fails for its second decimal. For `sl`, -1003 is a
    // listed code, while -1005 is neither listed nor within the range from -999.
    expect(after(gaugeMorning, given).wrong).toEqual(wrong)
  })
})
