/*
 * Checks which of three sources a grant leaves, first by the shape of its list, then by the bounds
 * of its time window. Both tables go through `allowed`, which passes a fixed time instead of the
 * current one, so the results do not depend on the day of the run.
 */
import { expect, it } from 'vitest'
import { exampleSources } from './exampleSources.testing'
import { grantedSources, type SourceGrant } from './sourceAccess'

const sources = exampleSources(3)
/**
 * With a T and no offset, the text is parsed as local time.
 */
const allowed = (grant: SourceGrant | undefined, now = '2025-01-15 09:30:00') =>
  grantedSources(sources, grant, new Date(now.replace(' ', 'T'))).map(({ id }) => id)

const every = [1, 2, 3]
/**
 * Ends before the default time of `allowed`, so it closes the window wherever the grant has a
 * list.
 */
const past = { start_time: '2024-01-01', stop_time: '2024-12-31' }

it.each([
  { grant: undefined, ids: every, because: 'nothing limits the user' },
  { grant: { ...past }, ids: every, because: 'a grant without a list of sources limits nothing' },
  { grant: { sources: null }, ids: [], because: 'an empty value names no source' },
  { grant: { sources: '' }, ids: [], because: 'an empty value names no source' },
  { grant: { sources: [] }, ids: every, because: 'an empty list means every source' },
  { grant: { sources: [], ...past }, ids: [], because: 'the window is closed' },
  { grant: { sources: ['3', 1, 9] }, ids: [1, 3], because: 'ids are numbers or texts' },
  {
    grant: { sources: [1], start_time: '', stop_time: null },
    ids: [1],
    because: 'a window may have no bounds',
  },
])('leaves $ids of $grant: $because', ({ grant, ids }) => {
  expect(allowed(grant)).toEqual(ids)
})

it.each([
  { now: '2024-12-31 23:59:59', isOpen: false, because: 'it is the evening before' },
  { now: '2025-01-01 00:00:01', isOpen: true, because: 'the first day has begun' },
  { now: '2025-01-30 23:59:59', isOpen: true, because: 'the last day has not begun' },
  { now: '2025-01-31 00:00:00', isOpen: false, because: 'the day of the end is outside' },
])('reads dates on the clock of the device: at $now, $because', ({ now, isOpen }) => {
  // Each bound is the midnight at which its day begins, and the bound itself is outside, so 30
  // January is the last day on which the source is left.
  const grant = { sources: [2], start_time: '2025-01-01', stop_time: '2025-01-31' }
  expect(allowed(grant, now)).toEqual(isOpen ? [2] : [])
})
