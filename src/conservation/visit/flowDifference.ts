import { roundText, toNumber } from '@/core/values/numbers'

/** How far the meter may be off, by its own flow in litres per second. */
const tolerances = [
  { below: 10, tolerance: 1 },
  { below: 20, tolerance: 1.5 },
  { below: 30, tolerance: 2 },
  { below: Infinity, tolerance: 2.5 },
]
/** So much more is still only doubtful. */
const margin = 0.5

export interface FlowDifference {
  /** Litres per second, as it is read. */
  litres: string
  tone: 'blue' | 'brown' | 'red'
}

/** How far a meter is from the measured flow; nothing where one of them is missing, or where they agree. */
export function flowDifference(measured: string, shown: string): FlowDifference | null {
  const [flow, meter] = [toNumber(measured), toNumber(shown)]
  if (!flow || !meter) return null
  const litres = roundText(Math.abs(flow - meter), 2)
  const difference = Number(litres) // 16.4 - 14.9 is a little less than 1.5
  if (!difference) return null

  const { tolerance } = tolerances.find(({ below }) => meter < below) ?? { tolerance: 0 }
  if (difference < tolerance) return { litres, tone: 'blue' }
  return { litres, tone: difference < tolerance + margin ? 'brown' : 'red' }
}
