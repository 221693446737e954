/*
 * Defines the three forms of a pumping test: the well and how it is built, the pump with its
 * motor, and the period of pumping. The first is made by a function, because its questions depend
 * on the chosen kind of well and on the aquifers, while the other two are fixed. Shared scales and
 * `measure` keep the limits and the unknown answer alike across the measurements.
 */
import { areaQuestions, positionQuestions } from '@/ground/project/wellPlace'
import { unknown, words } from '@/ground/project/words'
import { pumpingWell } from './wellType'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, date, dateAndTime, dateWithin, formOf, never, quantity } from '@/ui/forms/questions'

/**
 * Offered as a choice and compared again in the rule for the licence date, so both must use this
 * one text.
 */
const exploration = 'چاه اکتشافی'

const upTo9999 = { min: 0, max: 9999, digits: [4, 2] } as const
/**
 * A quantity that can also be answered with `unknown`. The type of `scale` is taken from
 * `quantity`, so it follows any change there.
 */
const measure = (label: string, scale: Parameters<typeof quantity>[1] = upTo9999) =>
  quantity(label, scale, [unknown])

/** Which well is tested, and how it is built. */
export function PumpWellInfoForm(WellType: () => string, aquifers: () => readonly string[]) {
  // Asks `WellType` anew at each call, so a form that has already been built follows a later
  // change of the kind of well.
  const isPumped = () => WellType() === pumpingWell
  // Spread after `words` or the date settings, so that its `shownWhen` wins over one they may
  // bring.
  const ofPumpedWell = { shownWhen: isPumped }
  return formOf({
    ...areaQuestions(aquifers),
    well_type: choice('نوع چاه پمپاژ', [exploration, 'چاه بهرهبرداری'], isPumped),
    well_name: words('نام چاه', 2, 60),
    well_land_name: words('نام اراضی محل چاه', 2, 60),
    owner_name: { ...words('نام مالک چاه', 2, 60), ...ofPumpedWell },
    Subscription_number: {
      ...words('شماره اشتراک یا کلاسه چاه', 2, 40),
      options: [unknown],
      requiredWhen: isPumped,
    },
    operation_license: {
      ...words('شماره آخرین پروانه بهرهبرداری', 1, 40),
      ...ofPumpedWell,
      options: [unknown],
    },
    operation_license_date: {
      ...date,
      ...dateWithin('years', 100),
      ...ofPumpedWell,
      label: 'تاریخ آخرین پروانه بهرهبرداری',
      keepsValue: true,
      /** There is no licence to explore, and an unknown one has no date. */
      requiredWhen: ({ well_type, operation_license }) =>
        well_type !== exploration && operation_license !== unknown,
    },

    well_depth: measure('عمق چاه (متر)', { min: 0.1, max: 99_999, digits: [5, 2] }),
    well_diameter: { ...measure('قطر چاه (اینچ)'), requiredWhen: never },
    drilling_year: {
      ...measure('سال حفر', { min: 1000, max: 9999, digits: [4, 0] }),
      requiredWhen: never,
    },
    ground_sea_level: measure('ارتفاع سطح زمین از سطح دریا (متر)'),
    concrete_level: measure('ضخامت بتن (سانتیمتر)'),
    wall_pipe_diameter: measure('قطر لوله جدار (اینچ)'),
    concrete_wall_level: measure('ارتفاع لوله جدار از سطح بتن (سانتیمتر)'),
    lattice_pipe_length: measure('طول لوله مشبک (متر)'),
    lattice_pipe_diameter: measure('قطر لوله مشبک (اینچ)'),
    water_level: measure('ارتفاع محل اندازهگیری از سطح بتن (سانتیمتر)'),
    ...positionQuestions,
  })
}

/**
 * Starts above 0, unlike `upTo9999`: a pipe or an installation depth of 0 is out of range, and
 * there is no unknown answer here.
 */
const length = { min: 0.01, max: 99_999, digits: [5, 2] } as const

export const PumpMotorForm = formOf({
  motor_type: words('نوع موتور پمپ', 2, 60),
  pipe_diameter: quantity('قطر لوله آبده (متر)', length),
  head_type: words('نوع سر تخلیه', 2, 60),
  gear_box: words('جعبه دنده', 2, 60),
  pump_type: words('نوع پمپ', 2, 60),
  pump_depth: quantity('عمق نصب پمپ (متر)', length),
  pump_floors: quantity('تعداد طبقات پمپ', { min: 1, max: 999, digits: [3, 0] }),
  conversion_ratio: words('نسبت تبدیل جعبه دنده', 1, 60),
  description: { ...remarksWithoutMarkup, label: 'توضیحات و ملاحظات' },
})

/**
 * `until` names the other question by its key, so renaming `pumping_stop` means changing it here
 * too. The limit of two years is set on the start alone.
 */
export const PumpingPeriodForm = formOf({
  pumping_start: {
    ...dateAndTime,
    ...dateWithin('years', 2),
    init: 'now',
    label: 'زمان شروع پمپاژ',
    until: 'pumping_stop',
  },
  pumping_stop: { ...dateAndTime, label: 'زمان خاتمه پمپاژ' },
})
