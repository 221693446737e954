import type { CodeTable } from '@/core/tables/codeTable'
import type { RequestData } from '@/core/request/formData'
import { readJsonList } from '@/core/values/records'
import { array_valid, maxLength, minLength } from '@/core/values/validators'
import { date, dateWithin, formOf, never, type Question } from '@/ui/forms/questions'
import type { SourceGrant } from './accountRecord'

/** What a user may report on: sources of some types, or the census of a study area. */
interface SourceField {
  label: string
  /** Stands in a list that is left empty. */
  all: string
  types: readonly number[]
}

const field = (label: string, all: string, ...types: number[]): SourceField => ({ label, all, types })
const census = (sources: string) => field(`محدودههای مطالعاتی ${sources}`, 'تمام محدودههای مطالعاتی')

export const SourceTypes: CodeTable<CodeTable<SourceField>> = {
  Surface: {
    Hydrometry: field('لیست ایستگاههای هیدرومتری', 'تمام ایستگاههای هیدرومتری', 21, 22, 23, 24),
    Evaporation: field('لیست ایستگاههای تبخیرسنجی', 'تمام ایستگاههای تبخیرسنجی', 11),
    Rain: field('لیست ایستگاههای بارانسنجی', 'تمام ایستگاههای بارانسنجی', 13),
    Snow: field('لیست ایستگاههای برفسنجی', 'تمام ایستگاههای برفسنجی', 15),
    Storage: field('لیست ایستگاههای بارانسنج ذخیرهای', 'تمام ایستگاههای بارانسنج ذخیرهای', 14),
  },
  Ground: {
    Observation: field('لیست چاههای مشاهدهای', 'تمام چاههای مشاهدهای', 41),
    QuantityAqueduct: field('لیست قناتهای انتخابی کمی', 'تمام قناتهای انتخابی کمی', 61),
    QuantityFount: field('لیست چشمههای انتخابی کمی', 'تمام چشمههای انتخابی کمی', 51),
    QuantityWell: field('لیست چاههای انتخابی کمی', 'تمام چاههای انتخابی کمی', 42),
  },
  Quality: {
    QualityAqueduct: field('لیست قناتهای انتخابی کیفی', 'تمام قناتهای انتخابی کیفی', 62),
    QualityFount: field('لیست چشمههای انتخابی کیفی', 'تمام چشمههای انتخابی کیفی', 52),
    QualityWell: field('لیست چاههای انتخابی کیفی', 'تمام چاههای انتخابی کیفی', 43),
  },
  Amar: {
    AmarBarrage: census('آب بندها'),
    AmarCreek: census('نهر و سردهنهها'),
    AmarMotor: census('موتورپمپهای سیار'),
    AmarDam: census('سدها'),
    AmarPump: census('ایستگاههای پمپاژ ثابت'),
    AmarFount: census('چشمهها'),
    AmarAqueduct: census('قناتها'),
    AmarWell: census('چاهها'),
  },
}

type Answers = Record<string, string>

/** The domains whose sources an administrator grants. */
export const grantedDomains = (managed: readonly string[]) =>
  Object.keys(SourceTypes).filter(domain => managed.includes(domain))

/** The fields of a domain: its term, which is drawn as a pair, and a list for each kind of source. */
export const domainFields = (domain: string) => [`${domain}_start`, ...Object.keys(SourceTypes[domain] ?? {})]

const day = {
  ...date,
  ...dateWithin('years', 0, 3),
  init: 'now',
  requiredWhen: never,
  rules: { minLength: minLength(10), maxLength: maxLength(20) },
} as const

/**
 * Every list is JSON text. Null allows nothing, and an empty list everything, so a null that nobody touches must stay
 * one.
 */
const listQuestion = (name: string, { label, all }: SourceField): Question<string> => ({
  label,
  requiredWhen: never,
  multiple: true,
  searchable: true,
  disable_branch: false,
  placeholder: answers => (answers[name] === 'null' ? 'موردی انتخاب نشده است' : all),
  rules: { array_valid: text => text === 'null' || array_valid(0, 9999)(readJsonList(text)) },
})

/** The form for these domains, filled with what an account has. */
export function sourceQuestions(domains: readonly string[]) {
  const questions: Record<string, Question<string>> = {}
  for (const domain of domains) {
    questions[`${domain}_start`] = { ...day, label: 'زمان شروع دسترسی', until: `${domain}_stop` }
    questions[`${domain}_stop`] = { ...day, label: 'زمان خاتمه دسترسی' }
    for (const [name, field] of Object.entries(SourceTypes[domain] ?? {}))
      questions[name] = listQuestion(name, field)
  }
  return formOf(questions)
}

/** The first grant with a term tells that of its whole domain. */
export function sourceAnswers(domains: readonly string[], sources: unknown): Answers {
  const grants = (Array.isArray(sources) ? sources : []) as SourceGrant[]
  const answers: Answers = {}
  for (const domain of domains) {
    const names = Object.keys(SourceTypes[domain] ?? {})
    const given = names.map(name => grants.find(({ type }) => type === name))
    const term = given.find(grant => grant?.start_time || grant?.stop_time)
    answers[`${domain}_start`] = term?.start_time ?? ''
    answers[`${domain}_stop`] = term?.stop_time ?? ''
    names.forEach((name, place) => {
      const grant = given[place]
      answers[name] = JSON.stringify(grant && 'sources' in grant ? (grant.sources ?? null) : [])
    })
  }
  return answers
}

export function sourcesToSend(domains: readonly string[], answers: Answers): RequestData {
  const domainOf = (domain: string) => ({
    start_time: answers[`${domain}_start`],
    stop_time: answers[`${domain}_stop`],
    ...Object.fromEntries(
      Object.keys(SourceTypes[domain] ?? {}).map(name => [name, JSON.parse(answers[name] || '[]')]),
    ),
  })
  return { sources: JSON.stringify(Object.fromEntries(domains.map(domain => [domain, domainOf(domain)]))) }
}
