/*
 * Checks the ground water forms in a browser: which questions are required, optional, refused or
 * emptied after given answers. Most tests open a form in a test tab, answer some fields and read
 * the tab's lists of field names. One table instead calls `samplesAfter` on the networks directly,
 * without a form. The page is loaded anew before each test, so no answers carry over within a tab.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { loadPage } from '@/core/page/loadPage.testing'
import { openTestTab } from '@/ui/forms/formTab.testing'
import { prepareDevice } from '@/ui/record/testScreen.testing'
import { networks } from './networks'
import ObservationMeasurement from './ObservationMeasurement.vue'
import QualityMeasurement from './QualityMeasurement.vue'
import QuantityMeasurement from './QuantityMeasurement.vue'
import WellVisit from './WellVisit.vue'

const notMeasured = '10000010'

beforeEach(loadPage)

describe('what is asked of a measurement', () => {
  const tools = [
    { id: 301, type: 'ph', name: 'پی‌اچ‌متر', number: 'PH-20' },
    { id: 303, type: 'depth', name: 'عمق‌یاب', number: 'DS-10' },
  ]
  // The device has to be prepared first, as it supplies the database. Spreading the array stores
  // the tools under the keys "0" and "1" of a single record.
  beforeEach(async () => {
    const database = await prepareDevice()
    await database.putRecord('AppSetting', '', { ...tools, key: 'Tools' })
  })
  afterEach(() => useDatabaseStore().deleteDatabase())

  const forms = {
    observation: ObservationMeasurement,
    quality: QualityMeasurement,
    quantity: QuantityMeasurement,
  }
  // Field names are listed in form order, parted by spaces. Where `optional` is left out, the
  // remarks are expected to be optional. They move to the required ones once a reading is marked
  // as not measured, hence the empty text in those rows.
  it.each<{ form: keyof typeof forms; given: object; required: string; optional?: string }>([
    { form: 'observation', given: {}, required: 'depth method' },
    { form: 'observation', given: { depth: '12.5', method: '1' }, required: 'depth method tool_id' },
    { form: 'observation', given: { depth: notMeasured }, required: 'depth reason desc', optional: '' },
    { form: 'quality', given: { l_mtd: '1' }, required: 'flow f_mtd level l_mtd tool_id' },
    {
      form: 'quality',
      given: { flow: notMeasured, level: '12' },
      required: 'flow level l_mtd reason desc',
      optional: '',
    },
    {
      form: 'quality',
      given: { flow: notMeasured, level: notMeasured },
      required: 'flow level reason desc',
      optional: '',
    },
    { form: 'quantity', given: { flow: '3' }, required: 'flow day hour method' },
    {
      form: 'quantity',
      given: { flow: notMeasured },
      required: 'flow reason desc',
      optional: 'day hour',
    },
  ])('$form after $given: $required', async ({ form, given, required, optional = 'desc' }) => {
    const tab = await openTestTab(forms[form])

    await tab.answer({ ...given })

    // The required fields may settle a moment after the answer, so this is retried until it
    // matches. The optional ones are read afterwards, when the form has caught up.
    await vi.waitFor(() => expect(tab.required().join(' ')).toBe(required))
    expect(tab.optional().join(' ')).toBe(optional)
  })
})

// The values lie around the limits: 999 passes as a depth but 999.5 exceeds the maximum, and
// 12.345 has too many decimals. `notMeasured` is far above each maximum, and passes only where the
// question accepts it as an extra answer, which `day` doesn't.
it.each([
  {
    Measurement: ObservationMeasurement,
    field: 'depth',
    right: ['999', '.5', '+3', notMeasured],
    wrong: ['999.5', '12.345', '5.', '-1'],
  },
  { Measurement: ObservationMeasurement, field: 'desc', right: ['گل'], wrong: ['گ', '<b>گل</b>'] },
  { Measurement: QualityMeasurement, field: 'flow', right: ['9999', notMeasured], wrong: ['10000'] },
  { Measurement: QualityMeasurement, field: 'level', right: ['998.25'], wrong: ['1.234'] },
  { Measurement: QuantityMeasurement, field: 'day', right: ['366'], wrong: ['367', notMeasured] },
  { Measurement: QuantityMeasurement, field: 'hour', right: ['24'], wrong: ['24.5'] },
])('takes $right for $field, but not $wrong', async ({ Measurement, field, right, wrong }) => {
  const tab = await openTestTab(Measurement)
  const refused = []
  for (const value of [...right, ...wrong]) {
    await tab.answer({ [field]: value })
    if (tab.wrong().includes(field)) refused.push(value)
  }
  // One comparison covers both lists: a right value that was refused would be extra here, and a
  // wrong one that was accepted would be absent.
  expect(refused).toEqual(wrong)
})

it('forgets how long a source was at work with its yield, but may be told again', async () => {
  const tab = await openTestTab(QuantityMeasurement)
  await tab.answer({ flow: '6', day: '300', hour: '12', method: '2' })
  await tab.answer({ flow: notMeasured })
  // The first three lost their answers along with the yield; `reason` and `desc` are newly asked
  // and not yet answered.
  expect(tab.empty()).toEqual(['day', 'hour', 'method', 'reason', 'desc'])

  await tab.answer({ day: '300' })
  expect(tab.form.FormData.day).toBe('300')
})

// For quality, a single reading is enough to require samples, and a flow of "0" counts as one.
// With both readings empty or both not measured, they are "nullable".
it.each([
  { network: 'app_ground_observation_create', read: {}, samples: 'nullable' },
  { network: 'app_ground_observation_create', read: { depth: notMeasured }, samples: null },
  { network: 'app_quantity_fount_create', read: { flow: '3' }, samples: 'nullable' },
  { network: 'app_quantity_fount_create', read: { flow: notMeasured }, samples: null },
  { network: 'app_quality_fount_create', read: { flow: '', level: '' }, samples: 'nullable' },
  { network: 'app_quality_fount_create', read: { flow: '0', level: '' }, samples: 'required' },
  { network: 'app_quality_fount_create', read: { flow: notMeasured, level: '12' }, samples: 'required' },
  {
    network: 'app_quality_fount_create',
    read: { flow: notMeasured, level: notMeasured },
    samples: 'nullable',
  },
] as const)('wants $samples samples in $network after $read', ({ network, read, samples }) => {
  expect(networks[network].samplesAfter(read)).toBe(samples)
})

describe('the visit of a well', () => {
  it('can be complete where no phone works', async () => {
    const tab = await openTestTab(WellVisit)
    expect(tab.form.isTabValid).toBe(false)

    await tab.answer({
      well_type: 'کفشکنی',
      well_status: 'وجود ندارد',
      mark_point: 'ندارد',
      description: 'ـ',
    })

    // The antenna was left unanswered, and the tab is valid all the same.
    expect(tab.optional()).toEqual(['antenna', 'description'])
    expect(tab.form.isTabValid).toBe(true)
  })

  // Kept in form order, because the lists are compared element by element.
  const power = ['logger_power_status', 'cell_status', 'battery_status']
  it.each([
    { given: { logger_power_status: 'باتری پشتیبان' }, emptied: ['cell_status'] },
    { given: { logger_power_status: 'سلول خورشیدی' }, emptied: ['battery_status'] },
    { given: { logger_power_status: 'داخلی - باتری' }, emptied: ['cell_status', 'battery_status'] },
    { given: { sensor_logger_status: 'فاقد سنسور دیتالاگر' }, emptied: power },
    { given: { antenna: '' }, emptied: ['antenna', 'signal', 'signal_power'] },
    {
      given: { well_status: 'وجود ندارد' },
      emptied: [
        'use_status',
        'power_status',
        ...['lattice_tube', 'simple_tube', 'conductor_tube', 'support_tube'],
        'well_space_status',
        'installation_concrete_status',
        'box_status',
        'sensor_logger_status',
        ...power,
      ],
    },
  ])('empties $emptied after $given, and stays complete', async ({ given, emptied }) => {
    const tab = await openTestTab(WellVisit)
    await tab.answerAll()
    // This power supply brings up the questions on both cell and battery, so it must be answered
    // before them. With nothing empty beforehand, whatever is empty later is due to `given`.
    await tab.answer({ logger_power_status: 'سلول و باتری پشتیبان' })
    await tab.answer({ cell_status: 'نیاز به تعمیر و بازسازی', battery_status: 'سالم و قابل استفاده' })
    expect(tab.empty()).toEqual([])

    await tab.answer({ ...given })

    expect(tab.empty()).toEqual(emptied)
    // Emptied fields must not count as unanswered, or a changed answer would block the visit.
    expect(tab.form.isTabValid).toBe(true)
  })
})
