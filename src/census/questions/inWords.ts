import { flagLabels } from '@/core/tables/codeTable'
import { JalaliDate } from '@/core/values/dates'
import { normalizePersian } from '@/core/values/text'
import { isChoiceList } from '@/ui/forms/choices'
import type { Field } from '@/ui/forms/field'
import { shownText } from '@/ui/forms/fieldValues'
import { asTexts } from '@/ui/forms/formEngine'
import type { Answers, SectionPlan } from './sections'

const linesOf = (text: string) =>
  text
    .split('\n')
    .map(line => line.trim())
    .filter(Boolean)

/** An answer as people read it, also one that the form doesn't offer any more. */
export function answerInWords(field: Field, answer: string) {
  const { type, bitmask, options } = field
  if (!answer) return ''
  if (bitmask) return normalizePersian(flagLabels(isChoiceList(options) ? {} : (options ?? {}), answer))
  if (type === 'date') return JalaliDate.format(answer)
  if (type === 'textarea') return linesOf(answer).join(' | ')
  if (type === 'select' || type === 'checklist') {
    const label = shownText({ options }, answer)
    return label === answer ? '' : label
  }
  return shownText(field, answer)
}

/** Every field with its answer to read, for the tables of a record. */
export const fieldsInWords = (fields: Readonly<Record<string, Field | undefined>>, answers: Answers) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, field = {}]) => [
      name,
      { label: field.label, print: field.print ?? answerInWords(field, answers[name] ?? '') },
    ]),
  )

/** What a stored record answers to the questions of a section. A 0 and a "no" are answers, too. */
export function answersIn({ empty }: SectionPlan, record: Readonly<Record<string, unknown>>): Answers {
  return Object.fromEntries(
    Object.keys(empty).map(name => [name, String(asTexts.asStored(record[name] ?? ''))]),
  )
}
