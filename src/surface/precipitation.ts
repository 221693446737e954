import { toNumber } from '@/core/values/numbers'
import { remarks } from '@/reports/questions/siteQuestions'
import { dateAndTime, dateWithin, quantity, when } from '@/ui/forms/questions'

/** The answer in place of a value that could not be read. */
export const unmeasurable = 'غیرقابل اندازه گیری'
const noRain = 'بدون بارندگی'
const snowfall = 'بارش به صورت برف'

const snowed = when('rain_level', snowfall)
const fell = ({ rain_level }: { rain_level: string }) =>
  toNumber(rain_level) !== 0 || rain_level === snowfall || rain_level === unmeasurable

const snowDepth = { min: 0, max: 999, digits: [3, 2] } as const

/** What fell into the rain gauge and around it, and when. */
export const precipitation = {
  rain_level: quantity('ارتفاع باران (میلیمتر)', { min: 0.01, max: 999, digits: [3, 2] }, [
    noRain,
    snowfall,
    unmeasurable,
  ]),
  snow_water_level: quantity('ارتفاع آب معادل برف (میلی متر)', snowDepth, [unmeasurable], snowed),
  start_time: {
    ...dateAndTime,
    ...dateWithin('days', 2),
    label: 'زمان شروع بارندگی',
    until: 'stop_time',
    shownWhen: fell,
  },
  stop_time: { label: 'زمان خاتمه بارندگی', shownWhen: fell },
  snow_earth_level: quantity('ارتفاع برف روی زمین (سانتی متر)', snowDepth, [unmeasurable], snowed),
  snow_now_level: quantity('ارتفاع برف تازه (سانتی متر)', snowDepth, [unmeasurable], snowed),
} as const

/** Whatever could not be measured needs a word of explanation. */
export const explanation = {
  ...remarks,
  requiredWhen: (answers: object) => Object.values(answers).includes(unmeasurable),
}

/** Whether the report may carry water samples: without rain there is nothing to sample. */
export const samplesAfter = (rain_level?: string) => (rain_level === noRain ? null : 'nullable')

/** What the list of reports calls the precipitation, in its own order. */
export const listedPrecipitation = {
  snow_water_level: 'آب معادل برف (میلیمتر)',
  snow_earth_level: 'برف روی زمین (سانتیمتر)',
  snow_now_level: 'ارتفاع برف تازه (سانتیمتر)',
  start_time: 'زمان شروع باران',
  stop_time: 'زمان خاتمه باران',
}
