/*
 * Checks the pure calculations behind a map that follows its device: where to aim, which direction
 * counts as known, how long a moved map is left alone, and which source values make a place. Times
 * and rules go in as plain numbers, so no clock or map is needed.
 */
import { expect, it } from 'vitest'
import { aimAtDevice, headingOf, secondsLeft } from './follow'
import { placeOfSource } from './place'

const rules = { leastZoom: 15, turningSpeed: 2, secondsHeld: 9 }
const place = { latitude: 36.3, longitude: 59.6 }
const drive = { speed: 3, bearing: 90 }

it.each([
  { fix: drive, zoom: 17, aim: { zoom: 17, bearing: 270 }, because: 'east points up' },
  { fix: drive, zoom: 12, aim: { zoom: 15, bearing: 270 }, because: 'the map comes near' },
  { fix: { ...drive, speed: 1.5 }, zoom: 15, aim: { zoom: 15 }, because: 'walking turns nothing' },
  { fix: { ...drive, speed: 2 }, zoom: 15, aim: { zoom: 15 }, because: 'the limit itself is still slow' },
  { fix: { speed: null, bearing: 90 }, zoom: 15, aim: { zoom: 15 }, because: 'the speed is unknown' },
  { fix: { speed: 9, bearing: null }, zoom: 15, aim: { zoom: 15 }, because: 'the direction is unknown' },
  {
    fix: { ...drive, heading: 0 },
    zoom: 15,
    aim: { zoom: 15, bearing: 360 },
    because: 'north is a direction',
  },
])('aims at $aim from zoom $zoom: $because', ({ fix, zoom, aim }) => {
  // Heading 90 turns the map by 360 - 90 = 270. Where no turn is expected, `aim` has no bearing,
  // so a bearing in the result would fail the comparison.
  expect(aimAtDevice({ ...place, ...fix }, zoom, rules)).toEqual({ place, ...aim })
})

it('knows no direction of a browser that stands still', () => {
  expect(headingOf({ bearing: NaN })).toBeNull()
})

// Seconds are rounded up: after 400 ms, 9 - 0.4 = 8.6 still shows 9. Long after the hold it stays
// at 0 rather than going negative.
it.each([
  [0, 9],
  [400, 9],
  [1000, 8],
  [8999, 1],
  [9000, 0],
  [60_000, 0],
])('%i ms after a move the countdown shows %i', (passed, left) => {
  expect(secondsLeft(5000, 5000 + passed, rules)).toBe(left)
})

it.each([
  [{ lat: '36.3', lng: '59.6' }, place],
  [{ lat: 0, lng: 59.6 }, null],
  [{ lat: null, lng: null }, null],
  [{ lat: 'x', lng: '59.6' }, null],
  [null, null],
])('finds the place of %o', (source, expected) => {
  expect(placeOfSource(source)).toEqual(expected)
})
