/*
 * Checks the way from a stored report to the rows on screen. `shown` runs a report through
 * `reportInWords` and `informationOf` and returns the texts by field, so the expectations cover
 * both the translation and the choice of rows.
 */
import { expect, it } from 'vitest'
import { informationOf } from '@/ui/record/informationRows'
import '@/reportKinds'
import { fieldKinds, reportInWords, withCommonLabels } from './reportFields'
import { ReportLabelSets } from './reportLabels'

/** What the screen shows of a report: its labels and texts. */
function shown(report_key: string, report: object) {
  // The label sets start empty and are filled through `addLabelSet`, so the bare import of
  // '@/reportKinds' has to come before this lookup.
  const labels = withCommonLabels(ReportLabelSets[report_key])
  const { rows } = informationOf(reportInWords({ id: 1, ...report }, report_key), {
    labels,
    fields: fieldKinds,
  })
  return Object.fromEntries(rows.map(({ field, text }) => [field, text]))
}

// The same answers as a list, as JSON text and as a sum of bits: 5 is 4 + 1, two networks, and 4
// is a single signal.
it.each([
  { antenna: ['همراه اول', 'ایرانسل'], signal: ['4G'] },
  { antenna: '["همراه اول","ایرانسل"]', signal: '["4G"]' },
  { antenna: '5', signal: '4' },
  { antenna: 5, signal: 4 },
])('reads the networks out of $antenna', coverage => {
  expect(shown('RainVisit', coverage)).toEqual({ antenna: 'همراه اول - ایرانسل', signal: '4G' })
})

it('shows no row where no network was ticked', () => {
  expect(
    shown('WellVisit', { antenna: 0, use_status: '0', signal: [], signal_power: null, well_type: 'کفشکنی' }),
  ).toEqual({ well_type: 'کفشکنی' })
})

it('puts codes into words, and leaves words and measured values as they come', () => {
  expect(shown('QuantityMeasurement', { flow: '10000010', reason: '1' })).toEqual({
    flow: 'عدم اندازهگیری',
    reason: 'خشک',
  })
  // Codes count as numbers and as text. A 0 is a code for `branch_number`, but for `flow` below it
  // is a measured value and has to stay "0".
  const dry = {
    water_level: 10000013,
    soil_level: '10000011',
    branch_number: 0,
    logger_start_time: '2025-08-03 09:30:00',
  }
  expect(shown('HydrometryMeasurement', dry)).toEqual({
    water_level: 'خشک',
    soil_level: 'به توضیحات مراجعه شود',
    branch_number: 'عدم اندازهگیری',
    logger_start_time: '1404/05/12-09:30',
  })
  expect(shown('QuantityMeasurement', { flow: 0, method: 'حجمی' })).toEqual({ flow: '0', method: 'حجمی' })
  // `occ_at` gets no row, though it holds the same time as `occurrence_at`.
  expect(
    shown('Theft', { report: 1, occurrence_at: '2025-08-03 09:30:00', occ_at: '2025-08-03 09:30:00' }),
  ).toEqual({ report: 'گزارش سرقت', occurrence_at: '1404/05/12-09:30' })
})

it('tells the last change on the server, not the mark of the kept copy', () => {
  // If `updated_at` were passed on as stored, the row would show a day in 2020.
  const changed = { updated_at: '2020-01-01T00:00:00.000000Z', changed_at: '2025-08-03T06:00:00Z' }
  expect(shown('RainVisit', changed)).toEqual({ updated_at: '1404/05/12-09:30' })
})
