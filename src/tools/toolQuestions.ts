import type { CodeTable } from '@/core/tables/codeTable'
import { GregorianDate } from '@/core/values/dates'
import { toNumber } from '@/core/values/numbers'
import {
  home_phone_valid,
  maxLength,
  mobile_phone_valid,
  number_valid,
  or,
  type Rule,
} from '@/core/values/validators'
import { remarks } from '@/reports/questions/siteQuestions'
import {
  always,
  answered,
  carried,
  choice,
  date,
  dateWithin,
  formOf,
  never,
  unless,
  when,
} from '@/ui/forms/questions'
import {
  consumer_types,
  logger_types,
  molina_types,
  pieces,
  Places,
  readKind,
  Telemetry,
  ToolNames,
  type ToolKind,
} from './toolKinds'
import { toolLabels as labels } from './toolLabels'
import { nameAlone } from './toolRecord'

export const atMost = (longest: number) => ({ maxLength: maxLength(longest) })

/** A support line may be a landline or a mobile. */
export const anyPhone = { or: or<unknown>(home_phone_valid, mobile_phone_valid) }

export const notes = { ...remarks, label: 'توضیحات را وارد نمایید' } as const

/** A day from this one until today; where it is unknown, from so many years ago. */
export const dateSince = (first: string | null | undefined, years = 20) => ({
  ...date,
  ...(first
    ? dateWithin('days', GregorianDate.difference(first, new Date(), 'days'))
    : dateWithin('years', years)),
})

/** An amount of a consumable in its unit. */
export const amountRule =
  (unitOf: (answers: Record<string, string>) => string): Rule<Record<string, string>, string> =>
  (amount, answers) =>
    number_valid(false, 0.001, 9999999, 7, unitOf(answers) === pieces ? 0 : 3)(amount)

/** A whole number of so many digits. */
const counted = (digits: number) => ({ number_valid: number_valid(false, 1, 10 ** digits - 1, digits, 0) })

const forKinds = (...kinds: ToolKind[]) => when('type', ...kinds)
const forDevices = unless('type', 'consumer')

const sorts: Partial<Record<string, string[]>> = {
  logger: logger_types,
  molina: molina_types,
  consumer: consumer_types,
}

interface Sort {
  type: string
  tool_type: string
}

/** What a tool is. Its `type` decides what is asked. */
export const specQuestions = {
  name: { label: labels.name, rules: atMost(80) },
  tool_type: {
    label: labels.tool_type,
    type: ({ type }: Sort) => (type === 'consumer' ? 'text' : 'checklist'),
    options: ({ type }: Sort) => sorts[type],
    shownWhen: forKinds('logger', 'molina', 'consumer'),
    rules: atMost(50),
  },
  amount: {
    label: labels.amount,
    inputmode: 'decimal',
    shownWhen: ({ type, tool_type }: Sort) => type === 'consumer' && tool_type !== '',
    rules: { number_valid: amountRule(({ tool_type = '' }) => tool_type) },
  },
  model: { label: labels.model, shownWhen: forDevices, requiredWhen: never, rules: atMost(80) },
  manufacturer: { label: labels.manufacturer, options: ['نامشخص'], rules: atMost(80) },
  code: { label: 'شماره سریال یا بدنه', options: ['ندارد'], shownWhen: forDevices, rules: atMost(30) },
  unique: { label: labels.unique, shownWhen: forKinds('logger'), rules: atMost(30) },
  length: { label: labels.length, inputmode: 'decimal', shownWhen: forKinds('depth'), rules: counted(3) },
  count: {
    label: labels.count,
    inputmode: 'numeric',
    shownWhen: forKinds('molina', 'logger', 'ec', 'ph'),
    requiredWhen: forKinds('molina'),
    rules: counted(2),
  },
  telemetry: { ...choice(labels.telemetry, Telemetry, forKinds('logger')), orders: ['1', '0'] },
  phone: {
    label: labels.phone,
    inputmode: 'tel',
    shownWhen: when('telemetry', '1'),
    rules: { mobile_phone_valid },
  },
  tech_person: { label: labels.tech_person, shownWhen: forDevices, requiredWhen: never, rules: atMost(80) },
  tech_phone: {
    label: labels.tech_phone,
    inputmode: 'tel',
    shownWhen: forDevices,
    requiredWhen: never,
    rules: anyPhone,
  },
  warranty_date: {
    ...date,
    ...dateWithin('years', 20, 20),
    label: labels.warranty_date,
    requiredWhen: never,
  },
  desc: notes,
  type: carried,
} as const

/** What the questions about a tool have to know of the user who answers them. */
export interface ToolKeeper {
  /** The groups among which the tool's own can be chosen. A single one needs no question. */
  groups: CodeTable
  /** The name of the user's company. */
  company?: string
}

/** Whose a tool is. */
const ownerQuestions = ({ groups, company }: ToolKeeper) => {
  const [first = '', ...others] = Object.keys(groups)
  return {
    owner: { label: labels.owner, options: company ? [company] : [], rules: atMost(150) },
    pay_date: {
      ...date,
      ...dateWithin('years', 20),
      label: ({ type }: { type: string }) => `${labels.pay_date} ${ToolNames[readKind(type)]}`,
      requiredWhen: never,
    },
    finance: {
      label: 'محل تامین اعتبار',
      options: ['اعتبارات جاری', 'اعتبارات طرح'],
      requiredWhen: never,
      rules: atMost(50),
    },
    number: { label: labels.number, options: ['ندارد'], shownWhen: forDevices, rules: atMost(30) },
    group: {
      ...choice('مدیریت توسط', groups, others.length ? always : never),
      keepsValue: true,
      initially: others.length ? '' : first,
    },
  } as const
}

/** A day on which a new tool came to somebody or somewhere: not before it was bought. */
const deliveryTo = <Name extends string>(place: Name, years = 20) =>
  ({
    ...date,
    ...dateWithin('years', years),
    label: (answers: Record<Name, string>) => `تاریخ تحویل به ${nameAlone(answers[place])}`,
    MinTime: 'pay_date',
    shownWhen: answered(place),
  }) as const

/** Whose a new tool is, who has it, and where. */
export function holderQuestions(keeper: ToolKeeper) {
  const { group, ...owner } = ownerQuestions(keeper)
  return formOf({
    type: carried,
    ...owner,
    receiver: { label: labels.receiver, rules: atMost(150) },
    receiver_id: carried,
    receiver_start: deliveryTo('receiver'),
    operator: { label: labels.operator, shownWhen: forDevices, rules: atMost(150) },
    operator_id: carried,
    operator_start: deliveryTo('operator'),
    place: {
      label: 'محل استفاده',
      options: Object.keys(Places),
      requiredWhen: never,
      rules: atMost(80),
    },
    installed_at: deliveryTo('place', 30),
    group,
    owner_desc: notes,
  })
}

export const specForm = formOf(specQuestions)

/** All that can be corrected about a tool. Of a consumable there was at least as much as was handed out. */
export function editQuestions(keeper: ToolKeeper) {
  const { name, tool_type, amount, model, manufacturer, desc, ...device } = specQuestions
  const { owner, finance, number, pay_date, group } = ownerQuestions(keeper)
  const wasEnough: Rule<Record<'consumed', string>, string> = (amount, { consumed }) =>
    toNumber(amount) >= toNumber(consumed)
  return formOf({
    consumed: carried,
    name,
    tool_type,
    amount: { ...amount, rules: { ...amount.rules, NumberValid: wasEnough } },
    owner,
    finance,
    number,
    pay_date,
    model,
    manufacturer,
    ...device,
    group,
    desc,
  })
}
