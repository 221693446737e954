/*
 * Holds the questions for the three ways to find a discharge, one form for each. The chosen code
 * decides which form applies, and the answers keep the field names from which the flow is later
 * calculated. Float and estimate share the questions about width and depth, so one calculation of
 * the section serves both.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import { toNumber } from '@/core/values/numbers'
import { unmeasurable } from '@/surface/precipitation'
import { answered, carried, choice, formOf, quantity } from '@/ui/forms/questions'
import { propellersOf, type CurrentMeterOption } from './currentMeters'

/** How the discharge of a branch is found. */
export const FlowMethod: CodeTable = { 1: 'مولینه', 2: 'جسم شناور', 3: 'تخمینی' }
/**
 * These are texts, as answers are, and must stay equal to the keys of `FlowMethod`.
 */
export const byMeter = '1'
export const byFloat = '2'
export const byEstimate = '3'

const noMeter = {
  text: 'مولینه‌ای به نام شما ثبت نشده است. پس از تحویل آن، نرم افزار را هنگام اتصال به اینترنت دوباره باز کنید',
}

/** The current meter, and which of its propellers was used from which bank. */
export const meterQuestions = (meters: () => readonly CurrentMeterOption[]) =>
  formOf({
    molina_name: carried,
    molina_id: {
      label: 'انتخاب مولینه',
      type: 'select',
      options: meters,
      // Calls `meters` anew each time, so the warning goes once a meter has been handed out.
      warning: () => (meters().length ? null : noMeter),
    },
    fan: {
      ...choice('انتخاب پروانه', [], answered('molina_id')),
      // Replaces the empty list given to `choice`: the propellers depend on the meter chosen in
      // `molina_id`.
      options: ({ molina_id }) => [...propellersOf(meters(), molina_id).keys()],
    },
    direction: choice('جهت اندازهگیری (رو به جهت جریان)', ['راست به چپ', 'چپ به راست']),
  })

const length = { min: 0.01, max: 999, digits: [3, 2] } as const
const section = {
  water_width: quantity('عرض سطح جریان آب (متر)', length, [unmeasurable]),
  water_depth: quantity('عمق متوسط جریان آب (متر)', length, [unmeasurable]),
}

const times = ['time_1', 'time_2', 'time_3'] as const
/**
 * Drops times that are zero or not a number, so a mean is taken over real readings only: '20', ''
 * and '22' count as two.
 */
export const timesOf = (answers: Record<(typeof times)[number], string>) =>
  times.map(name => toNumber(answers[name])).filter(time => time > 0)

const time = (which: string) => ({
  ...quantity(`زمان اندازهگیری ${which} (ثانیه)`, { min: 1, max: 99999, digits: [4, 2] }),
  // One positive time is enough. While there is none, all three are required; as soon as `time_2`
  // is '30', none is.
  requiredWhen: (answers: Record<(typeof times)[number], string>) => !timesOf(answers).length,
})

/** Something that floats is timed over a measured way, up to three times. */
export const floatQuestions = formOf({
  ...section,
  flow_length: quantity('طول مسیر اندازهگیری (متر)', { min: 0.01, max: 9999, digits: [4, 2] }, [
    unmeasurable,
  ]),
  time_1: time('اول'),
  time_2: time('دوم'),
  time_3: time('سوم'),
  speed_factor: {
    ...quantity('ضریب تصحیح سطحی سرعت', { min: 0.001, max: 1, digits: [1, 3] }),
    initially: '0.85',
  },
})

export const estimateQuestions = formOf({
  water_width: section.water_width,
  water_flow: quantity('دبی (متر مکعب بر ثانیه)', { min: 0.001, max: 9999, digits: [4, 3] }, [unmeasurable]),
  water_depth: section.water_depth,
})
