import { roundText, toNumber } from './numbers'
import { readJsonList } from './records'

/**
 * While a propeller turns N times a second, with `lower` ≤ N < `upper`, the water runs at `a` × N + `b` metres a
 * second. The ranges of a propeller rise without gaps.
 */
export interface RatingRange {
  /** Its place in the list, from 1 on. */
  index: string
  lower: string
  upper: string
  /** "1" for the range that ends the rating: it holds for every faster propeller, too. Else "0". */
  last: string
  a: string
  b: string
}

/** One propeller of a current meter, as its certificate rates it. */
export interface PropellerRating {
  fan_num: string
  /** The number of the certificate. */
  calibration: string
  formula: RatingRange[]
}

const isRated = (entry: unknown): entry is PropellerRating => {
  const { fan_num, formula } = (entry ?? {}) as Partial<PropellerRating>
  return Boolean(fan_num) && Array.isArray(formula) && formula.length > 0
}

/** The rated propellers of a current meter, from its `formula`: a list, or the JSON text of one. */
export const readPropellers = (stored: unknown) => readJsonList(stored).filter(isRated)

/** Unlike `toNumber` this tells 0 from what is no number: a bound of 0 counts, an empty one doesn't. */
const boundOf = (text: string) => Number.parseFloat(text)

const covers = ({ lower, upper, last }: RatingRange, turns: number) =>
  boundOf(lower) <= turns && (String(last) === '1' || turns < boundOf(upper))

interface WaterSpeed {
  /** In metres a second. */
  speed: number
  /** Revolutions a second, as they are shown. */
  number: string
  /**
   * Whether the propeller was never calibrated for turning like this. Its speed follows the last range beyond the end
   * of that one, and is 0 where no range holds. Standing water needs no calibration.
   */
  isOutside: boolean
}

/** How fast the water runs that turned a propeller so often in so many seconds. */
export function getSpeed(revolutions: string, seconds: string, ranges: readonly RatingRange[]): WaterSpeed {
  const turns = toNumber(seconds) ? toNumber(revolutions) / toNumber(seconds) : 0
  const range = ranges.find(each => covers(each, turns))
  const speed = range ? boundOf(range.a) * turns + boundOf(range.b) : NaN
  const isBeyondEnd = range !== undefined && turns >= boundOf(range.upper)
  return {
    speed: turns ? toNumber(speed) : 0, // in standing water the constant is only the propeller's friction
    number: roundText(turns),
    isOutside: turns > 0 && (Number.isNaN(speed) || isBeyondEnd),
  }
}
