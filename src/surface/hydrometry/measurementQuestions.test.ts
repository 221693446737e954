/*
 * Checks which questions a measurement asks after given answers, what they are called, which
 * values they accept and what record is sent in the end. The cases start from an empty form and
 * set only the answers that matter, so a difference in the outcome comes from those.
 */
import { expect, it } from 'vitest'
import { failuresOf } from '@/core/values/validators'
import { measurementQuestions, measurementRecord } from './measurementQuestions'
import { flowTotals, noFlow } from './riverFlow'

type Answers = typeof measurementQuestions.empty

const after = (answers: Partial<Answers>) => ({ ...measurementQuestions.empty, ...answers })
const river = { water_level: '45', flow_status: 'غیرسیلابی', longitudinal_slope: '0.005' }

/**
 * Names that are required together, joined by spaces as in the `required` texts below.
 */
const ofRiver = 'flow_status longitudinal_slope branch_number'
const ofGauging = 'start_time stop_time logger_type'
// Each case names all the required fields, so one too many fails as well as one too few. In the
// fifth, `branch_3` holds the code of a current meter but lies beyond the two branches, so no
// times are asked for. With the level '10000030' the remarks take the place of `start_level` and
// `stop_level`.
it.each<{ given: Partial<Answers>; required: string; because: string }>([
  { given: {}, required: 'water_level', because: 'nobody knows yet whether there is water' },
  { given: { water_level: '10000013' }, required: 'water_level soil_level', because: 'the river is dry' },
  {
    given: { water_level: '10000013', soil_level: '10000011' },
    required: 'water_level soil_level description',
    because: 'the remarks say how the bed stands',
  },
  {
    given: { ...river, branch_number: '0' },
    required: `water_level ${ofRiver} description`,
    because: 'the discharge was not measured, and the remarks say why',
  },
  {
    given: { ...river, branch_number: '2', branch_1: '2', branch_3: '1' },
    required: `water_level ${ofRiver} branch_1 branch_2`,
    because: 'a branch that is not there needs no meter',
  },
  {
    given: { ...river, branch_number: '1', branch_1: '1' },
    required: `water_level ${ofRiver} branch_1 start_level stop_level ${ofGauging}`,
    because: 'a current meter takes its time',
  },
  {
    given: { ...river, water_level: '10000030', branch_number: '1', branch_1: '1' },
    required: `water_level ${ofRiver} branch_1 ${ofGauging} description`,
    because: 'the gauge can’t be read before and after, either',
  },
  {
    given: { ...river, branch_number: '1', branch_1: '1', logger_type: 'لیمینگراف' },
    required: `water_level ${ofRiver} branch_1 start_level stop_level ${ofGauging} logger_status`,
    because: 'a recorder may have failed',
  },
])('asks after $given for $required: $because', ({ given, required }) => {
  const fields = Object.entries(measurementQuestions.fieldsAfter(after(given)))
  // A field may be required and yet hidden; only those that are both shown and required count.
  // Sorting leaves the order of the form out of the comparison.
  const asked = fields.filter(([, field]) => field.shown && field.required).map(([name]) => name)
  expect(asked.sort()).toEqual(required.split(' ').sort())
})

it('calls the recorder and the branches by their names', () => {
  const labels = (given: Partial<Answers>) => {
    const fields = measurementQuestions.fieldsAfter(after({ ...river, logger_type: 'لیمینگراف', ...given }))
    return [fields.branch_1.label, fields.logger_status.label, fields.logger_start_level.label]
  }
  expect(labels({ branch_number: '1' })).toEqual([
    'روش اندازهگیری دبی',
    'وضعیت لیمینگراف',
    'عدد اشل لیمینگراف (شروع اندازهگیری)',
  ])
  // The number is part of the name only when there is more than one branch.
  expect(labels({ branch_number: '2' })[0]).toBe('روش اندازهگیری دبی شاخه 1')
})

// The codes are not interchangeable: '10000011' is good for the soil and bad for the water,
// '10000013' the other way round.
it.each<{ field: keyof Answers; good: string[]; bad: string[] }>([
  { field: 'water_level', good: ['-12.5', '9999', '10000020'], bad: ['12345', '12.345', '12.', '10000011'] },
  { field: 'soil_level', good: ['5', '+5', '10000011'], bad: ['-5', '10000013'] },
  { field: 'longitudinal_slope', good: ['0', '0.005', '1'], bad: ['1.5', '0.0005', '-0.1'] },
])('judges $field', ({ field, good, bad }) => {
  // The other fields stay empty, so a failure can only come from the value under test.
  const isBad = (value: string) =>
    failuresOf(after({ [field]: value }), measurementQuestions.rules).length > 0
  expect(good.filter(isBad)).toEqual([])
  // Expects the whole list back, so a failure shows which bad value was let through.
  expect(bad.filter(isBad)).toEqual(bad)
})

it('sends the branches and the gauging as texts of their own, as long as there are any', () => {
  const totals = flowTotals({ ...noFlow, width: 4 }, '')
  const gauged = measurementRecord(
    after({ ...river, branch_number: '2', branch_1: '1', branch_2: '3', start_level: '45' }),
    totals,
  )
  // Branches without an answer are sent too, as empty texts up to `branch_8`. The gauging has a
  // text because `branch_1` was measured by meter.
  expect(JSON.parse(gauged.branch_data)).toMatchObject({ branch_1: '1', branch_2: '3', branch_8: '' })
  expect(JSON.parse(gauged.molina_data)).toMatchObject({ start_time: '', start_level: '45', raper_level: '' })
  expect(gauged).toMatchObject({ water_width: '4', branch_number: '2' })

  // A float alone leaves the gauging empty, and a dry river has no branches to send. Both are then
  // an empty text, not a JSON object of empty answers.
  const floated = measurementRecord(after({ ...river, branch_number: '1', branch_1: '2' }), totals)
  expect(floated).toMatchObject({ molina_data: '' })
  expect(measurementRecord(after({ water_level: '10000013' }), totals)).toMatchObject({ branch_data: '' })
})
