/*
 * Checks the label tables of reports from outside: the number of fields in each set, samples of
 * names and order, and that no kind states a label again that its form supplies. The sizes are
 * compared as one object, so a set that is added, dropped or resized fails the first test until
 * its number here is changed.
 */
import { expect, it } from 'vitest'
import { listedFields, ReportLabelSets } from '@/reports/sent/reportLabels'
import type { ReportKind } from '@/reports/sent/reportTypes'
import { reportKinds } from './reportKinds'

it('names every field that a kind of report is listed with', () => {
  const sizes = Object.entries(ReportLabelSets).map(([name, labels]) => [name, Object.keys(labels).length])
  expect(Object.fromEntries(sizes)).toEqual({
    Evaluation: 17,
    Theft: 8,
    QuantityMeasurement: 5,
    WellVisit: 19,
    QualityMeasurement: 5,
    ObservationMeasurement: 3,
    StorageVisit: 10,
    StorageDisChargingOperation: 8,
    StorageChargingOperation: 7,
    SnowVisit: 6,
    SnowMeasurement: 11,
    RepairRestoration: 18,
    RainMeasurement: 6,
    RainVisit: 14,
    HydrometryMeasurement: 24,
    HydrometryVisit: 21,
    EvaporationMeasurement: 19,
    EvaporationVisit: 54,
    HydrometryDataLogger: 28,
    EvaporationDataLogger: 35,
  })
})

it('lists a theft under the names of the server, and a day of measurements in the order of the list', () => {
  expect(Object.keys(ReportLabelSets.Theft ?? {}).join(' ')).toBe(
    'report action occurrence_at call_at police_station station_phone officer officer_phone',
  )
  // Takes the ten labels at positions 3 to 12; comparing arrays makes their order count, not just
  // their presence.
  expect(Object.values(ReportLabelSets.EvaporationMeasurement ?? {}).slice(3, 13)).toEqual([
    'جهت باد (درجه)',
    'ارتفاع باران (میلیمتر)',
    'آب معادل برف (میلیمتر)',
    'برف روی زمین (سانتیمتر)',
    'ارتفاع برف تازه (سانتیمتر)',
    'زمان شروع باران',
    'زمان خاتمه باران',
    'دمای بیشینه (سانتیگراد)',
    'دمای کمینه (سانتیگراد)',
    'دمای تر (سانتیگراد)',
  ])
})

it('repeats no label that a form says itself', () => {
  const repeated = Object.entries<ReportKind>(reportKinds).flatMap(([code, { form, fields = {} }]) => {
    // Asked with the form alone, so the kind's own `fields` can't hide what the form says. A match
    // is collected as "code: name", which tells from the failure which entry to remove.
    const asked = listedFields({ form })
    return Object.keys(fields).flatMap(name =>
      fields[name] === asked[name]?.label ? `${code}: ${name}` : [],
    )
  })
  expect(repeated).toEqual([])
})
