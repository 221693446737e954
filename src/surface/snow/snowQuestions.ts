/*
 * Defines the two forms of a snow course: the conditions and position on the day of measuring, and
 * the checklist of a visit to its gauges. Measures are made by `quantity` with a range and the
 * digits allowed before and after the point; the height of the snow line also takes two texts in
 * place of a number. `start_time` names `stop_time` as its end, which is why the latter carries no
 * more than a label.
 */
import { maxLength, not_html_valid, numeric } from '@/core/values/validators'
import { coverage, remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { unmeasurable } from '@/surface/precipitation'
import { choice, dateAndTime, dateWithin, formOf, quantity, unless } from '@/ui/forms/questions'

/** How the day was on which a snow course was walked, and where it lies. */
export const snowCourse = formOf({
  near_village: { label: 'نزدیکترین آبادی', rules: { not_html_valid, maxLength: maxLength(100) } },
  measurement_direction: choice('سمت اندازه گیری', [
    ...['شمال', 'شمال شرق', 'شرق', 'جنوب شرق'],
    ...['جنوب', 'جنوب غرب', 'غرب', 'شمال غرب'],
  ]),
  start_time: {
    ...dateAndTime,
    ...dateWithin('days', 2),
    label: 'زمان شروع اندازهگیری',
    until: 'stop_time',
  },
  stop_time: { label: 'زمان خاتمه اندازهگیری' },
  snow_alignment_height: quantity(
    'ارتفاع خط تراز برف از سطح دریا (متر)',
    { min: 0, max: 9999, digits: [4, 2] },
    [unmeasurable, 'عدم اندازه گیری'],
  ),
  weather_status: choice('وضعیت هوا', [
    ...['برفی', 'بارانی', 'ابری', 'نیمه ابری'],
    ...['آفتابی همراه با ابر', 'آفتابی کامل'],
  ]),
  ground_status: choice('وضعیت سطح زمین', ['خشک', 'مرطوب', 'خیس', 'یخ زده']),
  current_water_status: choice('وضعیت آبهای جاری در حوضه', ['صاف و زلال', 'گل آلود', 'یخ زده']),
  snow_longitude: quantity('طول جغرافیایی ایستگاه', { min: -181, max: 181, digits: [3, 8] }),
  snow_latitude: quantity('عرض جغرافیایی ایستگاه', { min: 0, max: 90, digits: [2, 8] }),
  snow_altitude: quantity('ارتفاع ایستگاه از سطح دریا (متر)', { min: 0, max: 9999, digits: [4, 2] }),
  description: remarksWithoutMarkup,
})

/**
 * The text must equal the last option of `station_levels` to the letter. Choosing it hides and
 * empties both the state of the concrete bases and the number of gauges, so that the visit is
 * valid without them.
 */
const hasGauges = unless('station_levels', 'فاقد اشل')

/** What a visitor checks at the gauges of a snow course. */
export const snowVisit = formOf({
  station_levels: choice('وضعیت اشلهای ایستگاه', [
    'سالم و قابل استفاده',
    'نیاز به مرمت و بازسازی',
    'معیوب و غیرقابل استفاده',
    'فاقد اشل',
  ]),
  Concrete_status: choice(
    'وضعیت پایه های بتنی',
    ['سالم است', 'خردگی و شکستگی دارد', 'فاقد پایه بتنی'],
    hasGauges,
  ),
  level_number: {
    label: 'تعداد اشل های ایستگاه',
    inputmode: 'numeric',
    shownWhen: hasGauges,
    rules: { numeric, maxLength: maxLength(4) },
  },
  ...coverage,
  description: remarksWithoutMarkup,
})
