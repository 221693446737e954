import { maxLength, NumberValid, type Rule } from '@/core/values/validators'
import { choicesOf } from './choices'
import type { ChoiceTable, Field, FormPlan, TimeUnit } from './field'

type Answers<Name extends string> = Record<Name, string>
/** Whether a question is asked, or must be answered, after some answers. */
export type Condition<Name extends string> = (answers: Answers<Name>) => boolean

/** What a field is like. Whatever of it follows from the answers is a function of them. */
type Settings<Name extends string> = {
  [Key in keyof Omit<Field<Name>, 'shown' | 'required' | 'limit_text'>]:
    Field<Name>[Key] | ((answers: Answers<Name>) => Field<Name>[Key])
}

/** All about one field of a form. `Name` are the fields that it looks at. */
export interface Question<Name extends string = never> extends Settings<Name> {
  /** The first answer, where the form doesn't begin without one. */
  initially?: string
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
) => ({ label, type: 'checklist', options, shownWhen }) as const

/** Any of a few answers, stored as the sum of their bits. A code table has the bits itself. */
export const choices = <Name extends string = never>(
  label: string,
  options: ChoiceTable,
  shownWhen?: Condition<Name>,
) => ({ label, type: 'multiselect', bitmask: true, options, shownWhen }) as const

/** Any of a few answers, stored as the JSON text of their list. */
export const choiceList = <Name extends string = never>(
  label: string,
  options: readonly string[],
  shownWhen?: Condition<Name>,
) => ({ label, type: 'multiselect', options, shownWhen }) as const

/** A text of at most so many characters. */
export const shortText = <Name extends string = never>(
  label: string,
  longest: number,
  shownWhen?: Condition<Name>,
) => ({ label, shownWhen, rules: { maxLength: maxLength(longest) } }) as const

/** The same in several lines. */
export const longText = <Name extends string = never>(
  label: string,
  longest: number,
  shownWhen?: Condition<Name>,
) => ({ ...shortText(label, longest, shownWhen), type: 'textarea' }) as const

interface Scale {
  min: number
  max: number
  /** At most so many before and after the point. */
  digits: readonly [whole: number, fraction: number]
}

/** A number on a scale, or one of the texts or codes that tell why there is none. */
export function quantity<Name extends string = never>(
  label: string,
  { min, max, digits }: Scale,
  reasons: ChoiceTable = [],
  shownWhen?: Condition<Name>,
) {
  const signed = min < 0
  const codes = choicesOf(reasons).map(({ value }) => value)
  return {
    label,
    inputmode: signed ? 'text' : 'decimal', // the decimal keyboard of many phones has no minus
    signed,
    float: true,
    options: reasons,
    shownWhen,
    rules: { NumberValid: NumberValid(signed, min, max, ...digits, codes) },
  } as const
}

/** Jalali to the eye, stored as a Gregorian text. */
export const date = {
  type: 'date',
  component: 'DateTimeElement',
  format: 'YYYY-MM-DD',
  display: 'dddd jDD jMMMM jYYYY',
} as const
export const dateAndTime = {
  ...date,
  type: 'datetime',
  format: 'YYYY-MM-DD HH:mm:ss',
  display: 'dddd jDD jMMMM jYYYY ساعت HH:mm',
} as const

/** The bounds of a date: `...dateWithin('years', 3)` lets it lie three years back, but not ahead. */
export const dateWithin = (str: TimeUnit, back: number, ahead = 0) => ({ str, min: back, max: ahead })

/** What the form's own code works out from the answers. It is checked like them. */
export const calculated = { component: 'ComputedValue' } as const

/** What no control asks for: the form's own code fills it, and it goes along with the answers. */
export const carried = { shownWhen: never, keepsValue: true } as const

/** For a question that keeps its value while it isn't asked: what nobody sees is not judged. */
export const rulesWhile = <Name extends string>(
  isAsked: Condition<Name>,
  rules: Readonly<Record<string, (value: string) => boolean>>,
) =>
  Object.fromEntries(
    Object.entries(rules).map(([key, rule]) => [
      key,
      (value: string, answers: Answers<Name>) => !isAsked(answers) || rule(value),
    ]),
  )

type Following<Name extends string> = (answers: Answers<Name>) => unknown

/** What works a field out after each answer. */
function fieldMaker<Name extends string>(question: Question<Name>) {
  const { initially, shownWhen = always, requiredWhen = always, rules, ...settings } = question
  const following = Object.entries<unknown>(settings).filter(
    (entry): entry is [string, Following<Name>] => typeof entry[1] === 'function',
  )
  return (answers: Answers<Name>) => {
    const followed = following.map(([key, settingAfter]) => [key, settingAfter(answers)])
    return {
      type: 'text',
      ...settings,
      ...Object.fromEntries(followed),
      shown: shownWhen(answers),
      required: requiredWhen(answers),
    } as Field<Name>
  }
}

/**
 * A form from the table of its questions, in the order in which they are asked and sent:
 *
 *     export const stationVisit = formOf({
 *       fence: choice('وضعیت فنس', condition),
 *       fence_color: choice('رنگ آمیزی فنس', ['نیاز ندارد', 'نیاز دارد'], unless('fence', 'ندارد')),
 *       remarks: { label: 'توضیحات', requiredWhen: never, rules: { maxLength: maxLength(255) } },
 *     })
 *
 * and in its component `const form = useForm(stationVisit)`. What a form must know from outside comes as a function:
 * `(hasNoonReading: () => boolean) => formOf(…)`.
 */
export function formOf<Name extends string>(questions: {
  readonly [Each in Name]: Question<NoInfer<Name>>
}) {
  const forEach = <Value, Made>(values: Record<Name, Value>, make: (value: Value) => Made) =>
    Object.fromEntries(Object.entries<Value>(values).map(([name, value]) => [name, make(value)])) as Record<
      Name,
      Made
    >

  const makers = forEach(questions, fieldMaker)
  return {
    empty: forEach(questions, ({ initially = '' }) => initially),
    fieldsAfter: (answers: Answers<Name>) => forEach(makers, fieldAfter => fieldAfter(answers)),
    rules: forEach(questions, ({ rules = {} }) => rules),
  } satisfies FormPlan<Answers<Name>>
}
