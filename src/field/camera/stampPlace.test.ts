/*
 * Runs the real layout through one row for each limit that can decide a watermark's size.
 */
import { expect, it } from 'vitest'
import { stampLayout, stampPlace } from './stampPlace'

// In the second row a width of 1200 would make it 1800 high, so 0.3 of 4000 caps the height at
// 1200 and the width shrinks to 800.
it.each([
  {
    photo: { width: 4000, height: 3000 },
    stamp: { width: 2400, height: 600 },
    place: { x: 1400, y: 2680, width: 1200, height: 300 },
    because: 'it is as wide as allowed',
  },
  {
    photo: { width: 3000, height: 4000 },
    stamp: { width: 2400, height: 3600 },
    place: { x: 1100, y: 2780, width: 800, height: 1200 },
    because: 'it is as high as allowed',
  },
  {
    photo: { width: 1000, height: 1000 },
    stamp: { width: 2400, height: 600 },
    place: { x: 100, y: 780, width: 800, height: 200 },
    because: 'a square photo counts as upright',
  },
])('puts a watermark of $stamp into $photo at $place: $because', ({ photo, stamp, place }) => {
  expect(stampPlace(photo, stamp, stampLayout)).toEqual(place)
})
