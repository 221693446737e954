import { GregorianDate, type TimeValue } from '@/core/values/dates'
import type { SourceRecord } from '@/reference/sourceRecord'

/** Which sources a user may report on, and from when to when, as the server grants it. */
export interface SourceGrant {
  sources?: unknown
  start_time?: unknown
  stop_time?: unknown
}

/** Times of one pattern compare as texts; a date alone is the midnight at which that day begins. */
const timeOf = (value: unknown) => GregorianDate.format(value as TimeValue)

function isWindowOpen({ start_time, stop_time }: SourceGrant, now: Date) {
  const time = timeOf(now)
  return (!start_time || time > timeOf(start_time)) && (!stop_time || time < timeOf(stop_time))
}

/**
 * The sources that a grant leaves to the user.
 *
 * | `sources` of the grant | window open     | window closed |
 * |------------------------|-----------------|---------------|
 * | missing, or no grant   | every source    | every source  |
 * | null or ""             | none            | none          |
 * | an empty list          | every source    | none          |
 * | a list of ids          | those           | none          |
 */
export function grantedSources(
  sources: readonly SourceRecord[],
  grant: SourceGrant | undefined,
  now = new Date(),
) {
  if (grant?.sources === undefined) return sources
  if (!Array.isArray(grant.sources) || !isWindowOpen(grant, now)) return []
  if (!grant.sources.length) return sources
  const ids = new Set(grant.sources.map(String)) // the server writes ids as numbers or as texts
  return sources.filter(({ id }) => ids.has(String(id)))
}
