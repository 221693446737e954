/*
 * Builds the form for what is measured at the outlet of a source, fitted to its type by the tables
 * at the top. `has_flow` opens the questions about water, and `measurable` then decides between a
 * device and a reason, while the flow is asked either way. Later questions depend on these answers
 * and on the flow: their labels, choices and limits are worked out anew from the answers.
 * `meanFlow` supplies the mean flow for natural sources, where the form treats it as a calculated
 * field.
 */
import {
  FlowDeviceKinds,
  FlowTypeOptions,
  HasOptions,
  InactivityReasons,
  MeasurementSeasonOptions,
  SpecialValues,
  YesNoOptions,
} from '@/census/fields/censusTables'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { toNumber } from '@/core/values/numbers'
import { pickKeys } from '@/core/values/records'
import { maxLength, NumberValid, persian_type_valid } from '@/core/values/validators'
import { calculated, carried, choice, formOf, never, when } from '@/ui/forms/questions'
import { amount } from './kinds'

type ByType<Value> = Partial<Record<CensusSourceType, Value>>

/** What comes out of a source is called otherwise at a river. */
export const flowWord = (type: CensusSourceType) => (type === 'Creek' ? 'دبی' : 'آبدهی')

/** What a surveyor is asked first. The other types are only surveyed while they give water. */
const flowQuestions: ByType<string> = {
  Well: 'چاه آبدهی دارد؟',
  Aqueduct: 'قنات آبدهی دارد؟',
  Fount: 'چشمه آبدهی دارد؟',
  Creek: 'سردهنه یا نهر دبی دارد؟',
  Motor: 'موتور پمپ روشن است؟',
  Pump: 'ایستگاه در حال کار است؟',
}

/**
 * A type without an entry isn't asked for the season at all, as `shownWhen` tests for the key.
 */
const seasons: ByType<string[]> = { Creek: ['1', '2', '3', '4'], Fount: ['5', '6'], Aqueduct: ['5', '6'] }

/**
 * A well has two lists: this one while it gives no water, and its entry in `reasons` when the flow
 * can't be measured.
 */
const reasonsOfDryWell = ['1', '2', '3', '6', '7']
const reasons: ByType<string[]> = {
  Well: ['4', '5', '8', '9', '11'],
  Pump: ['8', '9', '14'],
  Motor: ['8', '9', '14'],
  Fount: ['9', '10', '12'],
  Aqueduct: ['9', '10'],
  Creek: ['13', '15'],
}

/**
 * Three types share this one array, so a change here reaches all of them.
 */
const atOutlet = ['1', '2', '3', '4', '5', '8']
export const FlowDevicesByType: ByType<string[]> = {
  Well: ['1', '4', '6', '7', '8'],
  Fount: atOutlet,
  Aqueduct: atOutlet,
  Creek: atOutlet,
  Motor: ['2', '3', '6', '7'],
  Pump: ['1', '2', '3', '6', '7', '8'],
}

/**
 * A pump has no entry, because its volume is counted from `flow_mean`, and that question carries
 * the note instead.
 */
export const FlowBasisNotes: ByType<string> = {
  Well: 'آبدهی مبنای محاسبه کارکرد و حجم تخلیه',
  Fount: 'آبدهی مبنای محاسبه تخلیه سالانه',
  Aqueduct: 'آبدهی مبنای محاسبه تخلیه سالانه',
  Creek: 'آبدهی مبنای محاسبه حجم بهرهبرداری',
  Motor: 'آبدهی مبنای محاسبه حجم بهرهبرداری',
}
const volumeBasis = { text: 'آبدهی مبنای محاسبه حجم بهرهبرداری', class: 'tone-blue' }

const notMeasurable = pickKeys(SpecialValues, ['-1003'])
const noFigure = pickKeys(SpecialValues, ['-1003', '-1010'])
const noEquipment = pickKeys(SpecialValues, ['-1000'])

/** The flows that stand in the form already, to take over with a tap. */
function flowChoices(flows: readonly string[]): CodeTable {
  // Drops blanks, zeros and the negative codes. Equal flows fall together as keys of one object,
  // and whole numbers come first: "2.5" and "10" are listed as 10, 2.5.
  const known = flows.filter(flow => toNumber(flow) > 0)
  return { ...Object.fromEntries(known.map(flow => [flow, flow])), ...noFigure }
}

const isFlow = NumberValid(false, 0, 32_000, 5, 2)
/**
 * `flow` itself overrides `min` with 0, so only the other flows start at 0.01. The rules of
 * `flow_mean` and `flow_use` repeat these limits as literals and have to change along with them.
 */
const flowRange = { min: 0.01, max: 32_000, digits: [5, 2] } as const
const yes = '1'
const no = '0'

/** What a surveyor finds at the outlet of a source. */
export function MeasurementFields(type: CensusSourceType) {
  const word = flowWord(type)
  const isWell = type === 'Well'
  const isSpring = type === 'Fount' || type === 'Aqueduct'
  const isRunning = type === 'Motor' || type === 'Pump'
  // Motors and pumps have wording in `flowQuestions` but aren't asked: their `has_flow` is carried
  // along as yes. For a type without wording, such as a barrage, it is carried as blank, which
  // keeps the questions that need a flow hidden.
  const isAsked = Boolean(flowQuestions[type]) && !isRunning

  const season = (answers: { season: string }) => lookUp(MeasurementSeasonOptions, answers.season) ?? ''
  const flows = when('has_flow', yes)
  // Only a well has to give a reason for having no water. A creek without flow goes straight on to
  // pollution.
  const isDryWell = (answers: { has_flow: string }) => isWell && answers.has_flow === no
  const isEstimated = when('measurable', no)

  /** Of water that can't be measured nobody knows these either. */
  const quality = (question: ReturnType<typeof amount<'has_flow'>>) => ({
    ...question,
    options: notMeasurable,
    // Once the flow is only estimated, "not measurable" is the single choice. Otherwise no choice
    // is offered, though the rule still accepts that code.
    orders: (answers: { measurable: string }) => (isEstimated(answers) ? Object.keys(notMeasurable) : []),
  })

  return formOf({
    season: {
      ...choice(type === 'Creek' ? 'شماره اندازهگیری' : 'زمان اندازهگیری', MeasurementSeasonOptions),
      orders: seasons[type] ?? [],
      shownWhen: () => type in seasons,
    },
    has_flow: {
      ...choice(flowQuestions[type] ?? '', YesNoOptions),
      ...(isAsked ? {} : { ...carried, initially: isRunning ? yes : '', print: '' }),
    },
    flow_type: {
      ...choice('نوع آبدهی', FlowTypeOptions),
      shownWhen: answers => isWell && flows(answers),
    },
    measurable: choice(`${word} قابل اندازهگیری است؟`, YesNoOptions, flows),
    reason: {
      ...choice('', InactivityReasons),
      label: answers => (isDryWell(answers) ? 'علت عدم آبدهی چاه' : `علت عدم اندازهگیری ${word}`),
      orders: answers => (isDryWell(answers) ? reasonsOfDryWell : (reasons[type] ?? [])),
      shownWhen: answers => isDryWell(answers) || isEstimated(answers),
    },
    flow_device: {
      ...choice(`وسیله اندازهگیری ${word}`, FlowDeviceKinds, when('measurable', yes)),
      orders: FlowDevicesByType[type] ?? [],
    },
    flow: {
      ...amount('', { ...flowRange, min: 0 }, [], when('measurable', yes, no)),
      label(answers) {
        // The estimate comes first, so a motor whose flow can't be measured is called estimated
        // and not momentary.
        const kind = isEstimated(answers) ? ' برآوردی' : type === 'Motor' ? ' لحظهای' : ''
        return `میزان ${word}${kind} (L/s)`
      },
      info: type === 'Creek' ? ['در محل انشعاب از رودخانه'] : null,
      warning: FlowBasisNotes[type] ? { text: FlowBasisNotes[type], class: 'tone-blue' } : null,
    },
    flow_mean: {
      ...amount(
        type === 'Creek' ? 'متوسط دبی نهر در محل انشعاب از رودخانه(L/s)' : 'آبدهی متوسط (L/s)',
        flowRange,
      ),
      // A pump's mean is typed by the surveyor, who can take over the flow just entered. For the
      // other types it is calculated.
      options: ({ flow }) => (type === 'Pump' ? flowChoices([flow]) : noFigure),
      ...(type === 'Pump' ? { warning: volumeBasis } : calculated),
      shownWhen: answers => (isSpring || type === 'Pump' || type === 'Creek') && flows(answers),
      rules: { NumberValid: NumberValid(false, 0.01, 32_000, 5, 2, Object.keys(noFigure)) },
    },
    flow_tool: {
      ...amount('', flowRange, noEquipment),
      shownWhen: answers => isSpring && flows(answers),
      label: answers => `آبدهی لحظهای با تجهیزات ${season(answers)} (L/s)`,
    },
    flow_use: {
      ...amount('', flowRange),
      label: answers => `آبدهی مورد استفاده ${season(answers)} (L/s)`,
      options: ({ flow, flow_mean, flow_tool }) => flowChoices([flow, flow_mean, flow_tool]),
      warning: volumeBasis,
      // Compares with the empty string, so a flow of "0" shows this question too.
      shownWhen: ({ flow }) => isSpring && flow !== '',
      rules: {
        // The limit moves with the flow: at 10, a use of 10 passes and 10.01 fails. When the flow
        // comes to 0, the general maximum of 32,000 holds.
        NumberValid: (value, { flow }) =>
          NumberValid(false, 0.01, toNumber(flow) || 32_000, 5, 2, Object.keys(noFigure))(value),
      },
    },
    temp: {
      ...quality(amount('', { min: -10, max: 60, digits: [3, 1] }, notMeasurable, flows)),
      label: answers => `دمای آب ${season(answers)}(درجه سانتیگراد)`,
    },
    ec: {
      ...quality(amount('', { min: 1, max: 99_999, digits: [5, 0] }, notMeasurable, flows)),
      label: answers => `هدایت الکتریکی ${season(answers)} (µS/cm)`,
    },
    ph: {
      ...quality(amount('', { min: 4, max: 10, digits: [2, 1] }, notMeasurable, flows)),
      label: answers => `pH ${season(answers)}`,
    },
    pollution: choice('آلودگی قابل مشاهده', HasOptions),
    p_reason: {
      label: 'علت آلودگی',
      shownWhen: when('pollution', yes),
      rules: { maxLength: maxLength(150), persian_type_valid },
    },
    flow_photo: {
      label: `عکس ${word}`,
      print: '',
      keepsValue: true,
      // A flow of "0" is a non-empty string and counts as filled in.
      shownWhen: ({ flow, reason }) => Boolean(flow || reason),
      requiredWhen: never,
    },
  })
}

/** Of a natural source the mean flow is the one that was measured. */
export function meanFlow(type: CensusSourceType, { flow }: { flow: string }) {
  // These are the types whose `flow_mean` is calculated. For the rest `null` leaves the field
  // alone, so a mean typed for a pump isn't overwritten.
  const isNatural = type === 'Fount' || type === 'Aqueduct' || type === 'Creek'
  return isNatural && isFlow(flow) ? { flow_mean: flow } : null
}
