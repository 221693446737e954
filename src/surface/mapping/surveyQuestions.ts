/*
 * Defines the forms of a river survey: the general data, the long section and one point of a
 * cross-section. The stadia factor is asked in the general data and only carried in the long
 * section, where riverSlope takes it along with the hair readings. Numbers read from the staff
 * share one helper, so their range and length are set in one place.
 */
import { maxLength, not_html_valid } from '@/core/values/validators'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { carried, choice, date, dateWithin, formOf, never, quantity } from '@/ui/forms/questions'

/**
 * The limit of 50 stands twice, for the field and for its rule, and both have to change together.
 */
const name = { maxlength: 50, rules: { not_html_valid, maxLength: maxLength(50) } }
/**
 * Five characters include sign and point, so '-9999' and '12.25' just fit. As negative numbers are
 * in range, study_factor may be one too, and riverSlope then returns no text.
 */
const reading = (label: string, suggested: readonly string[] = []) => ({
  ...quantity(label, { min: -9999, max: 9999, digits: [5, 2] }, suggested),
  maxlength: 5,
})

/** The staff gauge of a river, the flood whose mark is surveyed, and the survey itself. */
export const generalData = formOf({
  level_type: {
    ...name,
    label: 'نوع اشل ایستگاه',
    options: [...[1, 2, 3, 4, 5, 6].map(metres => `اشل ${metres} متری`), 'فاقد اشل'],
    initially: 'اشل 4 متری',
  },
  level_base: { ...reading('اشل مبنا (سانتیمتر)', ['100', '200']), initially: '100' },
  flow_time: {
    ...date,
    ...dateWithin('years', 5),
    label: 'تاریخ وقوع سیلاب',
    init: 'now',
    until: 'mapping_time',
    requiredWhen: never,
  },
  mapping_time: { label: 'تاریخ مقطع برداری' },
  mapping_direction: choice('جهت برداشت مقطع', ['راست به چپ', 'چپ به راست']),
  camera_type: {
    ...name,
    label: 'نوع یا مدل دوربین نقشه برداری',
    options: ['نیوو', 'تئودولیت', 'توتال استیشن'],
    initially: 'نیوو',
  },
  study_factor: { ...reading('ضریب ایستادیمتری دوربین'), initially: '100' },
  mapping_data: carried,
  max_middle: reading('تار وسط معادل داغ آب سیل'),
  max_level: reading('اشل معادل داغ آب'),
  description: { ...remarksWithoutMarkup, label: 'توضیحات' },
})

/** One look back and one ahead along the river, each read at the upper and the lower hair. */
export const longSection = formOf({
  /** That of the general data. */
  study_factor: { ...carried, initially: '100' },
  rotation_angle: {
    ...quantity('زاویه چرخش دوربین', { min: 0, max: 9999, digits: [5, 1] }),
    maxlength: 5,
    initially: '180',
  },
  front_top: reading('تار بالا قرائت جلو (سانتیمتر)'),
  front_down: reading('تار پایین قرائت جلو (سانتیمتر)'),
  back_top: reading('تار بالا قرائت عقب (سانتیمتر)'),
  back_down: reading('تار پایین قرائت عقب (سانتیمتر)'),
  longitudinal_slope: { label: 'شیب طولی رودخانه' },
})

/** One point of a cross-section. */
export const crossPoint = formOf({
  distance: quantity('فاصله از نقطه شروع (متر)', { min: 0, max: 9999, digits: [4, 2] }),
  middle: reading('قرائت تار وسط (سانتیمتر)'),
})

/**
 * Both answers are text, a distance of '0' for example, and need converting before any arithmetic.
 */
export type CrossPoint = typeof crossPoint.empty
