/*
 * Checks the rules about positions that need neither a device nor a page: which fixes prove a
 * place, what verdict a fix gets, how it is laid out in rows, and which well measures are
 * accepted. The cases start from one good `fix` and override a few properties, so the overridden
 * ones decide the outcome.
 */
import { expect, it } from 'vitest'
import type { PhoneFix } from '@/core/device/plugins'
import { isProofOfPlace, locationRecord, unknownLocation } from './location'
import { capturedPositionRows, currentPositionRows } from './positionRows'
import { judgePosition } from './verdict'
import { isMeasured, wellMeasures } from './wellMeasures'

/**
 * The altitude of 0 and the accuracy of 12.4 are there for the rows: the first must vanish, the
 * second be rounded to 12.
 */
const fix: PhoneFix = {
  latitude: 35.7,
  longitude: 51.4,
  altitude: 0,
  accuracy: 12.4,
  altitudeAccuracy: null,
  bearing: null,
  speed: null,
  type: 'gps',
  timestamp: Date.UTC(2025, 2, 21, 8),
}

// A browser's fixes are judged by their number, which the store raises before it asks, so its
// seventh fix is the first to prove anything. A `vesk` fix is let off `anomaly` and `harsh`, but
// not `is_mock`.
it.each([
  { marks: { type: 'web' }, browserFixes: 6, proves: false, because: 'the first ones are guesses' },
  { marks: { type: 'web' }, browserFixes: 7, proves: true, because: 'from the seventh on it has settled' },
  { marks: { type: 'vesk', anomaly: true, harsh: true }, proves: true, because: 'the plugin knows its own' },
  { marks: { type: 'vesk', is_mock: true }, proves: false, because: 'it is simulated' },
  { marks: {}, proves: true, because: 'nothing speaks against it' },
  { marks: { harsh: true }, proves: false, because: 'it is harsh' },
  { marks: { anomaly: true }, proves: false, because: 'it is out of line' },
  { marks: { is_mock: true }, proves: false, because: 'it is simulated' },
])('a fix with $marks proves the place: $proves, $because', ({ marks, browserFixes = 0, proves }) => {
  expect(isProofOfPlace({ ...fix, ...marks }, browserFixes)).toBe(proves)
})

it('knows no place before the first fix', () => {
  expect(unknownLocation).toMatchObject({ accuracy: 10_000, valid: false, zone: 40 })
  expect(unknownLocation).not.toHaveProperty('type')
})

const minute = 60_000
const found = { valid: true, timestamp: fix.timestamp }
// The difference is cut to whole minutes before it is compared with 70: 70.98 becomes 70 and
// passes, 71 does not, and the sign plays no part. In the last case a time in seconds has to be
// scaled up to milliseconds, or it would seem decades old and give 'time'.
it.each([
  {
    permission: 'denied',
    at: found,
    verdict: 'permission',
    because: 'the permission goes before everything',
  },
  { permission: 'granted', at: unknownLocation, verdict: 'location', because: 'nothing is found yet' },
  { at: found, minutes: 70.98, verdict: null, because: 'only whole minutes count' },
  { at: found, minutes: -70.98, verdict: null, because: 'only whole minutes count' },
  { at: found, minutes: 71, verdict: 'time', because: 'the clock is fast' },
  { at: found, minutes: -71, verdict: 'time', because: 'the clock is slow' },
  { at: { ...found, timestamp: fix.timestamp / 1000 }, verdict: null, because: 'some sources give seconds' },
])('finds "$verdict": $because', ({ permission = 'granted', at, minutes = 0, verdict }) => {
  expect(judgePosition(permission, at, fix.timestamp + minutes * minute).verdict).toBe(verdict)
})

it('shows the northing first, and no line for an altitude of 0', () => {
  // `others` takes whatever follows the first two rows, so an altitude row that slipped through
  // would fail the comparison.
  const [utm, degrees, ...others] = currentPositionRows(locationRecord(fix, true))
  expect(utm?.value).toBe('3950748 , 536187 , 39N')
  expect(degrees?.value).toBe('51.400000 , 35.700000')
  expect(others).toEqual([{ label: 'دقت مکانی', value: '12', unit: 'متر' }])
})

// Accuracy and distance get their tones from separate rules; each case picks a pair that should
// agree. 50 m and 100 m are the last values that count as green and brown for the accuracy.
it.each([
  { accuracy: 50, distance: 0.05, tone: 'green', text: ['50', 'متر'] },
  { accuracy: 100, distance: 0.0734, tone: 'brown', text: ['73', 'متر'] },
  { accuracy: 101, distance: 12.3456, tone: 'red', text: ['12.35', 'کیلومتر'] },
])('marks $accuracy m of accuracy and $distance km as $tone', ({ accuracy, distance, tone, text }) => {
  const at = { ...locationRecord({ ...fix, accuracy }, true), flow: '', depth: '' }
  // These two rows come last, whatever rows before them are dropped for having no value.
  const [accuracyRow, distanceRow] = capturedPositionRows(at, distance).slice(-2)
  expect(accuracyRow?.tone).toBe(tone)
  expect(distanceRow).toMatchObject({ tone, value: text[0], unit: text[1] })
})

// Flow allows two decimals and depth one, so 12.55 is right for the one and wrong for the other.
// The word that replaces a number belongs to its own measure as well: depth refuses that of flow.
it.each([
  { name: 'flow', valid: ['0', '12.55', '9999', 'غیرقابل اندازهگیری'], wrong: ['', '12.555', '10000', '-1'] },
  { name: 'depth', valid: ['120.5', '999', 'نامشخص'], wrong: ['', '12.55', '1000', 'غیرقابل اندازهگیری'] },
])('takes a $name of $valid, not of $wrong', ({ name, valid, wrong }) => {
  const measure = wellMeasures.find(measure => measure.name === name)
  const accepted = [...valid, ...wrong].filter(text => measure && isMeasured(measure, text))
  expect(accepted).toEqual(valid)
})
