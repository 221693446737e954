import { SpecialValues } from '@/census/fields/censusTables'
import { bitAnd } from '@/core/values/numbers'
import { pickKeys } from '@/core/values/records'
import {
  date_valid,
  in_array,
  maxLength,
  minLength,
  not_html_valid,
  or,
  persian_letter_valid,
  persian_type_valid,
} from '@/core/values/validators'
import type { ChoiceEntry } from '@/ui/forms/field'
import { date, dateWithin, quantity } from '@/ui/forms/questions'

// What many questions of the census have in common.

type Answers<Name extends string> = Record<Name, string>
type Condition<Name extends string> = (answers: Answers<Name>) => boolean

/** Only while one of these flags is in the sum that a question keeps. */
export const withFlag =
  <Name extends string>(question: Name, flags: number): Condition<Name> =>
  answers =>
    bitAnd(answers[question], flags) > 0

/** What a surveyor may answer in place of a number that nobody at the source knows. */
export const unknown = pickKeys(SpecialValues, ['-1010'])

/** A number of which a part may be typed, as ".5". */
export const amount = <Name extends string = never>(...question: Parameters<typeof quantity<Name>>) => ({
  ...quantity(...question),
  float: true,
})

/** The name of a place or of whoever has it. */
export const named = <Name extends string = never>(label: string, shownWhen?: Condition<Name>) => ({
  label,
  shownWhen,
  rules: { maxLength: maxLength(60), persian_type_valid },
})

/** The name of a person or an office, in which no digit stands. */
export const person = { rules: { maxLength: maxLength(60), persian_letter_valid } }

const noPermit = { name: 'ندارد', value: '0' }

/** The number of a permit, or that there is none. Some questions also take the code of one without a number. */
export const permit = (label: string, codes: readonly string[] = ['0', '1']) => ({
  label,
  options: [noPermit] as readonly ChoiceEntry[],
  rules: { or: or(minLength(3), in_array(codes)), maxLength: maxLength(30), not_html_valid },
})

/** One of these permit numbers, another one, or none. */
export const permitOf = (numbers: readonly string[]): ChoiceEntry[] => [...numbers, noPermit]

/** Only where one of these permits exists. */
export const permitted =
  <Name extends string>(...permits: Name[]): Condition<Name> =>
  answers =>
    permits.some(name => answers[name].length > 2)

/** A day that lies so many years back at most. */
export const pastDay = <Name extends string = never>(
  label: string,
  years: number,
  shownWhen?: Condition<Name>,
) => ({ ...date, ...dateWithin('years', years), label, shownWhen, rules: { date_valid } })

/** The villages that a source gives its water to, one on each line. */
export const villages = (label: string, longest: number) => ({
  label,
  type: 'textarea' as const,
  info: ['با Enter از هم جدا کنید'],
  maxlength: longest,
  rules: { maxLength: maxLength(longest), persian_type_valid },
})
