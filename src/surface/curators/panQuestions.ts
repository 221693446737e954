/*
 * Builds the morning, noon and evening forms of an evaporation station from small groups of
 * questions. Each group takes the word for the time of day and puts it into its labels. Conditions
 * and changing labels read other answers by their short names, so a group works only in a form
 * that also holds the questions it reads.
 */
import { CuratorSpecialCodes, EvaporationStates, SoilThermometerOptions } from '@/core/tables/curators'
import { pickKeys } from '@/core/values/records'
import { formOf, never, quantity, when } from '@/ui/forms/questions'
import {
  codeChoice,
  isSnowUnmeasured,
  rainfall,
  rainStates,
  rainStatesOfFullPan,
  remarksOn,
} from './rainQuestions'

const [filled, emptied] = ['1', '2'] as const

/**
 * The two codes are accepted although they lie far below the minimum of -45. `Name` stands for the
 * answers that the condition reads.
 */
const temperature = <Name extends string = never>(
  label: string,
  shownWhen?: (answers: Record<Name, string>) => boolean,
) =>
  quantity(
    label,
    { min: -45, max: 100, digits: [3, 2] },
    pickKeys(CuratorSpecialCodes, ['-1000', '-1002']),
    shownWhen,
  )

const air = (word: string) => ({
  td: temperature(`دمای خشک ${word} (c°)`),
  tw: temperature(`دمای تر ${word} (c°)`),
})

const inSoil = (depth: number, word: string) =>
  temperature(`دمای ${depth} سانتیمتری خاک (c°) ${word}`, when('stm', '1'))
/**
 * The thermometer question may stay blank, and then no depth is asked for. Only the answer 1
 * brings up the five depths.
 */
const soil = (word: string) => ({
  stm: { ...codeChoice('دماسنج خاک', SoilThermometerOptions), requiredWhen: never },
  t5: inSoil(5, word),
  t10: inSoil(10, word),
  t20: inSoil(20, word),
  t50: inSoil(50, word),
  t100: inSoil(100, word),
})

const pan = (word: string) => ({
  es: codeChoice(`وضعیت تبخیر ${word}`, EvaporationStates),
  wa: {
    ...quantity('', { min: 0, max: 999_999, digits: [6, 0] }, [], when('es', filled, emptied)),
    // The question is shown for two states only, so whatever is not `filled` here is `emptied`.
    label: ({ es }: { es: string }) => `میزان آب ${es === filled ? 'اضافه' : 'برداشته'} شده ${word} (cc)`,
  },
})

const rainAtPan = (word: string) => {
  const questions = rainfall(word)
  // The choices are worked out from the current answers, since the state of the pan can change
  // after the rain was answered.
  const options = ({ es }: { es: string }) => (es === emptied ? rainStatesOfFullPan : rainStates)
  return { ...questions, rs: { ...questions.rs, options } }
}

const remarksAtPan = (word: string) => ({
  ...remarksOn(word),
  // Stands after the spread so that it replaces the condition of the plain remarks. Either reason
  // is enough to require one.
  requiredWhen: (answers: Record<'es' | 'sl' | 'se' | 'sn', string>) =>
    answers.es === '9' || isSnowUnmeasured(answers),
})

/**
 * These codes differ from those of the temperatures: -1001 is accepted for wind but not for a
 * temperature.
 */
const windCodes = pickKeys(CuratorSpecialCodes, ['-1000', '-1001'])
const wind = (word: string) => ({
  wc: quantity(`کنتور باد ${word} (کیلومتر)`, { min: 0, max: 9_999_999, digits: [7, 2] }, windCodes),
  wd: {
    ...quantity(`جهت باد ${word} (درجه)`, { min: 0, max: 999, digits: [3, 2] }, windCodes),
    requiredWhen: never,
  },
})

// An evaporation station at each of its three times.

export const panMorning = (word: string) =>
  formOf({
    ...pan(word),
    ...wind(word),
    ...rainAtPan(word),
    ti: temperature(`دمای کمینه ${word} (c°)`),
    ...air(word),
    ...soil(word),
    des: remarksAtPan(word),
  })

/**
 * Noon asks neither about the pan nor about snow, so the condition of the other two forms would
 * have no answers to read.
 */
export const panNoon = (word: string) =>
  formOf({ ...air(word), ...soil(word), des: { ...remarksOn(word), requiredWhen: never } })

export const panEvening = (word: string) =>
  formOf({
    ...pan(word),
    ...rainAtPan(word),
    tx: temperature('دمای بیشینه (c°)'),
    ...air(word),
    ...soil(word),
    des: remarksAtPan(word),
  })
