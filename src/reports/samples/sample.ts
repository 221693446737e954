import { sampleQuestions } from './sampleQuestions'

/** One bottle, as the report carries it. */
export const emptySample = sampleQuestions().empty

export type QualitySample = typeof emptySample & {
  /** Set once the sample is under review. It can't be changed here then. */
  lvl?: unknown
}

/** A sample with its number in the list, from 1 on. */
export interface NumberedSample {
  number: number
  sample: QualitySample
}
