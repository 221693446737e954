import { toNumber } from '@/core/values/numbers'
import type { RatingRange } from '@/core/values/propellerRating'
import type { Rules } from '@/core/values/validators'

/** A bound, in revolutions a second. */
const N_valid = (value: unknown) => {
  const text = String(value)
  return text === '' || (/^(\d+|\d*\.\d{1,4})$/.test(text) && text.length <= 7 && Number(text) <= 1000)
}

/** A coefficient has at least one digit; on which side of the point doesn't matter. */
const factor_valid = (value: unknown) => {
  const text = String(value)
  return text === '' || (/^[+-]?(\d+\.?\d*|\.\d+)$/.test(text) && text.length <= 10)
}

export const rangeRules = {
  lower: { N_valid },
  upper: { N_valid },
  a: { factor_valid },
  b: { factor_valid },
} satisfies Rules<Partial<RatingRange>>

/** The ranges without gaps, numbered from 1 on: each begins where the one before it ends, and the first where it says. */
export function chainRanges(ranges: readonly RatingRange[]): RatingRange[] {
  let end = ranges[0]?.lower || '0'
  return ranges.map((range, place) => {
    const lower = end
    end = range.upper
    return { ...range, index: String(place + 1), lower }
  })
}

/** Whether a range ends the rating. Only then is a propeller complete, and nothing follows. */
export const isClosed = (ranges: readonly RatingRange[]) => ranges.some(({ last }) => last === '1')

/** Why a range can't be added, or take the place of the one with this number; nothing when it can. */
export function clashOf(range: RatingRange, ranges: readonly RatingRange[], number?: number) {
  if (toNumber(range.upper) <= toNumber(range.lower)) return 'بازه وارد شده صحیح نیست'
  const next = number && ranges[number]
  if (!next) return
  if (range.last === '1') return 'کران بالای این بازه نمی تواند بی نهایت باشد'
  if (toNumber(range.upper) >= toNumber(next.upper)) return 'بازه وارد شده با بازه بعدی تداخل دارد'
}

/** How the speed of the water follows from the revolutions; letters stand for what is still missing. */
export function equationOf({ a, b }: Pick<RatingRange, 'a' | 'b'>) {
  const constant = toNumber(b)
  return `V= ${a || 'A'} × N ${constant < 0 ? '-' : '+'} ${Math.abs(constant) || 'B'}`
}
