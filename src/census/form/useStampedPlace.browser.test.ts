/*
 * Checks that a location alone prints nothing until the store has a fix, and that its parts then
 * come as texts.
 */
import { beforeEach, expect, it } from 'vitest'
import { loadPage } from '@/core/page/loadPage.testing'
import { locationRecord } from '@/field/position/location'
import { useLocationStore } from '@/field/position/locationStore'
import { useStampedPlace } from './useStampedPlace'

beforeEach(loadPage)

it('tells only of a place where the device was found, and what it found there', () => {
  const location = useLocationStore()
  const place = useStampedPlace()
  const fix = { latitude: 36.3, longitude: 59.6, accuracy: 8, altitude: null, timestamp: 0 }
  location.Location = locationRecord({ ...fix, speed: null, bearing: null }, true)
  expect(place.value).toEqual({}) // nobody has watched it since

  location.LocationKey++
  // `H` is left out because the altitude is null. Zone 40 has its middle at 57 degrees east, where
  // X is 500000, so 59.6 gives a larger X.
  expect(place.value).toEqual({ Z: '40', X: '733465', Y: '4020360' })
})
