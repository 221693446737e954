import type { Tone } from '@/core/tables/tones'
import { roundText, toNumber } from '@/core/values/numbers'

/** How far the water has fallen or risen, in metres. The way that it didn't go is empty. */
export interface LevelChange {
  drop: string
  up: string
}
type Way = keyof LevelChange

/** What a level tells, in the colour of what was expected of it, of no change, or of a surprise. */
export interface LevelFinding {
  tone: Tone
  words: string
  metres: string
}

/**
 * How many metres a level lies below an earlier one, with a minus where it lies above. Levels are depths below ground.
 * There is no text without one of them, which 0 means as well.
 */
export function fallBetween(earlier: string, later: string) {
  const [from, to] = [toNumber(earlier), toNumber(later)]
  return from && to ? roundText(to - from, 2) : ''
}

/** Water that stands still has moved by 0 metres the way that was expected of it. */
export function levelChange(earlier: string, later: string, expected: Way): LevelChange {
  const fall = fallBetween(earlier, later)
  const isRise = fall === '0' ? expected === 'up' : fall.startsWith('-')
  const metres = fall.replace('-', '')
  return isRise ? { drop: '', up: metres } : { drop: metres, up: '' }
}

const wordsOf = { drop: 'افت سطح آب', up: 'بالاآمدگی سطح آب' }

function findingOf(words: string, metres: string, isExpected: boolean): LevelFinding | null {
  if (!metres) return null
  const tone = isExpected ? 'green' : 'red'
  return { words, metres, tone: Number(metres) ? tone : 'brown' }
}

export function changeFinding(earlier: string, later: string, expected: Way) {
  const change = levelChange(earlier, later, expected)
  const way = change.drop ? 'drop' : 'up'
  return findingOf(wordsOf[way], change[way], way === expected)
}

/** How far the water still lies below its level before pumping. */
export const residualFinding = (residual: string) =>
  findingOf('افت باقیمانده سطح آب', residual, Number(residual) > 0)
