/*
 * Pins down how stored times, instants and server times are read, shifted and written in the
 * Gregorian, Jalali and lunar calendars. Stored texts must come out the same in any time zone,
 * while instants follow the device's clock and server times a fixed offset. Tests that depend on
 * the zone set it through the TZ variable, the one state they share.
 */
import { PersianCalendar, CalendarDate } from '@internationalized/date'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { GregorianDate, HijriDate, JalaliDate, serverInstant } from './dates'

/** What the device's clock is set to. */
const setZone = (zone: string) => vi.stubEnv('TZ', zone)
// Puts the real zone back, or later tests would run in the one set last.
afterEach(() => vi.unstubAllEnvs())

describe('a pattern', () => {
  const stored = '2024-03-20 07:05:09'

  it.each([
    { pattern: 'dddd jDD jMMMM jYYYY ساعت HH:mm', text: 'چهارشنبه 01 فروردین 1403 ساعت 07:05' },
    { pattern: 'jYYYY/jMM/jDD-HH:mm', text: '1403/01/01-07:05' },
    { pattern: 'HH:mm:ss - jYYYY/jMM/jDD', text: '07:05:09 - 1403/01/01' },
    { pattern: 'YYYY-MM-DD HH:mm:ss', text: stored },
    { pattern: 'DD MMMM YYYY', text: '20 مارس 2024' },
  ])('$pattern writes $text', ({ pattern, text }) => {
    expect(JalaliDate.format(stored, pattern)).toBe(text)
  })

  // Empty text and null return before any parsing. The others make the parser or toISOString
  // throw, which readTime turns into null and format into no text.
  it.each([
    { value: '', because: 'nothing was entered' },
    { value: null, because: 'the record has no such time' },
    { value: '0000-00-00 00:00:00', because: 'a database may write that for no time' },
    { value: 'نامشخص', because: 'some fields take such a word in place of a date' },
    { value: new Date(NaN), because: 'a broken instant is none' },
  ])('writes nothing for "$value": $because', ({ value }) => {
    expect(JalaliDate.format(value)).toBe('')
  })
})

it('agrees with the calendar of the platform on every day from 1300 to 1450', () => {
  // Formatting in UTC keeps the platform on the same day as the UTC midnights that the loop steps
  // through.
  const platform = new Intl.DateTimeFormat('en-u-ca-persian-nu-latn', { timeZone: 'UTC', dateStyle: 'short' })
  const wrong: string[] = []
  for (let day = Date.UTC(1921, 2, 21); day < Date.UTC(2072, 2, 20); day += 86_400_000) {
    const date = new Date(day)
    const [month, dayOfMonth, year] = platform.format(date).split(/\D+/).map(Number)
    const ours = JalaliDate.of(date.toISOString().slice(0, 10))
    // Wrong days are collected, so that one failure lists them all. A day that can't be read
    // counts too, since undefined differs from the number.
    if (ours?.year !== year || ours?.month !== month || ours?.day !== dayOfMonth)
      wrong.push(date.toISOString())
  }
  expect(wrong).toEqual([])
})

it('keeps the hour of a stored time that the device thinks was skipped by summer time', () => {
  setZone('Asia/Tehran')
  // Proves the premise first: Tehran's clocks skipped from 00:00 to 01:00 that night, so Date
  // moves 00:30 to 01:30. Without the zone's rules in the runtime, the checks below would prove
  // nothing.
  expect(new Date(2021, 2, 22, 0, 30).getHours()).toBe(1)

  expect(JalaliDate.format('2021-03-22 00:30:00', 'jYYYY/jMM/jDD HH:mm')).toBe('1400/01/02 00:30')
  expect(GregorianDate.add('2021-03-21 23:30:00', { hours: 1 })).toBe('2021-03-22 00:30:00')
})

it('reads an instant on the clock of the device', () => {
  setZone('Asia/Tokyo')
  // Months count from 0 here, so this is 19 March, 20:00 UTC. Tokyo is nine hours ahead, which
  // makes it 05:00 on the 20th.
  const instant = Date.UTC(2024, 2, 19, 20)
  for (const value of [
    instant,
    new Date(instant),
    '2024-03-19T20:00:00.000000Z',
    '2024-03-19T23:30:00+03:30',
  ])
    expect(GregorianDate.format(value)).toBe('2024-03-20 05:00:00')
})

it('reads the days of a calendar picker', () => {
  expect(GregorianDate.format(new CalendarDate(new PersianCalendar(), 1403, 12, 30), 'YYYY-MM-DD')).toBe(
    '2025-03-20',
  )
})

it.each([
  { from: '2024-03-31', duration: { months: -1 }, to: '2024-02-29', because: 'February is shorter' },
  { from: '2024-01-01', duration: { years: -15 }, to: '2009-01-01', because: 'bounds may lie far back' },
  { from: '', duration: { days: 1 }, to: '', because: 'no time has no next day' },
])('$from and $duration make "$to": $because', ({ from, duration, to }) => {
  expect(GregorianDate.add(from, duration, 'YYYY-MM-DD')).toBe(to)
})

it('counts whole units between two times', () => {
  expect(GregorianDate.difference('2024-01-01 10:00:00', '2024-01-03 09:59:59', 'hours')).toBe(47)
  // The gap is minus 36 hours, or -1.5 days. Truncation toward zero gives -1, where rounding down
  // would give -2.
  expect(GregorianDate.difference('2024-01-03', '2024-01-01 12:00:00', 'days')).toBe(-1)
  expect(GregorianDate.difference('', '2024-01-01', 'days')).toBeNaN()
})

describe('a time of the server', () => {
  it.each([
    { text: '2024-03-20 20:45:00', because: 'without a zone it is UTC' },
    { text: '2024-03-20T20:45:00.000000Z', because: 'some answers name the zone' },
    { text: '2024-03-21T00:15:00+03:30', because: 'it may be another zone' },
  ])('$text shows 210 minutes after UTC: $because', ({ text }) => {
    setZone('Asia/Tokyo') // where the device is doesn't matter
    // 20:45 UTC plus 210 minutes is 00:15 on the next day, 21 March, which is 2 Farvardin.
    expect(JalaliDate.formatServerTime(text)).toBe('1403/01/02-00:15')
  })

  it('may be missing', () => {
    expect(JalaliDate.formatServerTime(null)).toBe('')
    expect(JalaliDate.formatServerTime('?')).toBe('')
  })

  const now = new Date('2024-03-20T12:00:00Z')
  it.each([
    { since: '2024-03-20 11:59:30', age: 'چند لحظه پیش' },
    { since: '2024-03-20 12:00:20', age: 'چند لحظه پیش' }, // the device's clock is a little late
    { since: '2024-03-20 11:01:00', age: '59 دقیقه پیش' },
    { since: '2024-03-18 13:00:00', age: '1 روز پیش' },
    { since: '2022-03-01 00:00:00', age: '2 سال پیش' },
    { since: null, age: '' },
  ])('$since was $age', ({ since, age }) => {
    // The largest unit that fits is taken and rounded down: 47 hours are 1 day, and 59 minutes
    // stay minutes. A start 20 seconds ahead gives a negative age, which reaches no unit and reads
    // as moments ago.
    expect(JalaliDate.ago(serverInstant(since), now)).toBe(age)
  })
})

it('tells the lunar date', () => {
  expect(HijriDate.of('2024-03-20')).toMatchObject({ year: 1445, month: 9, day: 10 })
})
