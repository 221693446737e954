import { codeText } from '@/core/values/numbers'
import { pickKeys } from '@/core/values/records'
import type { UserRecord } from '@/core/values/userRecord'
import { asTexts, fillFromRecord, settledAnswers, type Intake } from '@/ui/forms/formEngine'
import { userQuestions } from './userQuestions'

/** The days of older accounts have a time, too, which no form takes. */
const withoutTime = (value: unknown) =>
  typeof value === 'string' ? value.replace(/^(\d{4}-\d\d-\d\d)T.*/, '$1') : value

/** How forms take over what an account holds. */
export const recordIntake: Intake = {
  fills: Boolean,
  asStored: value => withoutTime(asTexts.asStored(value)),
}

/** The server sends codes as numbers, too, which lack a zero at the start. */
const codeLengths: Readonly<Record<string, number>> = { state: 2, company: 3 }

export const codeIn = (field: string, record: UserRecord) =>
  codeLengths[field] && codeText(record[field as 'state' | 'company'], codeLengths[field])

const { empty, fieldsAfter } = userQuestions(true, true)
export type RecordAnswers = typeof empty

/** What the form of an account begins with. */
export const answersOf = (record: UserRecord | null | undefined) =>
  settledAnswers(fieldsAfter, fillFromRecord(empty, record, recordIntake, codeIn))

/** What only makes sense together. */
const bonds: readonly (readonly (keyof RecordAnswers)[])[] = [
  ['rule', 'post', 'access'],
  ['state', 'company'],
]

/**
 * The record to send: what its user has changed since `before`, and all else as the office has it by now. It may have
 * given another post or corrected a number while the form was open.
 */
export function withOwnChanges(latest: RecordAnswers, before: RecordAnswers, answers: RecordAnswers) {
  const names = Object.keys(latest) as (keyof RecordAnswers)[]
  const isChanged = (name: keyof RecordAnswers) => answers[name] !== before[name]
  const changed = names.filter(name => (bonds.find(bond => bond.includes(name)) ?? [name]).some(isChanged))
  return { ...latest, ...pickKeys(answers, changed) }
}
