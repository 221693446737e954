import { driver } from '@/accounts/record/driverQuestions'
import { post } from '@/accounts/record/identityQuestions'
import { accessOf } from '@/accounts/record/posts'
import type { RequestData } from '@/core/request/formData'
import { codeText } from '@/core/values/numbers'
import { pickKeys, readJsonList } from '@/core/values/records'
import { maxLength, minLength, NumberValid } from '@/core/values/validators'
import { rule_types } from '@/reference/roles'
import { carried, choice, date, dateWithin, formOf, never } from '@/ui/forms/questions'
import type { AccountRecord, AssignedStation } from './accountRecord'

const isCurator = ({ rule }: { rule: string }) => rule_types(rule) === 'WRS_Clerk'

const ofCurator = { shownWhen: isCurator, requiredWhen: never } as const

const day = {
  ...date,
  ...dateWithin('years', 0, 3),
  init: 'now',
  ...ofCurator,
  rules: { minLength: minLength(2), maxLength: maxLength(20) },
} as const

const stations = (label: string) =>
  ({
    ...ofCurator,
    label,
    multiple: true,
    searchable: true,
    disable_branch: false,
    placeholder: 'ایستگاهی انتخاب نشده است',
    rules: { at_most_ten: (list: string) => readJsonList(list).length <= 10 },
  }) as const

/** The lists of a curator's stations, each with the types that it covers. */
export const curatorStations = {
  Hydrometry: [21, 22, 23, 24],
  Evaporation: [11],
  Rain: [13],
} as const
const stationLists = Object.keys(curatorStations) as (keyof typeof curatorStations)[]

export const curator = {
  start_time: { ...day, label: 'زمان شروع دسترسی', until: 'stop_time' },
  stop_time: { ...day, label: 'زمان خاتمه دسترسی' },
  Hydrometry: stations('لیست ایستگاههای هیدرومتری'),
  Evaporation: stations('لیست ایستگاههای تبخیرسنجی'),
  Rain: stations('لیست ایستگاههای بارانسنجی'),
  disable_other: {
    ...choice('غیرفعالسازی دسترسی سایر متصدیان به ایستگاهها', [
      { value: 0, name: 'خیر' },
      { value: 1, name: 'بلی' },
    ]),
    initially: '1',
    shownWhen: isCurator,
    rules: { NumberValid: NumberValid(false, 0, 1, 1, 0) },
  },
  desc: {
    ...ofCurator,
    label: 'توضیحات قرارداد متصدی',
    type: 'textarea',
    rules: { minLength: minLength(2), maxLength: maxLength(255) },
  },
} as const

/** The post of an account, with its rights as JSON text, the stations of a curator and the car of a driver. */
export const accessQuestions = formOf({ company: carried, ...post, ...curator, ...driver })

export type AccessAnswers = typeof accessQuestions.empty

function listedStations(stations: readonly AssignedStation[]) {
  const idsOf = (types: readonly number[]) =>
    stations.filter(({ type }) => types.includes(Number(type))).map(({ id }) => Number(id))
  return Object.fromEntries(stationLists.map(list => [list, idsOf(curatorStations[list])]))
}

/**
 * What the form begins with. As long as the post is not confirmed, the rights are what the applicant wished for. Then
 * it begins with those that come with the post, as if this administrator had just chosen it.
 */
export function accessAnswers(account: AccountRecord, grantable: ReadonlySet<string>) {
  const stations = account.stations ?? []
  return {
    ...account,
    company: codeText(account.company, 3),
    access: account.rule_verified_at
      ? JSON.stringify(readJsonList(account.access))
      : accessOf(account.rule ?? '', right => grantable.has(right)),
    ...pickKeys(stations[0], ['start_time', 'stop_time', 'desc']),
    ...listedStations(stations),
  }
}

/** The rights, the car or the stations: each post has one of them, and the others go out empty. */
export function accessFields(answers: AccessAnswers): RequestData {
  const { rule, post, access } = answers
  const role = rule_types(rule)
  const sources = stationLists.flatMap(list => readJsonList(answers[list]).map(Number))
  const assignment = { ...pickKeys(answers, ['start_time', 'stop_time', 'disable_other', 'desc']), sources }
  return {
    rule,
    post,
    access: ['', 'Driver', 'WRS_Clerk'].includes(role) ? '' : access || '[]',
    description:
      role === 'Driver'
        ? JSON.stringify(pickKeys(answers, Object.keys(driver) as (keyof typeof driver)[]))
        : '',
    sources: role === 'WRS_Clerk' ? JSON.stringify(assignment) : '',
  }
}
