import { GregorianDate, JalaliDate } from '@/core/values/dates'

const dayOf = (time: string | Date) => GregorianDate.format(time, 'YYYY-MM-DD')

/** What to say of a record that was begun on an earlier day; nothing on its own. */
export function formerDayWarning(begun_at: string | undefined, now = new Date()) {
  if (!begun_at || dayOf(begun_at) >= dayOf(now)) return ''
  const day = JalaliDate.format(begun_at, 'dddd jDD jMMMM')
  return `این گزارش روز ${day} شروع شده است و با تاریخ امروز ثبت می‌شود`
}
