import { ContinuityOptions } from '@/census/fields/censusTables'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { lookUp } from '@/core/tables/codeTable'
import { roundText, toNumber } from '@/core/values/numbers'
import { NumberValid } from '@/core/values/validators'
import { calculated, formOf, never } from '@/ui/forms/questions'
import { amount, unknown } from './kinds'

/** What the other sections tell of a source. Records on paper know less. */
export interface OperationContext {
  has_flow?: string
  flow?: string
  flow_mean?: string
  flow_use?: string
  flow_type?: string
  measurable?: string
  /** Whether it gives water all year, a `ContinuityOptions` code. */
  continuity?: string
}

const seasons = [
  { name: 'sp', mostDays: 93 },
  { name: 'su', mostDays: 93 },
  { name: 'au', mostDays: 90 },
  { name: 'wi', mostDays: 90 },
] as const

type Season = (typeof seasons)[number]['name']
type SeasonAnswers = Record<`${Season}_${'day' | 'mdm'}`, string>

/** Days and hours that can't be right count for nothing, and so does "unknown". */
const countedUpTo = (most: number, answer: string) => {
  const number = toNumber(answer)
  return number > 0 && number <= most ? number : 0
}

/** How long a source is at work: the days and hours of each season, and of the year. */
function timesAtWork(answers: SeasonAnswers) {
  const ofSeasons = seasons.map(({ name, mostDays }) => {
    const days = countedUpTo(mostDays, answers[`${name}_day`])
    return { name, days, hours: days * countedUpTo(24, answers[`${name}_mdm`]) }
  })
  const sumOf = (what: 'days' | 'hours') => ofSeasons.reduce((sum, season) => sum + season[what], 0)
  return { ofSeasons, days: sumOf('days'), hours: sumOf('hours') }
}

const isSpring = (type: CensusSourceType) => type === 'Aqueduct' || type === 'Fount'

const permanent = '1'
const yearRound = 365

/** On how many days a source can carry water. While it has some today, there is at least one. */
function boundsOfDays(answers: SeasonAnswers, { continuity, has_flow }: OperationContext) {
  if (continuity === permanent) return [yearRound, 366] as const
  const { days } = timesAtWork(answers)
  return [has_flow === '1' ? Math.max(days, 1) : days, yearRound - 1] as const
}

function continuityNote(days: string, { continuity }: OperationContext) {
  const isYearRound = toNumber(days) >= yearRound
  if (!days || !continuity || isYearRound === (continuity === permanent)) return null
  const state = lookUp(ContinuityOptions, continuity) ?? ''
  return {
    text: `وضعیت به لحاظ تداوم آبدهی، نمیتواند ${state} باشد\n\n برای ویرایش وضعیت کلیک کنید`,
    class: 'tone-red',
  }
}

/** A figure that the form works out. One that is too large is left out, and what it comes from tells it still. */
const workedOut = { ...calculated, requiredWhen: never }

/** How long a source is at work in a year, and how much water that gives. */
export function DrainFields(type: CensusSourceType, context: () => OperationContext = () => ({})) {
  const work = type === 'Well' ? 'کارکرد' : 'بهرهبرداری'
  const isBarrage = () => type === 'Barrage'
  const isSeasonal = () => type !== 'Barrage'

  const days = (season: string, max: number) =>
    amount(`تعداد شبانه روز ${work} در  ${season}`, { min: 0, max, digits: [2, 0] }, unknown, isSeasonal)
  const hours = (season: string) =>
    amount(
      `متوسط ${work} روزانه در  ${season}(ساعت)`,
      { min: 0, max: 24, digits: [2, 2] },
      unknown,
      isSeasonal,
    )
  const all = (season: string) => ({
    ...workedOut,
    label: `کل ${work} در  ${season}(ساعت)`,
    shownWhen: isSeasonal,
  })

  function dischargeLabel() {
    const { flow_type, measurable } = context()
    const basis = flow_type === '0' ? 'آرتزین' : measurable === '1' ? 'محاسباتی' : 'برآوردی'
    return `  تخلیه سالانه - ${basis}(متر مکعب)`
  }

  return formOf({
    sp_day: days('بهار', 93),
    sp_mdm: hours('بهار'),
    sp_all: all('بهار'),
    su_day: days('تابستان', 93),
    su_mdm: hours('تابستان'),
    su_all: all('تابستان'),
    au_day: days('پاییز', 90),
    au_mdm: hours('پاییز'),
    au_all: all('پاییز'),
    wi_day: days('زمستان', 90),
    wi_mdm: hours('زمستان'),
    wi_all: all('زمستان'),
    total: { ...workedOut, label: `کل ساعات ${work} سالانه(ساعت)`, shownWhen: isSeasonal },
    bar_area: amount('کل مساحت آببندان (مترمربع)', { min: 0.01, max: 99_999, digits: [5, 2] }, [], isBarrage),
    bar_depth: amount('عمق متوسط آببندان (متر)', { min: 0.01, max: 50, digits: [2, 2] }, [], isBarrage),
    useful: { ...workedOut, label: 'حجم مفید آبگیری (متر مکعب)', shownWhen: isBarrage },
    count: amount('تعداد دفعات آبگیری در طول سال', { min: 1, max: 999, digits: [3, 0] }, [], isBarrage),
    volume: {
      ...workedOut,
      label: 'حجم بهرهبرداری سالانه(متر مکعب)',
      shownWhen: () => type !== 'Well' && type !== 'Dam',
    },
    days: {
      label: 'تعداد روزهای آبداری',
      inputmode: 'decimal',
      shownWhen: () => isSpring(type),
      warning: ({ days }) => continuityNote(days, context()),
      rules: {
        NumberValid: (value, answers) => NumberValid(false, ...boundsOfDays(answers, context()), 3, 0)(value),
      },
    },
    discharge: {
      ...workedOut,
      label: dischargeLabel,
      shownWhen: () => type === 'Well' || isSpring(type),
    },
  })
}

export type OperationAnswers = ReturnType<typeof DrainFields>['empty']

const litresPerSecond = 3.6 // cubic metres in an hour

/** The flow by which a type counts what is used of its water in an hour at work. */
const flowBasis = {
  Aqueduct: 'flow_use',
  Fount: 'flow_use',
  Pump: 'flow_mean',
  Motor: 'flow',
  Creek: 'flow',
} as const satisfies Partial<Record<CensusSourceType, keyof OperationContext>>

const most = { total: 9_999_999, useful: 4_999_999, volume: 9_999_999, discharge: 9_999_999 }

/** No more than the server takes, which has a limit of its own for each figure. */
const figure = (name: keyof typeof most, number: number) =>
  number > 0 && number <= most[name] ? roundText(number, 2) : ''

function barrageFigures({ bar_area, bar_depth, count }: OperationAnswers) {
  const area = countedUpTo(Infinity, bar_area)
  const useful = area * countedUpTo(Infinity, bar_depth)
  return {
    useful: figure('useful', useful),
    volume: figure('volume', useful * countedUpTo(Infinity, count)),
  }
}

/** What follows from the answers, and from the flow that was measured. */
export function operationFigures(
  type: CensusSourceType,
  answers: OperationAnswers,
  context: OperationContext,
): Partial<OperationAnswers> {
  if (type === 'Barrage') return barrageFigures(answers)

  const { ofSeasons, hours } = timesAtWork(answers)
  const basis = lookUp<keyof OperationContext>(flowBasis, type)
  const hoursWithWater = type === 'Well' ? hours : isSpring(type) ? 24 * toNumber(answers.days) : 0
  return {
    ...Object.fromEntries(ofSeasons.map(({ name, hours }) => [`${name}_all`, roundText(hours, 2)])),
    total: figure('total', hours),
    volume: basis ? figure('volume', hours * litresPerSecond * toNumber(context[basis])) : '',
    discharge: figure('discharge', hoursWithWater * litresPerSecond * toNumber(context.flow)),
  }
}

/** What can't be right about the days on which a source carries water, beside its continuity. */
export function remarksOnDays(answers: OperationAnswers, { has_flow }: OperationContext) {
  if (!answers.days) return []
  const days = toNumber(answers.days)
  return [
    ...(days < timesAtWork(answers).days ? ['تعداد روزهای بهرهبرداری از آبداری بیشتر است'] : []),
    ...(has_flow === '1' && days < 1 ? ['وقتی منبع آبدهی دارد روزهای آبداری نباید 0 باشد'] : []),
  ]
}
