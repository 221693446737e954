import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import type { Stamps } from '@/ground/project/stamps'
import { answersOfStep, isStepped, type drawdownReading, type ReadingPlace } from './drawdownQuestions'
import { PumpingSteps, PumpingTimes } from './pumpingTables'
import { numbered } from './readings'
import { levelChange } from './waterLevels'

export type DrawdownAnswers = ReturnType<typeof drawdownReading>['empty']

/** What follows from the answers of a reading, and from the level before pumping. */
export function resultsOf({ step, time, step_water_depth, water_depth }: DrawdownAnswers, level: string) {
  const atStart = levelChange(level, step_water_depth, 'drop')
  const now = levelChange(level, water_depth, 'drop')
  return {
    step_name: lookUp(PumpingSteps, step) ?? '',
    time_left: lookUp(PumpingTimes, time) ?? '',
    step_water_drop: atStart.drop,
    step_water_up: atStart.up,
    water_drop: now.drop,
    water_up: now.up,
  }
}

export type DrawdownReading = DrawdownAnswers & Stamps
export type ShownReading = ReturnType<typeof shownReadings>[number]

/** What a new reading begins with: the pump runs on as it did at the last one. */
export function newReading(last: DrawdownReading | undefined, place: ReadingPlace): Partial<DrawdownAnswers> {
  const step = isStepped(place) ? last?.step || '1' : ''
  return { ...answersOfStep(step, place), rpm: last?.rpm ?? '', pressure: last?.pressure ?? '' }
}

/** When each step began, as its first reading tells; under "0" the start of the whole drawdown. */
export function startsOfSteps(readings: readonly DrawdownReading[], start: string) {
  const starts: Record<string, string> = { 0: start }
  for (const { step, step_start_time } of readings) starts[step] ??= step_start_time
  return starts
}

/** What is only read at a pumping well. */
const ofPump = {
  rpm: '',
  water_flow: '',
  barcode: '',
  analysis_required: '',
  fixed: '',
  water_ec: '',
  water_ph: '',
  water_temp: '',
  water_do: '',
}

/**
 * The readings as they are shown and sent: with their numbers, measured by the head of the drawdown as it is now, and
 * without what belongs to a pump where the well has turned out to have none.
 */
export function shownReadings(
  readings: readonly DrawdownReading[],
  { start_time, before_pumping_level }: Record<'start_time' | 'before_pumping_level', string>,
  isPumped = true,
) {
  const starts = startsOfSteps(readings, start_time)
  return numbered(readings).map(reading => ({
    ...reading,
    ...resultsOf(reading, before_pumping_level),
    ...(isPumped ? {} : ofPump),
    step_start_time: reading.step && (starts[reading.step] ?? ''),
  }))
}

/** How the fields of a reading read on its card. */
export const drawdownLabels = ({ step_name }: ShownReading): CodeTable => ({
  step_start_time: `زمان شروع ${step_name}`,
  time_left: `زمان سپری شده از شروع ${step_name || 'آزمایش'}`,
  step_water_depth: `عمق سطح آب (متر) در شروع ${step_name}`,
  step_water_drop: `افت سطح آب (متر) در شروع ${step_name}`,
  step_water_up: `بالاآمدگی سطح آب (متر) در شروع ${step_name}`,
  water_depth: 'عمق سطح آب (متر)',
  water_drop: 'افت سطح آب (متر)',
  water_up: 'بالاآمدگی سطح آب (متر)',
  pressure: 'فشار (میلی بار)',
  rpm: 'دور موتور (RPM)',
  water_flow: 'آبدهی (لیتر بر ثانیه)',
  fixed: 'تثبیت نمونه در محل',
  water_ec: 'هدایت الکتریکی (μs/cm)',
  water_ph: 'آب pH',
  water_temp: 'دمای آب (درجه سانتیگراد)',
  water_do: 'اکسیژن محلول آب DO (میلی گرم بر لیتر)',
})

/** The tables of its card: what was read, and the water that was sampled with it. */
export function drawdownTables(reading: ShownReading) {
  const { barcode, analysis_required, fixed, water_ec, water_ph, water_temp, water_do, ...rest } = reading
  if (!barcode) return [rest]
  const { description, ...results } = rest
  const title = `نمونه کیفی - ${analysis_required}`
  return [results, { title, brc: barcode, fixed, water_ec, water_ph, water_temp, water_do, description }]
}
