/*
 * Defines the questions for measuring observation wells and for the quality and quantity of
 * sources. Each form hangs on its readings: a number leads on to the method used, while the code
 * for "not measured" leads to a reason and makes the remarks required. The two forms that may need
 * a depth sounder are functions, as they take the list of meters from their caller.
 */
import {
  FlowMeasuringMethods,
  LevelMeasuringMethods,
  notMeasured,
  NotMeasuredCode,
  NotMeasuredReasons,
} from '@/reports/questions/measuringCodes'
import { meterChoice, type Meter } from '@/reports/questions/meters'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, formOf, quantity, unless, when } from '@/ui/forms/questions'

type Meters = () => readonly Meter[]

/**
 * Compared with the answer to the method question: only this code brings up the choice of a
 * device.
 */
const depthSounder = '1'
const discharge = { min: 0, max: 9999, digits: [4, 2] } as const

/**
 * An empty reading passes too, so the method is already asked in a fresh form.
 */
const isMeasured = <Reading extends string>(reading: Reading) => unless(reading, notMeasured)
/**
 * One missing reading is enough: with the flow not measured and a level of 12, reason and remarks
 * are still required. An empty reading doesn't count as missing.
 */
const isMissing =
  <Reading extends string>(...readings: Reading[]) =>
  (answers: Record<Reading, string>) =>
    readings.some(reading => answers[reading] === notMeasured)

/** The depth of the water in an observation well. */
export const observationMeasurement = (sounders: Meters) =>
  formOf({
    depth: quantity('عمق برخورد به آب (متر)', { min: 0, max: 999, digits: [3, 2] }, NotMeasuredCode),
    reason: choice('علت عدم اندازهگیری', NotMeasuredReasons, isMissing('depth')),
    method: choice('روش اندازهگیری', LevelMeasuringMethods, isMeasured('depth')),
    tool_id: meterChoice('انتخاب عمقیاب', sounders, when('method', depthSounder)),
    desc: { ...remarksWithoutMarkup, requiredWhen: isMissing('depth') },
  })

/** What a source gives, and how deep its water stands, on the day of its samples. */
export const qualityMeasurement = (sounders: Meters) =>
  formOf({
    flow: quantity('آبدهی (لیتر در ثانیه)', discharge, NotMeasuredCode),
    f_mtd: choice('روش اندازهگیری آبدهی', FlowMeasuringMethods, isMeasured('flow')),
    level: quantity('عمق برخورد به آب (متر)', { min: 0, max: 9999, digits: [4, 2] }, NotMeasuredCode),
    l_mtd: choice('روش اندازهگیری عمق آب', LevelMeasuringMethods, isMeasured('level')),
    tool_id: meterChoice('انتخاب عمقیاب', sounders, when('l_mtd', depthSounder)),
    reason: {
      ...choice('علت عدم اندازهگیری', NotMeasuredReasons, isMissing('flow', 'level')),
      type: 'select',
    },
    desc: { ...remarksWithoutMarkup, requiredWhen: isMissing('flow', 'level') },
  })

/** What a source gives, and how long it was at work. */
export const quantityMeasurement = formOf({
  flow: quantity('میزان آبدهی (لیتر در ثانیه)', discharge, NotMeasuredCode),
  day: {
    ...quantity('تعداد روزهای کارکرد', { min: 0, max: 366, digits: [3, 2] }),
    requiredWhen: isMeasured('flow'),
  },
  hour: {
    ...quantity('متوسط ساعت کارکرد روزانه', { min: 0, max: 24, digits: [2, 2] }),
    requiredWhen: isMeasured('flow'),
  },
  method: { ...choice('روش اندازهگیری آبدهی', FlowMeasuringMethods, isMeasured('flow')), type: 'select' },
  reason: { ...choice('علت عدم اندازهگیری', NotMeasuredReasons, isMissing('flow')), type: 'select' },
  desc: { ...remarksWithoutMarkup, requiredWhen: isMissing('flow') },
})
