/*
 * Checks the position questions from three sides: the code and the degrees that follow from a UTM
 * position, the answers taken over from a device, and the form with its rules. The form is tested
 * through `after`, which fills in answers and tells which fields are asked or wrong.
 */
import { expect, it } from 'vitest'
import { after } from './answered.testing'
import { capturedAnswers, CoordinateFields, degreesOf, sourceCode } from './coordinates'

/**
 * The lower limits of zone, easting and northing; the cases change one of them at a time or none.
 */
const corner = { zone: '38', utm_x: '100000', utm_y: '2600000' }

it.each([
  { type: 'Well', change: {}, code: '42810002600001401', because: 'the lowest values count' },
  { type: 'Aqueduct', change: { zone: '40' }, code: '61010002600001401', because: 'each type has its code' },
  {
    type: 'Well',
    change: { utm_x: '733465.25' },
    code: '42873342600001401',
    because: 'centimetres are left out',
  },
  { type: 'Well', change: { zone: '37' }, code: '', because: 'the country begins at zone 38' },
  { type: 'Well', change: { utm_x: '99999' }, code: '', because: 'no zone is that wide' },
  { type: 'Well', change: { utm_y: '4500001' }, code: '', because: 'it lies too far north' },
  { type: 'Well', change: { utm_y: '' }, code: '', because: 'half a position is none' },
] as const)('has the code "$code" for a $type with $change: $because', ({ type, change, code }) => {
  expect(sourceCode(type, { ...corner, ...change })).toBe(code)
  expect(code.length).toBe(code ? 17 : 0)
})

it('tells the place in degrees, and nothing of half a position', () => {
  const place = degreesOf({ zone: '40', utm_x: '733465', utm_y: '4020360' })
  expect([Number(place?.lat), Number(place?.lng)]).toEqual([expect.closeTo(36.3, 4), expect.closeTo(59.6, 4)])
  expect(place?.lat).toMatch(/^\d+\.\d{6}$/)
  expect(degreesOf({ zone: '40', utm_x: '', utm_y: '4020360' })).toBeNull()
})

it('leaves an altitude that the device does not know to its user', () => {
  // The altitude is left out of the expected answers, so the key is absent and not empty. The
  // accuracy of 7.6 is rounded to '8'.
  const position = { latitude: 36.3, longitude: 59.6, utm_x: 733465, utm_y: 4020360, zone: 40, accuracy: 7.6 }
  const rest = { timestamp: 0, speed: null, bearing: null, valid: true }
  expect(Object.fromEntries(capturedAnswers({ ...position, ...rest, altitude: null }))).toEqual({
    lng: '59.600000',
    lat: '36.300000',
    utm_x: '733465',
    utm_y: '4020360',
    zone: '40',
    acy: '8',
  })
})

it('asks for the mother well of a qanat only, which lies above the outlet and elsewhere', () => {
  expect(
    after(
      CoordinateFields('Well', () => false),
      {},
    ).asked,
  ).toEqual(['utm_x', 'utm_y', 'zone', 'alt'])

  const outlet = { utm_x: '733465', utm_y: '4020360', zone: '40', alt: '1200' }
  const qanat = (m_utm_x: string, m_alt: string) =>
    after(CoordinateFields('Aqueduct'), { ...outlet, m_utm_x, m_utm_y: '4021000', m_zone: '40', m_alt }).wrong
  // The outlet lies at 1200 m. An equal easting is wrong although the northings differ. At 1100 m
  // the mother well is below the outlet, so both altitudes fail; at 4001 m only its own passes the
  // limit of 4000.
  expect(qanat('734000', '1300')).toEqual([])
  expect(qanat('733465', '1300')).toEqual(['m_utm_x'])
  expect(qanat('734000', '1100')).toEqual(['alt', 'm_alt'])
  expect(qanat('734000', '4001')).toEqual(['m_alt'])
})

it.each([
  { acy: '50', tone: 'tone-green' },
  { acy: '75', tone: 'tone-brown' },
  { acy: '150', tone: 'tone-red' },
])('warns of $acy metres with $tone', ({ acy, tone }) => {
  // The limits belong to the better tone: 50 is still green, and brown begins above it.
  expect(after(CoordinateFields('Well'), { acy }).fields.alt?.warning).toEqual({
    text: `دقت مکانی ${acy} متر`,
    class: tone,
  })
})
