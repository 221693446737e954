/*
 * Compares the rows above a map as flat strings, built from real location records so that the UTM
 * values are calculated too. One case has every value known; the other checks which rows vanish
 * and which keep a placeholder.
 */
import { expect, it } from 'vitest'
import { locationRecord } from '@/field/position/location'
import { placeRows } from './placeRows'

const fix = { latitude: 36.29815, longitude: 59.6071, speed: 0, bearing: null, timestamp: 5 }
const texts = (...given: Parameters<typeof placeRows>) =>
  placeRows(...given).map(({ label, value, unit = '', tone = '' }) => [label, value, unit, tone].join('|'))

it('tells the position, its accuracy and the way in the air', () => {
  const at = locationRecord({ ...fix, altitude: 1012.4, accuracy: 8.2 }, true)
  expect(texts(at, 'warning', '60 متر')).toEqual([
    'طول جغرافیایی|59.6071000||',
    'عرض جغرافیایی|36.2981500||',
    'ارتفاع از سطح دریا|1012|متر|',
    'UTM X|734108||',
    'UTM Y|4020172||',
    'زون|40||',
    'دقت مکانی|8|متر|',
    'فاصله هوایی تا مقصد|60|متر|brown',
  ])
})

// An unknown height keeps its row with dashes, while accuracy 0, a `NaN` in one UTM value and an
// empty level each drop their rows.
it('leaves out what nobody knows', () => {
  const at = { ...locationRecord({ ...fix, altitude: null, accuracy: 0 }, true), utm_x: NaN }
  expect(texts(at, '', '')).toEqual([
    'طول جغرافیایی|59.6071000||',
    'عرض جغرافیایی|36.2981500||',
    'ارتفاع از سطح دریا|- - -||',
  ])
})
