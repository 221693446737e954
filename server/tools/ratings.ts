import type { PropellerRating, RatingRange } from '@/core/values/propellerRating'

/** The rating of a propeller by its bounds and, for each range between them, its coefficients. */
function rating(fan_num: string, bounds: string[], coefficients: [a: string, b: string][]): PropellerRating {
  const formula = coefficients.map(([a, b], place): RatingRange => ({
    index: String(place + 1),
    lower: bounds[place] ?? '',
    upper: bounds[place + 1] ?? '',
    last: place === coefficients.length - 1 ? '1' : '0',
    a,
    b,
  }))
  return { fan_num, calibration: `1403/${fan_num}`, formula }
}

export const large = rating(
  '1',
  ['0', '0.9', '5', '10'],
  [
    ['0.2464', '0.017'],
    ['0.2558', '0.0085'],
    ['0.2598', '-0.0115'],
  ],
)
export const small = rating(
  '2',
  ['0.2', '2', '10'],
  [
    ['0.1285', '0.024'],
    ['0.1321', '0.0168'],
  ],
)
