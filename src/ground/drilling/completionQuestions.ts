/*
 * Builds the forms that ask about gravel, washing, cementing and the wellhead, and works out from
 * two volumes how much gravel is needed. Each form stands alone and is put together once, when the
 * module loads. Where a question spreads a shared helper, its own settings come after the spread,
 * because the later key wins.
 */
import { roundText, toNumber } from '@/core/values/numbers'
import { maxLength, minLength } from '@/core/values/validators'
import { unknown, words } from '@/ground/project/words'
import { remarks, remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, formOf, never, quantity } from '@/ui/forms/questions'

// How a drilled well is made ready for use.

const amount = { min: 0, max: 99_999, digits: [5, 2] } as const

/** The filter of gravel between the casing and the wall of the borehole. */
export const GravelPackForm = formOf({
  material_type: {
    ...words('نوع مواد صافی شنی', 2, 100),
    options: ['نخودی', 'گراویه', 'بادامی', 'نخودی - بادامی', 'شنی - فندقی'],
  },
  sandy_type: {
    ...words('جنس مواد غالب', 2, 100),
    options: [
      'کواتز',
      'فلدسپات',
      'رسی',
      'میکا',
      'پیروکسن',
      'آمفیبول',
      'اولیوین',
      'آهکی - کلسیت',
      'آهکی - دولومیت',
    ],
    requiredWhen: never,
  },
  sandy_weight: quantity('وزن گراول مصرفی (تن)', amount),
  sandy_volume: quantity('حجم گراول مصرفی (متر مکعب)', amount),
  sandy_choice: { ...words('نحوه انتخاب گراول', 1, 100), requiredWhen: never },
  sandy_pour: choice('نحوه ریختن گراول', ['لوله ترمی', 'توسط بیل', 'توسط کامیون', 'توسط فرقون', 'سایر']),
  description: remarksWithoutMarkup,
})

/** The gravel that fits between the borehole and its casing, in cubic metres; no text where that can't be told. */
export function neededGravel(WellVolume: string, PipeVolume: string) {
  // Both volumes are texts, so they become numbers before they are compared; as texts, "10" would
  // sort below "9".
  const [well, pipe] = [toNumber(WellVolume), toNumber(PipeVolume)]
  // A casing volume of zero counts as not told, so the whole borehole is not given out as gravel.
  // The comparison is strict: 5.959 and 3.243 give 2.716, but 3 and 3 give no text.
  return pipe && pipe < well ? roundText(well - pipe) : ''
}

/**
 * The way of washing spells out its own length limits, 2 and 100, so a change to `words` does not
 * reach it.
 */
export const WellWashForm = formOf({
  wash_way: {
    label: 'روش مورد استفاده',
    options: ['پمپاژ متناوب با پمپ دستگاه', 'سنبه زنی (پیستون زنی)', 'گل کش', 'کمپرسور', 'هوای فشرده'],
    rules: { minLength: minLength(2), maxLength: maxLength(100) },
  },
  wash_time: quantity('مدت زمان عملیات (دقیقه)', { min: 0, max: 999_999, digits: [6, 2] }),
  description: remarks,
})

/**
 * `requiredWhen` has to follow the spread, or a value set by `words` would win over it.
 */
const cementing = (label: string) => ({ ...words(label, 1, 50), requiredWhen: never })
export const CementingForm = formOf({
  cement_type: cementing('نوع سیمان'),
  cement_style: cementing('تیپ سیمان'),
  cement_grade: cementing('عیار سیمان'),
  description: remarksWithoutMarkup,
})

/**
 * Shared by the three measures of the foundation. The largest value, 999, has as many digits as
 * the first entry of `digits`, so the two change together.
 */
const size = { min: 0, max: 999, digits: [3, 2] } as const

/** What holds the casing at the surface, and what covers it. */
export const WellheadForm = formOf({
  inhibition_way: {
    ...words('نحوه مهار لوله جدار در سطح زمین', 2, 100),
    options: ['تیرآهن', 'الواتور', 'نبشی', unknown],
    requiredWhen: never,
  },
  inhibition_length: quantity('طول فونداسیون (متر)', size),
  inhibition_width: quantity('عرض فونداسیون (متر)', size),
  inhibition_depth: quantity('ارتفاع فونداسیون (متر)', size),
  inhibition_control: {
    ...words('کنترل شاقول بودن چاه (شرح روشهای کنترل)', 1, 255),
    type: 'textarea',
    requiredWhen: never,
  },
  Install_cover: {
    label: 'نصب درپوش چاه',
    type: 'select',
    options: ['انجام شده', 'انجام نشده', unknown],
  },
  description: remarksWithoutMarkup,
})
