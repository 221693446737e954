import type { CodeTable } from '@/core/tables/codeTable'
import { required } from '@/core/values/validators'
import { noReading } from '@/reports/samples/sampleQuestions'
import { dateAndTime, dateWithin, never, quantity } from '@/ui/forms/questions'
import { PumpingTimes } from './pumpingTables'

// What the readings of both phases of a test have in common.

export const level = { min: 0, max: 9999, digits: [4, 2] } as const

export const testTime = { ...dateAndTime, ...dateWithin('years', 5) }

export const pressure = {
  ...quantity('فشار بارومتریک (میلی بار)', { ...level, digits: [4, 3] }, [noReading]),
  requiredWhen: never,
}

/** What readings rest on stays as it is while there are any. An answer that is wrong itself can still be mended. */
export const lockedWhile =
  (hasReadings: () => boolean) =>
  <Name extends string, Settings extends object>(name: Name, question: Settings) => {
    const { rules = {} }: { rules?: Record<string, (answer: string) => boolean> } = question
    const isRight = (answer: string) => required(answer) && Object.values(rules).every(holds => holds(answer))
    return {
      ...question,
      disabled: (answers: Record<Name, string>) => hasReadings() && isRight(answers[name]),
    }
  }

/** The elapsed times that a reading can have: after that of the one before it, and before that of the next. */
export function timesBetween(previous = '0', next = 'Infinity'): CodeTable {
  const isBetween = (time: number) => Number(previous) < time && time < Number(next)
  return Object.fromEntries(Object.entries(PumpingTimes).filter(([time]) => isBetween(Number(time))))
}

export const firstOf = (table: CodeTable) => Object.keys(table)[0] ?? ''

/** Readings as they are shown and sent, with their numbers. */
export const numbered = <Reading extends object>(readings: readonly Reading[]) =>
  readings.map((reading, place) => ({ ...reading, index: place + 1 }))

/** Whether somebody has answered more than what a new reading begins with. */
export const isEntered = (answers: object, start: object) => {
  const first: Readonly<Record<string, unknown>> = { ...start }
  return Object.entries(answers).some(([name, answer]) => answer !== (first[name] ?? ''))
}
