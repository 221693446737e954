/*
 * Checks the cards of sent reports and the rows kept from a server's list. Cards are built by
 * `reportCard` from a report and a sort order, which decides the time shown. Rows come from
 * `rowFromList`, which adds the kind to the id and refuses incomplete reports.
 */
import { expect, it } from 'vitest'
import '@/reportKinds'
import { reportCard, rowFromList } from './reportCards'
import type { ReportRecord } from './reportRecord'

/**
 * The last change lies before the creation here, while `changed_at` is the latest, so a card that
 * took the wrong field would show another day.
 */
const times = {
  rpt_at: '2025-08-03 09:30:00',
  created_at: '2025-08-03T20:45:00.000000Z',
  updated_at: '2025-08-01T06:00:00.000000Z',
  changed_at: '2025-08-05T06:00:00.000000Z',
}

// Server times in UTC are shown 3:30 later, so 20:45 on one day becomes 00:15 on the next. The
// time of making stays at 09:30, and under 'SCH' it is a day without an hour.
it.each([
  { order: 'rpt_at', code: 'SHM', Time: '12 مرداد 1404 - 09:30' },
  { order: 'created_at', code: 'SHM', Time: '13 مرداد 1404 - 00:15' },
  { order: 'updated_at', code: 'SHM', Time: '14 مرداد 1404 - 09:30' },
  { order: 'rpt_at', code: 'SCH', Time: '12 مرداد 1404' },
  { order: 'created_at', code: 'SCH', Time: '13 مرداد 1404 - 00:15' },
])('shows the time by which $code is sorted: $order', ({ order, code, Time }) => {
  expect(reportCard({ ...times, type_id: `${code}_1` }, order).Time).toBe(Time)
})

// Level 61 is read from the tables of the census kind, the others by their place in a list that
// ends at 16, so 17 gives no badge. An empty name gives way to the owner, not to the source.
it.each<{ report: ReportRecord; card: object }>([
  {
    report: { type_id: 'SHM_1', lvl: 6, brc: '12', user: { first_name: 'رضا', last_name: 'کاظمی' } },
    card: {
      UserName: 'رضا کاظمی',
      Subject: 'ایستگاه نامشخص',
      Badge: '12',
      Badge2: 'برگشت توسط ناظر',
      BadgeColors: 'brown',
    },
  },
  {
    report: { type_id: 'AWM_1', lvl: 61, name: '', owner: 'علی کریمی', source: { name: 'چاه' } },
    card: {
      UserName: 'کاربر پیدا نشد',
      Subject: 'علی کریمی',
      Badge2: 'تایید توسط کارشناس ستاد',
      BadgeColors: 'green',
    },
  },
  {
    report: { type_id: 'SHM_1', lvl: 17, source: { name: 'پل سفید' } },
    card: { Subject: 'پل سفید', Badge2: undefined, BadgeColors: undefined },
  },
  {
    report: { type_id: 'SHM_1', lvl: '7', img: 5, source: { name: 77 }, user: null, created_at: 1 } as never,
    card: { Subject: 77, Badge2: 'تایید توسط ناظر', UserName: 'کاربر پیدا نشد' },
  },
])('shows $report', ({ report, card }) => {
  expect(reportCard(report, 'created_at')).toMatchObject(card)
})

it('keeps a report under its kind, a day under its date, and nothing without its times', () => {
  const { changed_at, ...listed } = { ...times, id: 5 }
  const day = { ...listed, rpt_at: undefined, date: '2025-08-03' }

  expect(rowFromList(listed, 'SHV')).toEqual({ ...listed, type_id: 'SHV_5' })
  expect(rowFromList(day, 'SCH')).toEqual({ ...day, type_id: 'SCH_5', rpt_at: '2025-08-03' })
  // The same row is refused under another kind, because there `date` doesn't stand in for the
  // missing `rpt_at`.
  expect(rowFromList(day, 'SHV')).toBeNull()
  expect(rowFromList({ ...listed, updated_at: null }, 'SHV')).toBeNull()
})
