/*
 * Turns the answers about one branch into the texts of its report, whether it was gauged by meter,
 * timed by a float or estimated. Float and estimate both treat the branch as a rectangle of the
 * given width and depth, while the river of a meter arrives already added up. Each record starts
 * from `emptyBranch`, so that fields without a value of their own are still there.
 */
import { toNumber } from '@/core/values/numbers'
import { pickKeys } from '@/core/values/records'
import { timesOf, type estimateQuestions, type floatQuestions } from './branchQuestions'
import { flowTotals, measured, noFlow, rectangle, type FlowTotals, type RiverFlow } from './riverFlow'

type FloatAnswers = typeof floatQuestions.empty
type EstimateAnswers = typeof estimateQuestions.empty

/** What a branch brings to its report. */
export type BranchRecord = FlowTotals & {
  /** The current meter, and the readings of a float, as texts. */
  molina_data: string
  float_data: string
}

export const emptyBranch: BranchRecord = { ...flowTotals(noFlow, ''), molina_data: '', float_data: '' }

const sectionOf = (answers: { water_width: string; water_depth: string }) =>
  rectangle(measured(answers.water_width), measured(answers.water_depth))

export function floatFlow(answers: FloatAnswers): RiverFlow {
  const times = timesOf(answers)
  // `timesOf` keeps positive times only; with none left the mean would be 0 / 0.
  if (!times.length) return noFlow
  const meanTime = times.reduce((sum, time) => sum + time, 0) / times.length
  // Way over mean time, corrected: 10 m in 18, 20 and 22 s with a factor of 0.85 give 10 * 0.85 /
  // 20 = 0.425 m/s.
  const speed = (measured(answers.flow_length) * toNumber(answers.speed_factor)) / meanTime
  const section = sectionOf(answers)
  return { ...section, flow: section.area * speed }
}

export const estimatedFlow = (answers: EstimateAnswers): RiverFlow => ({
  ...sectionOf(answers),
  flow: measured(answers.water_flow),
})

export const meterRecord = (answers: object, river: RiverFlow, slope: string): BranchRecord => ({
  ...emptyBranch,
  ...flowTotals(river, slope),
  molina_data: JSON.stringify(answers),
})

const floatReadings = ['flow_length', 'time_1', 'time_2', 'time_3', 'speed_factor'] as const

export function floatRecord(answers: FloatAnswers, slope: string): BranchRecord {
  const river = floatFlow(answers)
  // The order matters: width and depth as typed replace the texts from `flowTotals`, and a flow of
  // zero becomes an empty text.
  return {
    ...emptyBranch,
    ...flowTotals(river, slope),
    water_width: answers.water_width,
    water_depth: answers.water_depth,
    water_flow: river.flow ? river.flow.toFixed(3) : '',
    float_data: JSON.stringify(pickKeys(answers, floatReadings)),
  }
}

/** An estimate tells no more than it was told, but for the section in which the water runs. */
export function estimateRecord(answers: EstimateAnswers): BranchRecord {
  // Only these two are taken from the totals; width, depth and flow stay as typed.
  const { water_aria, water_environment } = flowTotals(estimatedFlow(answers), '')
  return { ...emptyBranch, ...answers, water_aria, water_environment }
}
