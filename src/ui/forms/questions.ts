import { NumberValid, type Rule } from '@/core/values/validators'
import type { ChoiceTable, FieldDefinition } from './fieldDefinition'

type Answers<Name extends string> = Record<Name, string>
type Condition<Name extends string> = (answers: Answers<Name>) => boolean

/** All about one field of a report. `Name` are the fields that its conditions look at. */
export interface Question<Name extends string = never> extends Omit<
  FieldDefinition<Name>,
  'VIf' | 'required'
> {
  /** Without it the question is always asked. */
  shownWhen?: Condition<Name>
  /** Without it the question must be answered whenever it is asked. */
  requiredWhen?: Condition<Name>
  rules?: Record<string, Rule<Answers<Name>, string>>
}

export const always = () => true
export const never = () => false

/** Only after one of these answers. */
export const when =
  <Name extends string>(question: Name, ...answers: string[]): Condition<Name> =>
  given =>
    answers.includes(given[question])

/** Until one of these answers is given, so also while there is none yet. */
export const unless =
  <Name extends string>(question: Name, ...answers: string[]): Condition<Name> =>
  given =>
    !answers.includes(given[question])

export const answered = <Name extends string>(question: Name) => unless(question, '')

/** One of a few answers, stored as it reads, or under its code. */
export const choice = <Name extends string = never>(
  label: string,
  options: ChoiceTable,
  shownWhen?: Condition<Name>,
): Question<Name> => ({ label, type: 'checklist', options, shownWhen })

/** Any of a few answers, stored as the sum of their bits. */
export const choices = <Name extends string = never>(
  label: string,
  options: readonly string[],
  shownWhen?: Condition<Name>,
): Question<Name> => ({ label, type: 'multiselect', bitmask: true, options, shownWhen })

interface Scale {
  min: number
  max: number
  /** At most so many before and after the point. */
  digits: readonly [whole: number, fraction: number]
}

/** A number on a scale, or one of the texts that tell why there is none. */
export function quantity<Name extends string = never>(
  label: string,
  { min, max, digits }: Scale,
  texts: readonly string[] = [],
  shownWhen?: Condition<Name>,
): Question<Name> {
  const signed = min < 0
  return {
    label,
    type: 'text',
    inputmode: signed ? 'text' : 'decimal', // the decimal keyboard of many phones has no minus
    signed,
    options: texts,
    shownWhen,
    rules: { NumberValid: NumberValid(signed, min, max, ...digits, texts) },
  }
}

/**
 * A form from the table of its questions, in the order in which they are asked and sent:
 *
 *     export const stationVisit = formOf({
 *       fence: choice('وضعیت فنس', condition),
 *       fence_color: choice('رنگ آمیزی فنس', ['نیاز ندارد', 'نیاز دارد'], unless('fence', 'ندارد')),
 *     })
 *
 * and in its component `const form = FormMixins(stationVisit)`.
 */
export function formOf<Name extends string>(questions: { readonly [Each in Name]: Question<NoInfer<Name>> }) {
  const forEach = <Value>(make: (question: Question<Name>) => Value) =>
    Object.fromEntries(
      Object.entries<Question<Name>>(questions).map(([name, question]) => [name, make(question)]),
    ) as Record<Name, Value>

  return {
    FormData: forEach(() => ''),
    SWV: (answers: Answers<Name>) =>
      forEach(({ shownWhen = always, requiredWhen = always, rules, ...definition }) => {
        const VIf = shownWhen(answers)
        return { ...definition, VIf, required: VIf && requiredWhen(answers) }
      }),
    rules: forEach(({ rules = {} }) => rules),
  }
}
