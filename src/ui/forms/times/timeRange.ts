import { GregorianDate } from '@/core/values/dates'
import type { Field, TimeUnit } from '@/ui/forms/field'
import type { FieldDefinition } from '@/ui/forms/fieldDefinition'

/** Where a time may lie, and where its picker opens while the field is empty. Stored texts; empty for none. */
export interface TimeRange {
  lower: string
  upper: string
  opensAt: string
}

/** How a form states bounds: as times, or as numbers of units before and after now. */
interface TimeLimits {
  format?: string
  MinTime?: string
  minStr?: string
  minNum?: number
  MaxTime?: string
  maxStr?: string
  maxNum?: number
}

/** How a form states a pair of times that bound each other. */
export interface StartStopOptions extends TimeLimits, Pick<FieldDefinition, 'display' | 'type'> {
  /** Where a picker opens while its half is empty: "now" or a stored time. */
  StartInitial?: string
  StopInitial?: string
  start?: StartStopHalf
  stop?: StartStopHalf
}
interface StartStopHalf extends FieldDefinition {
  Id?: string
  Class?: string
}

const units = new Set<string>([
  'years',
  'months',
  'weeks',
  'days',
  'hours',
  'minutes',
  'seconds',
] satisfies TimeUnit[])

export const timeNow = () => GregorianDate.format(new Date())

/**
 * The time a number of units after now, or before it for a negative number. Without a number, or with another
 * unit such as "now", it is now itself; without a unit only the number 0 means a time.
 */
function fromNow(now: string, unit = '', count?: number) {
  if (!unit && count !== 0) return ''
  return units.has(unit) && count ? GregorianDate.add(now, { [unit]: count }) : now
}

export function timeBoundsOf(now: string, limits: TimeLimits) {
  const { format, MinTime, minStr, minNum, MaxTime, maxStr, maxNum } = limits
  return {
    lower: GregorianDate.format(MinTime || fromNow(now, minStr, minNum && -minNum), format),
    upper: GregorianDate.format(MaxTime || fromNow(now, maxStr, maxNum), format),
  }
}

const limitsOf = ({ format, str, min, max }: Field): TimeLimits => ({
  format,
  minStr: str,
  minNum: min,
  maxStr: str,
  maxNum: max,
})

/** The range of one field. `MinTime` and `MaxTime` are the values of the fields that it names. */
export function timeRangeOf(field: Field, { MinTime = '', MaxTime = '', BaseTime = '' } = {}): TimeRange {
  const { str, init = '' } = field
  const now = BaseTime || timeNow()
  const opensAt = typeof init === 'number' ? fromNow(now, str, init) : init
  return {
    ...timeBoundsOf(now, { ...limitsOf(field), MinTime, MaxTime }),
    opensAt: opensAt === 'now' ? now : opensAt,
  }
}

const openingOf = ({ init }: Field) => (typeof init === 'string' ? init : undefined)

/** A pair of times is limited by the field that it begins with. Each may also say "now" or a time to open at. */
export const pairOptions = (field: Field, end: Field = {}): StartStopOptions => ({
  ...limitsOf(field),
  display: field.display,
  type: field.type,
  StartInitial: openingOf(field),
  StopInitial: openingOf(end),
})

/** A day that was chosen keeps the time of day that the picker showed, unless that lies out of the range. */
export function moveIntoRange(time: string, { lower, upper }: TimeRange) {
  if (lower && time < lower) return lower
  return upper && time > upper ? upper : time
}
