import { pickKeys } from '@/core/values/records'
import { roundText, toNumber } from '@/core/values/numbers'
import type { CodeTable } from '@/core/tables/codeTable'
import type { Stamps } from '@/ground/project/stamps'
import { quantity } from '@/ui/forms/questions'

// A log of the borehole and a casing are lists of the same kind: intervals from the top down, without gaps.

/** From one depth to another, in metres below ground, with what was found or built in there. All of it is text. */
export type Interval = Record<string, string> & Partial<Stamps> & { depth_start: string; depth_stop: string }

const depth = { min: 0, max: 99_999, digits: [5, 2] } as const

/** Only the first interval says where it begins. */
export const depthQuestions = (isFirst: boolean) => ({
  depth_start: { ...quantity('از عمق (متر)', depth), readonly: !isFirst },
  depth_stop: quantity('تا عمق (متر)', depth),
})

/** How far the intervals reach. */
export const lengthOf = (items: readonly Interval[]) => toNumber(items.at(-1)?.depth_stop)

/** Each begins where the one above it ends. */
export function chained(items: readonly Interval[]): Interval[] {
  let start = ''
  return items.map(item => {
    const linked = { ...item, depth_start: start || item.depth_start }
    start = item.depth_stop
    return linked
  })
}

/** Why an interval can't stand at this place of the list, if it can't. */
export function refusalOf(
  { depth_start, depth_stop }: Interval,
  { Items, number, MaxDepth }: { Items: readonly Interval[]; number: number; MaxDepth: number },
  wrongInterval: string,
) {
  const stop = toNumber(depth_stop)
  if (stop > MaxDepth) return 'عمق وارد شده از برآورد اولیه عمق چاه بیشتر است'
  if (stop <= toNumber(depth_start)) return wrongInterval

  const [former, below] = [Items[number - 1], Items[number]]
  if (below && depth_stop !== former?.depth_stop && stop >= toNumber(below.depth_start))
    return 'بازه عمق وارد شده با بازه بعدی تداخل دارد'
  return null
}

const millimetres = 25.4

/** A diameter in inches as whole millimetres; no text for none. */
export const inMillimetres = (inches = '') =>
  toNumber(inches) ? (millimetres * toNumber(inches)).toFixed(0) : ''

/** What lies within the diameters of the intervals, in cubic metres; no text for nothing. */
export function volumeOf(items: readonly Interval[], diameter: string) {
  const volumes = items.map(item => {
    const radius = (toNumber(item[diameter]) * millimetres) / 2000
    return Math.PI * radius ** 2 * (toNumber(item.depth_stop) - toNumber(item.depth_start))
  })
  const volume = volumes.reduce((sum, part) => sum + part, 0)
  return volume ? roundText(volume) : ''
}

const alwaysReported = [
  'create_longitude',
  'create_latitude',
  'edit_longitude',
  'edit_latitude',
  'description',
]

/** The intervals as they are reported: with their numbers, and with what has a label or tells the place. */
export function rowsOf(items: readonly Interval[], labels: CodeTable) {
  const fields = [...Object.keys(labels), 'create_time', 'edit_time', ...alwaysReported]
  return items.map((item, place) => ({
    index: place + 1,
    ...Object.fromEntries(Object.entries(pickKeys(item, fields)).filter(([, value]) => value)),
  }))
}
