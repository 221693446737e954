/*
 * Holds the geometry helpers to known distances, wordings and pipe sections, with the edge cases
 * where rounding or a division by zero could give NaN.
 */
import { expect, it } from 'vitest'
import { distanceText, geoDistance, pipeFillRatio, pipeSegmentArea } from './geometry'

it('has no distance between equal positions and hardly any between neighbours, at every latitude', () => {
  for (let latitude = -90; latitude <= 90; latitude += 0.37) {
    // This also fails for NaN, which an arc cosine gives when rounding lifts its argument just
    // above 1.
    expect(geoDistance(latitude, 59.6067, latitude, 59.6067)).toBe(0)
    expect(geoDistance(latitude, 59.6067, latitude + 1e-10, 59.6067)).toBeLessThan(0.001)
  }
})

it('measures between positions', () => {
  expect(geoDistance(36.2972, 59.6067, 35.6892, 51.389)).toBeCloseTo(742.1, 1) // Mashhad to Tehran
  // 0.00045 degrees of latitude at about 111.2 km each make 0.05 km; "M" asks for metres.
  expect(geoDistance(36, 59, 36.00045, 59, 'M')).toBeCloseTo(50, 0) // on site: small distances stay exact
  expect(geoDistance(0, 0, 0, 180)).toBeCloseTo(20_014, 0)
  expect(geoDistance(0, 0, 1, 0, 'N')).toBeCloseTo(60, 1) // a degree of latitude has 60 nautical miles
})

it.each([
  [0.04, '40 متر'],
  [1.23456, '1.235 کیلومتر'],
  [12.345, '12.35 کیلومتر'],
  [123.45, '123.5 کیلومتر'],
  [1234.5, '1235 کیلومتر'],
])('%d km reads "%s"', (kilometres, text) => {
  // From one kilometre up, the samples keep four significant digits; 0.04 km is told in metres.
  expect(distanceText(kilometres)).toBe(text)
})

it.each([
  { depth: -1, share: 0, because: 'below the pipe there is no water' },
  { depth: 0, share: 0, because: 'it is empty' },
  { depth: 5, share: 0.5, because: 'it is half full' },
  { depth: 12, share: 1, because: 'it holds no more than its own section' },
])('a pipe of 10 at depth $depth is $share full: $because', ({ depth, share }) => {
  // The full section is π times 5 squared, so a depth of 5 must give half of 25π, about 39.27.
  expect(pipeSegmentArea(10, depth)).toBeCloseTo(share * Math.PI * 25)
  expect(pipeFillRatio(10, depth)).toBeCloseTo(share)
})

it('has no area and no share for a diameter of 0', () => {
  // A plain division of the two areas would be 0 / 0, which is NaN and would fail here.
  expect([pipeSegmentArea(0, 0), pipeFillRatio(0, 1)]).toEqual([0, 0])
})
