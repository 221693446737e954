/*
 * Checks the question set of `smartMeter` without a screen: which answers survive, which questions
 * are shown or required, and which values the rules refuse. The cases run through `meterAfter`,
 * which lays the given answers over the empty form, settles them, and only then looks at fields
 * and rules. An answer whose question is hidden is therefore already gone when the expectations
 * see it. The tables vary the kind of visit and the maker of the meter, because both steer what is
 * asked.
 */
import { expect, it } from 'vitest'
import type { VisitKind } from '@/core/tables/visits'
import { failuresOf } from '@/core/values/validators'
import { settledAnswers } from '@/ui/forms/formEngine'
import { smartMeter } from './smartMeterQuestions'

type Answers = Record<string, string>

/** How the questions about a meter stand after some answers. */
function meterAfter(kind: VisitKind, given: Answers, isActive = true) {
  // The form is built anew for each call, so no case can leave answers behind for the next.
  const { empty, fieldsAfter, rules } = smartMeter(kind, () => isActive)
  // Settling empties what the given answers hide. Fields and rules below must use this result, not
  // `given`, or a hidden value would still count.
  const answers = settledAnswers<Answers>(fieldsAfter as never, { ...empty, ...given })
  const fields = Object.entries(fieldsAfter(answers as typeof empty))
  // `kept` goes by non-empty text, so a case must not give an empty answer: it would look as if
  // the form had emptied it. `required` counts a question only while it is shown.
  return {
    kept: Object.keys(given).filter(name => answers[name]),
    asked: fields.flatMap(([name, { shown }]) => (shown ? name : [])),
    required: fields.flatMap(([name, { shown, required }]) => (shown && required ? name : [])),
    wrong: failuresOf<Answers>(answers, rules as never).map(({ $property }) => $property),
  }
}

const readable = { counter: 'دارد', status: 'روشن', display: 'سالم' }
/**
 * The two differ only in the maker, which `meterClass` turns into "vol" here and "rah" below.
 */
const volumetric = { ...readable, type: 'پویاک' }
const electric = { ...readable, type: 'رهروان' }

// `emptied` has to name each given answer that disappears. What it leaves out must survive: in the
// first case `counter` and `counter_description` stay although there is no meter.
it.each<{ because: string; kind: VisitKind; given: Answers; emptied: string; isActive?: boolean }>([
  {
    because: 'there is no meter after all',
    kind: 'GroundWater',
    given: {
      ...volumetric,
      counter: 'ندارد',
      volume: '120',
      counter_violation: 'بلی',
      counter_description: 'x',
    },
    emptied: 'status display type volume counter_violation',
  },
  {
    because: 'a meter at rest shows nothing',
    kind: 'Volumetric',
    given: { ...volumetric, status: 'خاموش', volume: '120', t_plus: '3', battery: '2', simcard: 'ندارد' },
    emptied: 'display volume t_plus',
  },
  {
    because: 'its clock is right',
    kind: 'WaterElectricity',
    given: { ...electric, time_valid: 'بلی', counter_time: '2025-01-01 10:00:00', time_set: 'بلی' },
    emptied: 'counter_time time_set',
  },
  {
    because: 'the current is measured directly',
    kind: 'WaterElectricity',
    given: { ...electric, measurement: 'مستقیم', counter_ct: '["150","5"]', panel_ct: '["150","5"]' },
    emptied: 'counter_ct panel_ct',
  },
  {
    because: 'another maker has none of it',
    kind: 'GroundWater',
    given: { ...volumetric, type: 'سایر', serial: '12', flow_meter: 'افقی', trap: 'بلی' },
    emptied: 'status display serial flow_meter trap',
  },
  {
    because: 'a modem that was replaced keeps both numbers',
    kind: 'WaterElectricity',
    given: { ...electric, modem: 'تعویض شد', modem_serial: '1', new_serial: '2', read: 'سبز' },
    emptied: 'read',
  },
  {
    because: 'the well is not in use',
    kind: 'Volumetric',
    given: { ...volumetric, volume: '120' },
    emptied: 'counter status display type volume',
    isActive: false,
  },
])('empties "$emptied", because $because', ({ kind, given, emptied, isActive }) => {
  // Cases without `isActive` pass undefined, for which the default of `meterAfter` steps in: the
  // well is in use.
  const { kept } = meterAfter(kind, given, isActive)
  const gone = Object.keys(given).filter(name => !kept.includes(name))
  // Both sides are sorted since the order of names means nothing here, but the match is exact, so
  // an answer lost in addition fails the test as well.
  expect(gone.sort()).toEqual(emptied.split(' ').sort())
})

// The second case has a broken display: the meter still runs, so `isOn` holds while `isReadable`
// does not, and `volume` turns from required to optional.
it.each<{ kind: VisitKind; given: Answers; required: string; optional: string }>([
  {
    kind: 'WaterElectricity',
    given: electric,
    required: 'install model serial time_valid volume flow validity_time operation calibration modem',
    optional: 'volume_set warn',
  },
  {
    kind: 'WaterElectricity',
    given: { ...electric, display: 'معیوب' },
    required: 'serial signal_red modem',
    optional: 'volume flow validity_time operation power',
  },
  {
    kind: 'Volumetric',
    given: { ...volumetric, break: 'تابلو قطع', validity: 'ندارد', flange_status: 'ندارد' },
    required: 'indoor_seal_status apm_capacity validity_time volume_set t_plus canopy',
    optional: 'new_flange_seal simcard counter_antenna',
  },
  {
    kind: 'GroundWater',
    given: electric,
    required: 'install power indoor_seal_status signal_green',
    optional: 'warn counter_description',
  },
])('must know "$required" in a $kind visit, but not "$optional"', ({ kind, given, required, optional }) => {
  const meter = meterAfter(kind, given)
  // More questions may be required than the case names; the lists are samples, not the full form.
  expect(meter.required).toEqual(expect.arrayContaining(required.split(' ')))
  // Optional means shown but not required, so these names must be among the asked ones before the
  // last check can say anything.
  expect(meter.asked).toEqual(expect.arrayContaining(optional.split(' ')))
  expect(meter.required.filter(name => optional.split(' ').includes(name))).toEqual([])
})

it('asks nobody for more than a visit of its kind needs', () => {
  const { asked } = meterAfter('GroundWater', { ...electric, calibration: 'دارد', measurement: 'غیر مستقیم' })
  const forMeters = [
    'model',
    'measurement',
    'counter_ct',
    'l1_status',
    'relay',
    'credit_1',
    'modem',
    'calibration',
  ]
  // Filtering to an empty list demands that none of the names is asked. A negated
  // `arrayContaining` would already pass with a single one missing.
  expect(asked.filter(name => forMeters.includes(name))).toEqual([])
})

it.each([
  { field: 'volume', right: ['0', '99999999'], wrong: ['1.5', '100000000', '-1'] },
  { field: 'remaining', right: ['-250', '999999'], wrong: ['1000000', '2.5'] },
  { field: 'curve_code', right: ['دستی (سفارشی)', '12.5'], wrong: ['12345'] },
  { field: 'simcard', right: ['ندارد', '09151234567'], wrong: ['12', '05131234567'] },
])('takes $right for $field, but not $wrong', ({ field, right, wrong }) => {
  // A value in a hidden question would be emptied before the rules see it, so the base is a
  // readable meter with calibration and modem answered too.
  const given = { ...electric, calibration: 'دارد', modem: 'دارد' }
  // The filter keeps the order of right before wrong. For `volume` it tries 0, 99999999, 1.5,
  // 100000000 and -1, and only the last three may remain; a refused right value or an accepted
  // wrong one both break the equality.
  const refused = [...right, ...wrong].filter(value =>
    meterAfter('WaterElectricity', { ...given, [field]: value }).wrong.includes(field),
  )
  expect(refused).toEqual(wrong)
})
