import type { VisitKind } from '@/core/tables/visits'
import { isKnownMeter } from './meterStanding'

type Answers<Name extends string> = Readonly<Record<Name, string>>

interface Steering {
  kind: VisitKind
  hasWell: boolean
  visit: Answers<'well_status' | 'motor_status'>
  flow: Answers<'measurable_flow'>
  meter: Answers<'counter' | 'type' | 'status'>
}

/**
 * Whether an answer is missing on which many others depend, as after a second tap on it. The visit can't be sent then,
 * so what it hides can wait for the next answer, and is not lost.
 */
export function isUndecided({ kind, hasWell, visit, flow, meter }: Steering) {
  if (!hasWell || !visit.well_status) return true
  if (visit.well_status !== 'فعال') return false
  if (!visit.motor_status || (visit.motor_status === 'روشن' && !flow.measurable_flow)) return true
  if (kind === 'GroundWater' && !meter.counter) return true
  if (meter.counter !== 'دارد') return false
  return !meter.type || (isKnownMeter(meter) && !meter.status)
}
