/*
 * Builds the list of current meters assigned to operators, each with one or more propeller
 * ratings. The two ratings are computed once and shared between the entries, as objects in some
 * and as JSON text in others, so a reader of formula must handle both. Expiry dates are counted
 * from the moment of loading, not from each request.
 */
import type { PropellerRating, RatingRange } from '@/core/values/propellerRating'
import type { AssignedTool } from '@/reports/questions/meters'
import { dateText, day } from '../times'

/** The rating of a propeller by its bounds and, for each range between them, its coefficients. */
function rating(fan_num: string, bounds: string[], coefficients: [a: string, b: string][]): PropellerRating {
  // Needs one more bound than coefficient pairs, since neighbouring bounds become the ends of a
  // range: '0', '0.9', '5', '10' with three pairs give 0 to 0.9, 0.9 to 5 and 5 to 10, and only
  // the third has last '1'.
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

const large = rating(
  '1',
  ['0', '0.9', '5', '10'],
  [
    ['0.2464', '0.017'],
    ['0.2558', '0.0085'],
    ['0.2598', '-0.0115'],
  ],
)
const small = rating(
  '2',
  ['0.2', '2', '10'],
  [
    ['0.1285', '0.024'],
    ['0.1321', '0.0168'],
  ],
)

const inYears = (years: number) => dateText(Date.now() + years * 365 * day)

/** What the operators measure rivers with. The ratings of some come as texts. */
export const currentMeters: AssignedTool[] = [
  {
    id: 311,
    type: 'molina',
    name: 'مولینه میله‌ای',
    number: 'CM-2207',
    expired_at: inYears(1),
    formula: [large, small],
  },
  {
    id: 312,
    type: 'molina',
    name: 'مولینه کابلی',
    number: 'ندارد',
    code: '86114',
    expired_at: inYears(2),
    formula: JSON.stringify([large]),
  },
  {
    id: 313,
    type: 'molina',
    name: 'میکرومولینه',
    number: 'CM-0931',
    expired_at: inYears(-1),
    formula: [small],
  },
]
