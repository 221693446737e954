/*
 * Builds the form for measured rain and the check list for a visit to the gauges. The measurement
 * extends the shared precipitation questions with a caption and a rule for the description, while
 * the visit opens its follow-up questions by the state of the power branch, the gauge and the
 * recorder.
 */
import { coverage, presence, remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { explanation, precipitation } from '@/surface/precipitation'
import { choice, formOf, unless, when } from '@/ui/forms/questions'

/** What fell into an ordinary rain gauge. */
export const rainMeasurement = formOf({
  ...precipitation,
  rain_level: {
    ...precipitation.rain_level,
    // Worked out from the answers, so the caption follows the snow water: '0' there gives 'ارتفاع
    // باران - 0'.
    label: ({ snow_water_level }) => `ارتفاع باران - ${snow_water_level}`,
  },
  description: { ...explanation, rules: remarksWithoutMarkup.rules },
})

/**
 * A broken gauge still has its funnel and ruler asked for; only a missing one does not.
 */
const hasGauge = unless('rain_gage_pipe', 'باران سنج ندارد')
/**
 * Other questions offer the same answer, but only the one given to save_rain closes the recorder's
 * parts.
 */
const hasRecorder = unless('save_rain', 'ندارد')
const supply = ['دارد و سالم است', 'نیاز به تعویض دارد', 'ندارد']

/** What a visitor checks at a rain gauge, and at the one beside it that draws the rain on paper. */
export const rainVisit = formOf({
  power_branch: choice('انشعاب برق', presence),
  power_counter: choice('کنتور برق', presence, when('power_branch', 'دارد')),
  rain_gage_pipe: choice('لوله بارانسنج معمولی', ['سالم است', 'شکستگی دارد', 'باران سنج ندارد']),
  rain_gage_funnel: choice('قیف بالایی بارانسنج', ['سالم است', 'گرفتگی دارد'], hasGauge),
  rain_gage_ruler: choice('خط کش بارانسنج', ['سالم است', 'معیوب است', 'خط کش ندارد'], hasGauge),
  ...coverage,
  save_rain: choice('بارانسنج ثبات', ['سالم است', 'معیوب یا نیاز به سرویس', 'ندارد']),
  save_rain_clock: choice('ساعت بارانسنج ثبات', ['سالم و دقیق است', 'انحراف دارد'], hasRecorder),
  save_rain_graph: choice('گراف بارانسنج ثبات', supply, hasRecorder),
  save_rain_ink: choice('قلم جوهر بارانسنج ثبات', supply, hasRecorder),
  save_rain_cylinder: choice(
    'سیلندر بارانسنج ثبات',
    ['سالم و عملکرد صحیح', 'نیاز به تعمیر دارد', 'ندارد'],
    hasRecorder,
  ),
  station_appearance: choice('وضعیت ظاهری ایستگاه', [
    'مناسب است',
    'نیاز به مرمت و بازسازی دارد',
    'نامناسب است',
  ]),
  description: remarksWithoutMarkup,
})
