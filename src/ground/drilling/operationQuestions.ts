/*
 * Defines two forms, one for the drilling machine and one for the course of the drilling, and
 * works out the figures that follow from the second. The operation form takes dates, days of
 * standstill and water levels as text. `progressOf` reads three of those answers together with the
 * drilled depth and returns text for the two fields marked `calculated`. It changes nothing
 * itself, so its caller has to write the result back into the answers.
 */
import { GregorianDate } from '@/core/values/dates'
import { toNumber } from '@/core/values/numbers'
import { unknown, words } from '@/ground/project/words'
import { calculated, date, dateWithin, formOf, never, quantity, unless } from '@/ui/forms/questions'

/** With which machine the well is drilled. */
export const DrillingRigForm = formOf({
  drilling_method: {
    label: 'روش حفاری',
    type: 'select',
    options: [
      'دستی - Dug Hand',
      'ضربهای - Percussion',
      'دورانی مستقیم - Rotary Direct',
      'دورانی معکوس - Rotary Inv',
      'D.T.H چکشی یا دورانی – ضربهای',
      'مغزه گیر معمولی - Conventional Core Drilling',
      'مغزه گیر وایرلاین - Wireline Core Drilling',
    ],
  },
  drilling_device: {
    ...words('نوع دستگاه حفاری', 2, 40),
    options: ['رستون 60', 'رستون 22', 'داندو 800', 'سانکیو', 'ویرث'],
  },
  device_code: words('کد دستگاه حفاری', 2, 40),
  device_ang: words('انگ دستگاه حفاری', 2, 40),
  device_tag: { ...words('شماره شاسی (پلاک) دستگاه', 2, 40), options: [unknown], requiredWhen: never },
  tower_serial: words('شماره سریال پلمپ دکل', 2, 40),
  tower_chassis_serial: words('شماره سریال پلمپ شاسی یا چرخها', 2, 40),
})

const dry = 'خشک'
/**
 * Holds once a real water depth is entered, neither empty nor `dry`. `water_level_depth` offers
 * the same `dry` constant as an answer, so the two must stay one string.
 */
const hasWater = unless('water_level_depth', '', dry)
/**
 * The spreads come first, so `requiredWhen: never` has the last word and a date may stay empty.
 */
const day = { ...date, ...dateWithin('years', 10), init: 'now', requiredWhen: never }
/**
 * `average_drilling` takes over this range but replaces `digits`, as an average needs decimals.
 */
const days = { min: 0, max: 9999, digits: [4, 0] } as const
/**
 * The minimum is below zero, so negative levels are accepted too.
 */
const waterLevel = { min: -999, max: 99_999, digits: [5, 2] } as const

/** When the machine was there and drilled, and at which depth it met water. */
export const DrillingOperationForm = formOf({
  presence_start: { ...day, label: 'تاریخ استقرار دستگاه حفاری', until: 'presence_stop' },
  presence_stop: { ...day, label: 'تاریخ ترخیص دستگاه حفاری' },
  drilling_start: { ...day, label: 'تاریخ شروع حفاری', until: 'drilling_stop' },
  drilling_stop: { ...day, label: 'تاریخ خاتمه حفاری' },
  drilling_active_day: {
    ...quantity('روزهای کاری دستگاه حفاری', days),
    ...calculated,
    requiredWhen: never,
  },
  drilling_inactive_day: { ...quantity('روزهای توقف دستگاه حفاری', days), requiredWhen: never },
  average_drilling: {
    ...quantity('میانگین متراژ حفاری(متر بر روز)', { ...days, digits: [4, 4] }),
    ...calculated,
    requiredWhen: never,
  },
  reason_stop_drilling: {
    ...words('علت توقف عملیات حفاری', 2, 60),
    // An entry of 0 keeps the reason hidden; 1 or more brings it up.
    shownWhen: ({ drilling_inactive_day }) => toNumber(drilling_inactive_day) > 0,
  },
  water_level_depth: {
    ...quantity('عمق برخورد به سطح آب(متر)', waterLevel, [dry]),
    requiredWhen: never,
  },
  end_water_level_depth: quantity('عمق سطح آب در پایان حفاری(متر)', waterLevel, [], hasWater),
  cause_fluctuation: {
    ...words('علت نوسانات سطح آب', 2, 60),
    options: ['نوسان ندارد'],
    shownWhen: hasWater,
  },
})

/** How many days the drilling took, and how many metres it made on each on which the machine worked. */
export function progressOf(
  answers: Pick<
    typeof DrillingOperationForm.empty,
    'drilling_start' | 'drilling_stop' | 'drilling_inactive_day'
  >,
  ActionDepth: number,
) {
  const { drilling_start, drilling_stop, drilling_inactive_day } = answers
  const total = GregorianDate.difference(drilling_start, drilling_stop, 'days')
  // For 10 days in total, 2 of them idle, and a depth of 120, `worked` is 8 and the average
  // "15.000". If `total` is NaN, `worked` is NaN as well and fails the `> 0` test, so both results
  // are empty text. The same test prevents a division by zero when every day was idle.
  const worked = total - toNumber(drilling_inactive_day)
  return {
    drilling_active_day: Number.isNaN(total) ? '' : String(total),
    average_drilling: worked > 0 && ActionDepth ? (ActionDepth / worked).toFixed(3) : '',
  }
}
