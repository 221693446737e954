import { endOfMonth, startOfMonth, type DateValue } from '@internationalized/date'
import { GregorianDate, HijriDate, JalaliDate } from '@/core/values/dates'
import { LunarHolidays, SolarHolidays } from './holidays'

export const HijriMonthNames = [
  'محرم',
  'صفر',
  'ربیع الاول',
  'ربیعالثانی',
  'جمادیالاول',
  'جمادیالثانی',
  'رجب',
  'شعبان',
  'رمضان',
  'شوال',
  'ذیقعده',
  'ذیحجه',
]

export const WeekdayNames = ['شنبه', 'یکشنبه', 'دوشنبه', 'سهشنبه', 'چهارشنبه', 'پنجشنبه', 'جمعه']

const twoDigits = (number = 0) => String(number).padStart(2, '0')
const keyOf = (date: DateValue | null) => twoDigits(date?.month) + twoDigits(date?.day)
const inArabicDigits = (text: string) =>
  text.replace(/\d/g, digit => String.fromCharCode(0x660 + Number(digit)))

const friday = 5

/** A day of the Jalali calendar in the two others, and whether people rest on it. */
export function inThreeCalendars(date: DateValue) {
  const hijri = HijriDate.of(date)
  return {
    gregorian: GregorianDate.format(date, 'DD'),
    hijri: inArabicDigits(twoDigits(hijri?.day)),
    isHoliday:
      date.toDate('UTC').getUTCDay() === friday ||
      LunarHolidays.has(keyOf(hijri)) ||
      SolarHolidays.has(keyOf(date)),
  }
}

/** The same for those who hear the page. */
export function dayInWords(date: DateValue) {
  const hijri = HijriDate.of(date)
  return [
    JalaliDate.format(date, 'dddd jDD jMMMM jYYYY'),
    GregorianDate.format(date, 'DD MMMM'),
    `${hijri?.day} ${HijriMonthNames[(hijri?.month ?? 0) - 1]}`,
  ].join('، ')
}

interface Month {
  name: string
  year: string
}

/** The months in which a span begins and ends. The year stands once where it is the same. */
const spanText = (first: Month, last: Month) =>
  first.year === last.year
    ? `${first.name} - ${last.name} ${last.year}`
    : `${first.name} ${first.year} - ${last.name} ${last.year}`

/** What a Jalali month spans in the two other calendars. */
export function monthSpans(month: DateValue) {
  const [first, last] = [startOfMonth(month), endOfMonth(month)]
  const gregorian = (date: DateValue) => ({
    name: GregorianDate.format(date, 'MMMM'),
    year: GregorianDate.format(date, 'YYYY'),
  })
  const hijri = (date: DateValue) => {
    const at = HijriDate.of(date)
    return { name: HijriMonthNames[(at?.month ?? 0) - 1] ?? '', year: String(at?.year) }
  }
  return {
    gregorian: spanText(gregorian(first), gregorian(last)),
    hijri: spanText(hijri(first), hijri(last)),
  }
}
