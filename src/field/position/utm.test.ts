/*
 * Checks the conversion between degrees and UTM metres against known places, there and back, and
 * the zones that break the 6-degree rule.
 */
import { expect, it } from 'vitest'
import { UtmConverter } from './utm'

// Bergen would fall into zone 31 by the plain rule: floor(185.32 / 6) + 1. The letter H puts Cape
// Town in the south on the way back.
it.each([
  { place: 'Tehran', at: [35.7, 51.4], utm: [536187, 3950748, 39, 'S'] },
  { place: 'Mashhad', at: [36.2972, 59.6067], utm: [734075, 4020066, 40, 'S'] },
  { place: 'Cape Town, south of the equator', at: [-33.9, 18.4], utm: [259583, 6245888, 34, 'H'] },
  { place: 'Bergen, in a zone made wider', at: [60.39, 5.32], utm: [297230, 6700510, 32, 'V'] },
] as const)('converts $place to metres and back', ({ at: [latitude, longitude], utm }) => {
  const { Easting, Northing, ZoneNumber, ZoneLetter } = UtmConverter.convertLatLngToUtm(
    latitude,
    longitude,
    3,
  )
  expect([Math.trunc(Easting), Math.trunc(Northing), ZoneNumber, ZoneLetter]).toEqual(utm)

  const { lat, lng } = UtmConverter.convertUtmToLatLng(Easting, Northing, ZoneNumber, ZoneLetter)
  expect(lat).toBeCloseTo(latitude, 6)
  expect(lng).toBeCloseTo(longitude, 6)
})

// At 9 degrees, 31 + 2 * floor(12 / 12) gives 33. At 42 the exception ends, and the plain rule
// gives 38.
it.each([
  { latitude: 78, longitude: 8, zone: 31 },
  { latitude: 78, longitude: 9, zone: 33 },
  { latitude: 78, longitude: 20.9, zone: 33 },
  { latitude: 78, longitude: 33, zone: 37 },
  { latitude: 78, longitude: 42, zone: 38 },
])('puts Svalbard at $longitude degrees into zone $zone', ({ latitude, longitude, zone }) => {
  expect(UtmConverter.convertLatLngToUtm(latitude, longitude, 0).ZoneNumber).toBe(zone)
})

// No projection is found for zone 61, so both coordinates fall back to `NaN`.
it('finds no place in a zone that does not exist', () => {
  expect(UtmConverter.convertUtmToLatLng(500000, 4000000, 61, 'N')).toEqual({ lat: NaN, lng: NaN })
})
