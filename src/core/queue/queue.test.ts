/*
 * Checks the rules of the queue on plain rows, without a database or a server: which mark a record
 * gets when its post has not succeeded, whether it waits, expires or is listed, where it may be
 * posted and which fields go along. Many cases change one thing in the same report, and the
 * current time is passed in, so the outcome doesn't depend on the clock.
 */
import { expect, it } from 'vitest'
import type { QueuedRow } from '@/core/database/schema'
import {
  isExpired,
  isListed,
  isSendPath,
  isWaiting,
  markAfter,
  postedFields,
  type PostEnd,
  type Sender,
} from './queue'

const corrections = { depth: 'ورودی صحیح نیست' }
const systemic = { Error: 'systemic' }

// Only a refusal changes the mark: the corrections take its place, with Error set to "manual"
// where the user has sent the record. Any other end keeps the earlier mark, and undefined becomes
// null.
it.each<[PostEnd, Sender, earlier: QueuedRow['errors'], mark: QueuedRow['errors']]>([
  ['refused', 'Sending', undefined, corrections],
  ['failed', 'Sending', undefined, null],
  ['silence', 'Sending', null, null],
  ['busy', 'Sending', null, null],
  ['refused', 'manual', null, { ...corrections, Error: 'manual' }],
  ['failed', 'manual', systemic, systemic],
  ['silence', 'manual', null, null],
  ['busy', 'manual', corrections, corrections],
])(
  'after "%s" a record that was sent as "%s" and was marked %o is marked %o',
  (end, sender, earlier, mark) => {
    expect(markAfter(end, sender, earlier, corrections)).toEqual(mark)
  },
)

/**
 * Exactly 48 hours after the rpt_at below. Whole hours count: 11:00:01 gives 48, which is not
 * above the limit of 48, and 11:00:00 gives 49, which is.
 */
const now = '2025-08-03 12:00:00'
const report: QueuedRow = { db_key: '11_a', url: '/evaporations/store', rpt_at: '2025-08-01 12:00:00' }

it.each([
  { change: {}, waits: true, because: 'it is 48 hours old' },
  { change: { rpt_at: '2025-08-01 11:00:01' }, waits: true, because: 'the 49th hour is not over' },
  { change: { rpt_at: '2025-08-01 11:00:00' }, waits: false, because: 'it has expired' },
  { change: { rpt_at: undefined }, waits: true, because: "a curator's day never expires" },
  { change: { errors: null, queued_by: '7' }, waits: true, because: 'it is the work of this user' },
  { change: { queued_by: 8 }, waits: false, because: 'it is the work of somebody else' },
  { change: { errors: { Error: 'Sending' } }, waits: false, because: 'it is on its way' },
  { change: { errors: { Error: 'manual' } }, waits: false, because: 'its user has taken it over' },
  { change: { errors: corrections }, waits: false, because: 'the server has refused it' },
  { change: { url: '/wells/store' }, waits: false, because: 'a census record has a screen of its own' },
  { change: { url: '/users' }, waits: false, because: 'it leads elsewhere' },
])('a record waits: $waits, when $because', ({ change, waits }) => {
  expect(isWaiting({ ...report, ...change }, 7, now)).toBe(waits)
})

it('is only posted where reports are stored', () => {
  // One word before "/store" passes, so a second segment, a host, dots or a missing first slash
  // fail. "create" passes only after "reports".
  const urls = [
    '/rain_curators/store',
    '/reports/create',
    '/a/b/store',
    '//host/store',
    '/../store',
    'x/store',
    '/users/create',
    null,
  ]
  expect(urls.filter(isSendPath)).toEqual(['/rain_curators/store', '/reports/create'])
})

it('posts a record as its form did', () => {
  // The fields errors, queued_by and refused are the queue's own notes and stay behind.
  expect(postedFields({ ...report, errors: null, queued_by: 7, refused: {} })).toEqual(report)
})

it.each([
  { row: report, isShown: true, because: 'it waits' },
  { row: { db_key: 'w_a', report_time: now }, isShown: true, because: 'a visit waits like a report' },
  { row: { ...report, queued_by: 8 }, isShown: false, because: 'it is the work of somebody else' },
  { row: { db_key: '11_2025-08-03' }, isShown: false, because: "a curator's day has a screen of its own" },
])('lists a record: $isShown, since $because', ({ row, isShown }) => {
  expect(isListed(row, 7)).toBe(isShown)
})

it('lets no census record expire, since what a source is like stays true', () => {
  // This is 94 days before now, far beyond 48 hours, so only the census url keeps the second row
  // from expiring.
  const old = { ...report, rpt_at: '2025-05-01 12:00:00' }
  expect([isExpired(old, now), isExpired({ ...old, url: '/wells/store' }, now)]).toEqual([true, false])
})
