import { lookUp } from '@/core/tables/codeTable'
import type { Stamps } from '@/ground/project/stamps'
import { PumpingTimes } from './pumpingTables'
import { numbered } from './readings'
import type { recoveryReading } from './recoveryQuestions'
import { fallBetween, levelChange } from './waterLevels'

export type RecoveryAnswers = ReturnType<typeof recoveryReading>['empty']

/** What the recovery is measured by: the depths of the water when it began, and before pumping. */
export interface RecoveryLevels {
  start: string
  beforePumping: string
}

/** What follows from the answers of a reading. */
export function resultsOf({ time, water_depth }: RecoveryAnswers, { start, beforePumping }: RecoveryLevels) {
  const change = levelChange(start, water_depth, 'up')
  return {
    time_left: lookUp(PumpingTimes, time) ?? '',
    water_drop: change.drop,
    water_up: change.up,
    residual_drop: fallBetween(beforePumping, water_depth),
  }
}

export type RecoveryReading = RecoveryAnswers & Stamps

/** The readings as they are shown and sent: with their numbers, and measured by the levels as they are now. */
export const shownReadings = (readings: readonly RecoveryReading[], levels: RecoveryLevels) =>
  numbered(readings).map(reading => ({ ...reading, ...resultsOf(reading, levels) }))

/** How the fields of a reading read on its card. */
export const recoveryLabels = {
  time_left: 'زمان از شروع آزمایش برگشت',
  water_depth: 'عمق سطح آب (متر)',
  water_drop: 'افت سطح آب (متر)',
  water_up: 'بالاآمدگی سطح آب (متر)',
  residual_drop: 'افت باقیمانده (متر)',
  pressure: 'فشار (میلی بار)',
}
