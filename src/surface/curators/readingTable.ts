import { JalaliDate } from '@/core/values/dates'
import { secondsToClock, toNumber } from '@/core/values/numbers'
import { choicesOf } from '@/ui/forms/choices'
import { answerText } from '@/ui/forms/fieldValues'
import { asTexts, fillFromRecord } from '@/ui/forms/formEngine'
import { buildPrintRows, type PrintField } from '@/ui/record/printRows'
import type { Answers, Reading } from './curatorKinds'
import type { Slot } from './slots'

/** The fields of one reading in the record of its day, without their prefix. */
export const readingIn = (day: object, { prefix }: Slot): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(day).flatMap(([field, value]) =>
      field.startsWith(prefix) ? [[field.slice(prefix.length), value]] : [],
    ),
  )

/** The same with the prefix, as the record of a day has them. */
export const prefixed = ({ prefix }: Slot, reading: object): Record<string, unknown> =>
  Object.fromEntries(Object.entries(reading).map(([field, value]) => [prefix + field, value]))

/**
 * A reading of the office's list as its curator has posted it: some days come with words in the place of codes, and
 * with the water of snow under another name.
 */
export function readingAsPosted(day: object, reading: Reading) {
  const { swl, ...listed } = readingIn(day, reading)
  const questions = reading.form.fieldsAfter(reading.form.empty)
  const codes = Object.entries({ sl: swl, ...listed }).map(([name, stored]) => {
    const choice = choicesOf(questions[name]?.options).find(({ label }) => label === stored)
    return [name, choice?.value ?? stored]
  })
  return prefixed(reading, Object.fromEntries(codes))
}

/** A server may answer with numbers, and a 0 is a reading like any other: only as a text does it fill its field. */
export function answersIn(day: object, reading: Reading): Answers {
  const stored = Object.entries(readingIn(day, reading)).map(([name, value]) => [
    name,
    typeof value === 'number' ? String(value) : value,
  ])
  return fillFromRecord(reading.form.empty, Object.fromEntries(stored), asTexts)
}

type Note = [field: string, label: (word: string) => string, read?: (stored: string) => string]

const serverTime = (stored: string) => JalaliDate.formatServerTime(stored)

/** What the device and the server add to the answers, in the order of the table. */
const notes: Note[] = [
  ['rpt', word => `زمان اندازهگیری ${word}`, stored => JalaliDate.format(stored, 'jYYYY/jMM/jDD HH:mm')],
  ['time', word => `حضور در ایستگاه ${word}`, stored => secondsToClock(toNumber(stored))],
  ['lng', word => `طول جغرافیایی ${word}`],
  ['lat', word => `عرض جغرافیایی ${word}`],
  ['alt', word => `ارتفاع از دریا ${word} (متر)`],
  ['acc', word => `دقت مکانی ${word} (متر)`],
  ['dvc', word => `شناسه دستگاه ${word}`],
  ['o_a', () => 'زمان تایید کنترلکننده', serverTime],
  ['e_a', () => 'زمان تایید کارشناس', serverTime],
  ['m_a', () => 'زمان تایید مدیر', serverTime],
  ['lvl', word => `وضعیت اندازهگیری ${word}`],
]

/** One reading of a day as a table. What is empty has no row. */
export function readingTable(title: string, day: object, reading: Reading) {
  const answers = answersIn(day, reading)
  /** With all choices: what was chosen first may no longer be offered after a later answer. */
  const questions = reading.form.fieldsAfter(reading.form.empty)
  const asked = Object.entries(reading.form.fieldsAfter(answers)).map(([name, field]) => {
    const options = questions[name]?.options
    return [name, { label: field?.label, print: field && answerText({ ...field, options }, answers[name]) }]
  })
  const stored = readingIn(day, reading)
  const noted = notes.map(([name, label, read = String]) => {
    const value = String(stored[name] ?? '')
    return [name, { label: label(reading.word), print: value && read(value) }]
  })
  const fields: Record<string, PrintField> = Object.fromEntries([...asked, ...noted])
  return buildPrintRows(title, fields)
}
