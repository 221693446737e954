/*
 * Checks how one day reads in the Jalali, Gregorian and lunar calendars: whether it is a holiday,
 * its number in the other two, and the months that its Jalali month spans.
 */
import { expect, it } from 'vitest'
import type { DateValue } from '@internationalized/date'
import { JalaliDate } from '@/core/values/dates'
import { inThreeCalendars, monthSpans } from './threeCalendars'

/**
 * Days are written in the Gregorian calendar and handed over as Jalali dates.
 */
const at = (day: string) => JalaliDate.of(day) as DateValue

it.each([
  { day: '2025-03-21', isHoliday: true, because: 'it is Nowruz, and a Friday' },
  { day: '2025-03-25', isHoliday: false, because: 'it is a Tuesday' },
  { day: '2025-11-24', isHoliday: true, because: 'it is 3 Jumada al-Thani' },
  { day: '2025-10-25', isHoliday: false, because: '3 Jumada al-Awwal is none' },
  { day: '2025-03-20', isHoliday: true, because: 'it is 30 Esfand of a leap year' },
])('rests on $day: $isHoliday, because $because', ({ day, isHoliday }) => {
  expect(inThreeCalendars(at(day)).isHoliday).toBe(isHoliday)
})

it('shows a day in the two other calendars', () => {
  expect(inThreeCalendars(at('2025-07-06'))).toMatchObject({ gregorian: '06', hijri: '١١' })
})

// Any day stands for its whole Jalali month. 1 April 2025 lies in Farvardin, which runs from 21
// March to 20 April. The year is written twice only where the span crosses into a new one.
it.each([
  { month: '2025-04-01', gregorian: 'مارس - آوریل 2025', hijri: 'رمضان - شوال 1446' },
  { month: '2026-01-05', gregorian: 'دسامبر 2025 - ژانویه 2026', hijri: 'رجب - شعبان 1447' },
  { month: '2025-07-01', gregorian: 'ژوئن - ژوئیه 2025', hijri: 'ذیحجه 1446 - محرم 1447' },
])('spans $gregorian and $hijri', ({ month, ...spans }) => {
  expect(monthSpans(at(month))).toEqual(spans)
})
