import {
  GregorianCalendar,
  IslamicUmalquraCalendar,
  PersianCalendar,
  parseDateTime,
  toCalendar,
  toCalendarDateTime,
  type CalendarDateTime,
  type DateTimeDuration,
  type DateValue,
} from '@internationalized/date'

/**
 * What the services below read. A text is a stored time, "YYYY-MM-DD" or "YYYY-MM-DD HH:mm:ss", and means
 * what the clock on the wall showed. A `Date`, milliseconds or a text with its zone mean an instant, and are
 * read on this device's clock.
 */
export type TimeValue = string | number | Date | DateValue | null | undefined

const gregorian = new GregorianCalendar()
const persian = new PersianCalendar()

const zoneAtEnd = /(Z|[+-]\d\d:?\d\d)$/

/** What a clock shows at an instant; without an offset this device's clock. */
function clockAt(instant: Date, minutesAhead = -instant.getTimezoneOffset()) {
  const shifted = new Date(instant.getTime() + minutesAhead * 60_000)
  return parseDateTime(shifted.toISOString().slice(0, 19))
}

/** A stored text never passes through `Date`, which moves the hours that a change to summer time skips. */
function readTime(value: TimeValue): CalendarDateTime | null {
  if (!value) return null
  try {
    if (typeof value === 'string' && !zoneAtEnd.test(value)) return parseDateTime(value.replace(' ', 'T'))
    if (typeof value === 'object' && 'calendar' in value) return toCalendarDateTime(value)
    return clockAt(new Date(value))
  } catch {
    return null
  }
}

function readIn(calendar: GregorianCalendar | PersianCalendar | IslamicUmalquraCalendar, value: TimeValue) {
  const time = readTime(value)
  return time && toCalendar(time, calendar)
}

const monthNames = {
  gregorian: 'ژانویه فوریه مارس آوریل مه ژوئن ژوئیه اوت سپتامبر اکتبر نوامبر دسامبر'.split(' '),
  persian: 'فروردین اردیبهشت خرداد تیر مرداد شهریور مهر آبان آذر دی بهمن اسفند'.split(' '),
}
const weekdayNames = 'یکشنبه دوشنبه سه‌شنبه چهارشنبه پنجشنبه جمعه شنبه'.split(' ')

const twoDigits = (number: number) => String(number).padStart(2, '0')

/** The parts of a pattern. Those of the date are Gregorian, or Jalali with a "j" before them. */
const parts = {
  YYYY: ({ year }: CalendarDateTime) => String(year).padStart(4, '0'),
  MMMM: ({ month, calendar }: CalendarDateTime) =>
    monthNames[calendar === persian ? 'persian' : 'gregorian'][month - 1] ?? '',
  MM: ({ month }: CalendarDateTime) => twoDigits(month),
  DD: ({ day }: CalendarDateTime) => twoDigits(day),
  dddd: (time: CalendarDateTime) => weekdayNames[time.toDate('UTC').getUTCDay()] ?? '',
  HH: ({ hour }: CalendarDateTime) => twoDigits(hour),
  mm: ({ minute }: CalendarDateTime) => twoDigits(minute),
  ss: ({ second }: CalendarDateTime) => twoDigits(second),
}
const partsInPattern = /(j?)(YYYY|MMMM|MM|DD|dddd|HH|mm|ss)/g

/** Writes a time by a pattern such as "dddd jDD jMMMM jYYYY ساعت HH:mm"; no text for no time. */
function format(value: TimeValue, pattern: string) {
  const time = readIn(gregorian, value)
  if (!time) return ''
  const jalali = toCalendar(time, persian)
  return pattern.replace(partsInPattern, (_, j: string, part: keyof typeof parts) =>
    parts[part](j ? jalali : time),
  )
}

const milliseconds = { days: 86_400_000, hours: 3_600_000, minutes: 60_000, seconds: 1000 }

/** Times as the app stores and compares them. Stored texts of one pattern also compare as texts. */
export const GregorianDate = {
  of: (value: TimeValue) => readIn(gregorian, value),

  format: (value: TimeValue, pattern = 'YYYY-MM-DD HH:mm:ss') => format(value, pattern),

  /** The time that lies a duration later, or earlier for negative numbers: `{ minutes: -720 }`. */
  add: (value: TimeValue, duration: DateTimeDuration, pattern = 'YYYY-MM-DD HH:mm:ss') =>
    format(readIn(gregorian, value)?.add(duration), pattern),

  /** Whole units from one time to another, negative when it lies before; `NaN` when one can't be read. */
  difference(from: TimeValue, to: TimeValue, unit: keyof typeof milliseconds) {
    const [start, end] = [readTime(from), readTime(to)]
    if (!start || !end) return NaN
    return Math.trunc((end.toDate('UTC').getTime() - start.toDate('UTC').getTime()) / milliseconds[unit])
  },
}

/** The instant of a server's time. The server leaves out the zone in some answers, and means UTC then. */
export function serverInstant(text: string | number | null | undefined) {
  if (!text) return null
  const iso = String(text).replace(' ', 'T')
  const instant = new Date(zoneAtEnd.test(iso) ? iso : `${iso}Z`)
  return Number.isNaN(instant.getTime()) ? null : instant
}

/** Server times are shown in Iran's standard time, wherever the device is. */
const serverMinutesAhead = 210

const ages = [
  ['year', 31_556_952],
  ['month', 2_629_746],
  ['day', 86_400],
  ['hour', 3600],
  ['minute', 60],
] as const

/** Times as people read them. */
export const JalaliDate = {
  of: (value: TimeValue) => readIn(persian, value),

  format: (value: TimeValue, pattern = 'jYYYY/jMM/jDD') => format(value, pattern),

  formatServerTime(text: string | number | null | undefined, pattern = 'jYYYY/jMM/jDD-HH:mm') {
    const instant = serverInstant(text)
    return instant ? format(clockAt(instant, serverMinutesAhead), pattern) : ''
  },

  /** How long ago an instant was: "3 روز پیش". */
  ago(instant: Date | null, now = new Date()) {
    if (!instant) return ''
    const seconds = (now.getTime() - instant.getTime()) / 1000
    const age = ages.find(([, size]) => seconds >= size)
    if (!age) return 'چند لحظه پیش'
    const [unit, size] = age
    return new Intl.RelativeTimeFormat('fa-u-nu-latn').format(-Math.floor(seconds / size), unit)
  },
}

let islamic: IslamicUmalquraCalendar | undefined

/** The lunar date. The official one follows the sighting of the moon and can differ by a day. */
export const HijriDate = {
  of(value: TimeValue) {
    islamic ??= new IslamicUmalquraCalendar() // works out its table of months, for which no other date has to wait
    return readIn(islamic, value)
  },
}
