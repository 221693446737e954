import { always, answered, choice, date, dateWithin, formOf, never } from '@/ui/forms/questions'
import type { ToolKind } from '@/tools/toolKinds'
import { calibrationLabels as labels, rangeLabels } from '@/tools/toolLabels'
import { anyPhone, atMost, notes } from '@/tools/toolQuestions'
import { rangeRules } from './ratingRanges'

/** The certificate of the whole tool, without those of its propellers. */
interface Certificate {
  number: string
  phone: string
  calibration_at: string
  expired_at: string
  desc: string
}

const isBegun = ({ number, phone, calibration_at, expired_at, desc }: Certificate) =>
  [number, phone, calibration_at, expired_at, desc].some(answer => answer !== '')

/** Half of a certificate would be of no use: whoever begins one says who has issued it, and until when it holds. */
export function calibrationQuestions(kind: ToolKind, isExpected: boolean) {
  const isMeter = kind === 'molina'
  const term = {
    ...date,
    ...dateWithin('years', 10, 10),
    init: 'now',
    requiredWhen: isMeter ? always : answered('center'),
  }
  return formOf({
    center: {
      label: labels.center,
      options: ['موسسه تحقیقات آب'],
      requiredWhen: isExpected || isMeter ? always : isBegun,
      rules: atMost(80),
    },
    // Each propeller of a current meter has a certificate of its own.
    number: {
      label: 'شماره گواهی کالیبراسیون',
      shownWhen: isMeter ? never : always,
      requiredWhen: answered('center'),
      rules: atMost(50),
    },
    phone: { label: labels.phone, inputmode: 'tel', requiredWhen: never, rules: anyPhone },
    calibration_at: { ...term, label: labels.calibration_at, until: 'expired_at' },
    expired_at: { ...term, label: 'تاریخ انقضاء کالیبراسیون' },
    desc: notes,
  })
}

/** Readers find the ranges of a propeller by its number, so no other one of the tool has the same. */
export const propellerQuestions = (numbersOfOthers: () => readonly string[]) =>
  formOf({
    fan_num: {
      label: 'شماره پروانه',
      rules: { ...atMost(30), in_array: (number: string) => !number || !numbersOfOthers().includes(number) },
    },
    calibration: { label: 'شماره گواهی کالیبراسیون', rules: atMost(30) },
  })

/** One range of a rating. Only the first of them can begin anywhere. */
export const rangeQuestions = (isFirst: boolean) =>
  formOf({
    lower: {
      label: 'کران پایین بازه(n1)',
      inputmode: 'decimal',
      disabled: !isFirst,
      rules: rangeRules.lower,
    },
    upper: { label: 'کران بالای بازه (n2)', inputmode: 'decimal', rules: rangeRules.upper },
    last: choice('آخرین بازه کالیبراسیون', { 0: 'خیر', 1: 'بلی' }),
    a: { label: rangeLabels.a, signed: true, rules: rangeRules.a },
    b: { label: rangeLabels.b, signed: true, rules: rangeRules.b },
  })
