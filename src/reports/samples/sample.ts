import { sampleQuestions } from './sampleQuestions'

/** One bottle, as the report carries it. */
export const emptySample = sampleQuestions().empty

export type QualitySample = typeof emptySample & {
  /** Set once the sample is under review. It can't be changed here then. */
  lvl?: unknown
}
