/*
 * Defines what is asked for a drawdown as a whole and for each reading in it. `drawdownHead` gives
 * the questions about the test, and `drawdownReading` builds the form of one reading from its
 * `ReadingPlace`: the kind of well, the method and the readings beside it. In a stepped test the
 * neighbours decide which steps and times may be chosen, and whether the reading opens a step.
 * `answersOfStep` gives the step, its start and a first time by the same rules, so the two have to
 * change together.
 */
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { maxLength, minLength, not_html_valid } from '@/core/values/validators'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { Analysis, analysesOfClearWater, heavyMetals } from '@/reports/samples/analyses'
import { conductivityUnits, noReading } from '@/reports/samples/sampleQuestions'
import { choice, formOf, never, quantity } from '@/ui/forms/questions'
import { PumpingSteps } from './pumpingTables'
import { firstOf, level, lockedWhile, pressure, testTime, timesBetween } from './readings'
import { pumpingWell } from './wellType'

/**
 * This text is the option that the user picks and also the value that `isStepped` compares, so
 * both uses must share it.
 */
export const steppedDischarge = 'پمپاژ با دبی متغیر(پله ای)'

/** What holds for the whole drawdown. Its levels are depths of the water below ground. */
export function drawdownHead(WellType: () => string, hasReadings: () => boolean) {
  // Once there are readings, a field is locked as long as its answer is present and valid. The
  // name passed has to be the key of the field, since the answer is looked up by it.
  const locked = lockedWhile(hasReadings)
  return formOf({
    measurement_method: locked(
      'measurement_method',
      choice('نوع آزمایش پمپاژ', ['پمپاژ با دبی ثابت', steppedDischarge]),
    ),
    water_before_level: {
      ...locked('water_before_level', quantity('عمق سطح آب قبل از نصب منصوبات (متر)', level)),
      // The kind of well comes from a function, so the question can appear or vanish in a form
      // that already exists.
      shownWhen: () => WellType() === pumpingWell,
    },
    before_pumping_level: locked(
      'before_pumping_level',
      quantity('عمق سطح آب قبل از شروع پمپاژ (متر)', level),
    ),
    start_time: locked('start_time', { ...testTime, label: 'زمان شروع آزمایش رفت' }),
    stop_time: { ...testTime, label: 'زمان خاتمه آزمایش رفت', requiredWhen: never },
  })
}

/** Where a reading stands. */
export interface ReadingPlace {
  WellType: string
  /** One of those of the drawdown's head. */
  Method: string
  /** The readings beside it. */
  previous?: StepTime
  /**
   * Missing for a reading at the end of the list, which then has no upper limit from a neighbour.
   */
  next?: StepTime
  isEdited: boolean
}
type StepTime = Record<'step' | 'step_start_time' | 'time', string>
type Step = Pick<StepTime, 'step'>

/**
 * Steps mean nothing with a constant discharge, so the step questions, and `opensStep` too, ask
 * this first.
 */
export const isStepped = ({ Method }: Pick<ReadingPlace, 'Method'>) => Method === steppedDischarge

/** A reading stays in the step of the one before it, or opens the next. */
function stepsAfter(previous?: Step): CodeTable {
  // Without a reading before it, or with an empty step there, this is 0 and step 1 can be chosen.
  // After a reading in step 1, the choices are 1 and 2.
  const last = Number(previous?.step ?? 0)
  return Object.fromEntries(
    Object.entries(PumpingSteps).filter(([step]) => [last, last + 1].includes(Number(step))),
  )
}

/**
 * The first reading opens its step too, since there is no previous step to equal. An empty step
 * opens nothing.
 */
export const opensStep = (step: string, place: ReadingPlace) =>
  isStepped(place) && step !== '' && step !== place.previous?.step

/** Only readings of the same step bound each other. */
const timesOf = (step: string, { previous, next }: ReadingPlace) =>
  timesBetween(
    previous?.step === step ? previous.time : undefined,
    next?.step === step ? next.time : undefined,
  )

/** What follows for a new reading from the choice of its step. */
export const answersOfStep = (step: string, place: ReadingPlace) => ({
  step,
  step_start_time: (!opensStep(step, place) && place.previous?.step_start_time) || '',
  time: firstOf(timesOf(step, place)),
})

/**
 * The same limits as in the rules of `barcode` below, both ends included. If they drift apart, a
 * valid barcode could leave the questions of its sample hidden.
 */
const isSampled = ({ barcode }: { barcode: string }) => barcode.length >= 6 && barcode.length <= 15

/**
 * The text of the analysis and not its key, because `analysis_required` offers texts and is
 * compared with this.
 */
const metals = Analysis[heavyMetals]

/** What is read at one time of the drawdown. */
export function drawdownReading(place: ReadingPlace) {
  // This condition and the next rest on the place of the reading alone; those for the sample and
  // for opening a step look at the current answers.
  const ofSteps = { shownWhen: () => isStepped(place) }
  const ofPumpedWell = { shownWhen: () => place.WellType === pumpingWell }
  const ofSample = { shownWhen: isSampled }
  const opens = ({ step }: Step) => opensStep(step, place)
  // Puts the name of the chosen step into the label, or the word for the test where the table has
  // no such step.
  const named = (before: string, after = '') => ({
    label: ({ step }: Step) => `${before} ${lookUp(PumpingSteps, step) ?? 'آزمایش'}${after}`,
  })
  // `ofSample` comes last so that each of these measurements appears only with a complete barcode.
  const inSample = (label: string, scale: Parameters<typeof quantity>[1]) => ({
    ...quantity(label, scale, [noReading]),
    ...ofSample,
  })

  return formOf({
    step: {
      ...choice('شماره پله', {}),
      ...ofSteps,
      options: () => stepsAfter(place.previous),
      // Later readings build on this step. Moving a reading from step 1 to 2 while the next one is
      // still in 1 would put the steps out of order.
      disabled: () => place.isEdited,
    },
    step_start_time: {
      ...testTime,
      ...ofSteps,
      ...named('زمان شروع'),
      // Only the reading that opens a step sets its start. The others show the one carried over by
      // `answersOfStep`, and `shownReadings` goes by the first reading of the step anyway.
      disabled: (answers: Step) => !opens(answers),
    },
    step_water_depth: {
      ...quantity('', level),
      ...named('عمق سطح آب در شروع', ' (متر)'),
      shownWhen: opens,
    },
    time: {
      ...named('زمان سپری شده از شروع'),
      type: 'select',
      // Computed from the chosen step: with a previous reading at 60 in step 1, the list starts at
      // 90 for step 1 but at 30 for step 2.
      options: ({ step }: Step) => timesOf(step, place),
    },
    pressure,
    water_depth: { ...quantity('عمق سطح آب (متر)', level), requiredWhen: never },
    rpm: { ...quantity('دور موتور (RPM)', { min: 0, max: 99_999, digits: [5, 2] }), ...ofPumpedWell },
    water_flow: {
      ...quantity('آبدهی (لیتر بر ثانیه)', { min: 0, max: 99_999, digits: [5, 3] }),
      ...ofPumpedWell,
      requiredWhen: never,
    },
    barcode: {
      ...ofPumpedWell,
      label: 'بارکد نمونه کیفی آب',
      place: 'بارکد نمونه کیفی',
      maxlength: 15,
      requiredWhen: never,
      rules: { not_html_valid, minLength: minLength(6), maxLength: maxLength(15) },
    },
    analysis_required: {
      ...ofSample,
      label: 'آنالیز درخواستی',
      type: 'select',
      options: Object.values(analysesOfClearWater),
    },
    fixed: {
      ...choice('تثبیت نمونه در محل', ['بلی', 'خیر']),
      // Both parts are needed, since the analysis may still hold its old answer after the barcode
      // was shortened.
      shownWhen: (answers: { barcode: string; analysis_required: string }) =>
        isSampled(answers) && answers.analysis_required === metals,
    },
    water_ec: {
      ...inSample('هدایت الکتریکی', { min: 0, max: 9_999_999, digits: [7, 4] }),
      units: conductivityUnits,
    },
    water_ph: inSample('آب pH', { min: 0, max: 14, digits: [2, 2] }),
    water_temp: inSample('دمای آب (درجه سانتیگراد)', { min: -50, max: 99.99, digits: [2, 2] }),
    water_do: inSample('اکسیژن محلول آب DO (میلی گرم بر لیتر)', {
      min: 0,
      max: 9_999_999,
      digits: [7, 3],
    }),
    description: remarksWithoutMarkup,
  })
}
