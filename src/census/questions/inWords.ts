import { flagLabels, type CodeTable } from '@/core/tables/codeTable'
import { JalaliDate } from '@/core/values/dates'
import { normalizePersian } from '@/core/values/text'
import { isChoiceList } from '@/ui/forms/choices'
import type { Field } from '@/ui/forms/field'
import { shownText } from '@/ui/forms/fieldValues'

const linesOf = (text: string) =>
  text
    .split('\n')
    .map(line => line.trim())
    .filter(Boolean)

/** An answer as people read it, also one that the form doesn't offer any more. */
export function answerInWords(field: Field, answer: string) {
  if (!answer) return ''
  if (field.bitmask)
    return normalizePersian(flagLabels(isChoiceList(field.options) ? {} : (field.options ?? {}), answer))
  if (field.type === 'date') return JalaliDate.format(answer)
  if (field.type === 'textarea') return linesOf(answer).join(' | ')
  const text = shownText({ ...field, type: 'text' }, answer)
  return field.type === 'checklist' && text === answer ? '' : text
}

/** Every field with its answer to read, for the tables of a record. */
export const fieldsInWords = (fields: CodeTable<Field>, answers: Readonly<Record<string, string>>) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, field]) => [
      name,
      { label: field.label, print: field.print ?? answerInWords(field, answers[name] ?? '') },
    ]),
  )
