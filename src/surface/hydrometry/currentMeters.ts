import type { Row } from '@/core/database/schema'
import { readPropellers } from '@/core/values/propellerRating'
import { toolsOf, type AssignedTool } from '@/reports/questions/meters'

/** A current meter as the report offers it. */
export interface CurrentMeterOption {
  value: string
  name: string
  /** The ratings of its propellers, as they are stored. */
  fans: unknown
}

/** By what a meter is told from others of its name; the first that is known. */
const marks = [
  ['number', 'ندارد', 'ش.ا'],
  ['code', 'ندارد', 'ش.ب'],
  ['manufacturer', 'نامشخص', 'شرکت'],
  ['operator', '', 'کاربر'],
] as const

function markOf(tool: AssignedTool) {
  const mark = marks.find(([field, unknown]) => tool[field] && tool[field] !== unknown)
  return mark ? ` - ${mark[2]}:${tool[mark[0]]}` : ''
}

/**
 * The user's current meters, at a time "YYYY-MM-DD HH:mm:ss". One whose calibration has ended is marked, but may be
 * the only one at the river.
 */
export const currentMetersOf = (tools: Row | undefined, now: string): CurrentMeterOption[] =>
  toolsOf(tools, 'molina').map(tool => ({
    value: String(tool.id),
    name: `${tool.name}${markOf(tool)}${tool.expired_at && tool.expired_at < now ? ' - منقضی شده' : ''}`,
    fans: tool.formula,
  }))

/** These meters, and the chosen one also when they lack it by now: somebody measures with it. */
export const withChosenMeter = (
  meters: readonly CurrentMeterOption[],
  chosen: CurrentMeterOption | null,
): readonly CurrentMeterOption[] =>
  !chosen || meters.some(({ value }) => value === chosen.value) ? meters : [...meters, chosen]

/** The ranges of each propeller of the meter with this id. */
export function propellersOf(meters: readonly CurrentMeterOption[], id: string) {
  const meter = meters.find(({ value }) => value === id)
  return new Map(readPropellers(meter?.fans).map(({ fan_num, formula }) => [fan_num, formula]))
}
