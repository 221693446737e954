import { isOwnWork } from '@/core/database/ownWork'
import type { PrimaryKey, QueuedRow } from '@/core/database/schema'
import type { ServerReply } from '@/core/request/askServer'
import type { RequestData } from '@/core/request/formData'
import { lookUp } from '@/core/tables/codeTable'
import { CensusReportTitles } from '@/core/tables/waterSources'
import { GregorianDate, type TimeValue } from '@/core/values/dates'
import { projectPaths } from './projectPaths'

/** What every record has that can wait in the queue. The screens that make them add their own fields. */
export interface Sendable {
  /** The same at every send, so that the server can tell a repeat. */
  db_key: string
  /** Where the record is posted. */
  url: string
  /** The key of one that waits, until this one is safe without its form. */
  replaces?: string
}

/** Who posts a record: the app by itself, or a user from the record's own screen. */
export type Sender = 'Sending' | 'manual'

/**
 * On its way a record is marked "Sending", whoever sends it: that can be cut off, and then it waits again. "manual"
 * says that the server has refused it to its user. Work that is still open lies under "open": nobody sends it.
 */
type Mark = Sender | 'open'
export const markOf = (mark: Mark) => ({ Error: mark })
export const isMarked = ({ errors }: QueuedRow, mark: Mark) => errors?.Error === mark

/** How the post of a record ended: as any request does, but that its success means "sent". */
export type PostReply = { end: 'sent'; data: unknown } | Exclude<ServerReply, { end: 'success' }>
export type PostEnd = PostReply['end']

/** The same for a stored record. "held" is one that another tab is sending, and "gone" one that need not be sent. */
export type StoredEnd = PostEnd | 'held' | 'gone'

/**
 * What became of a record that a user sent from its form. "kept" is safe on the device and goes later; "lost" is
 * neither there nor with the server, so the form must stay.
 */
export type SendReply =
  Extract<PostReply, { end: 'sent' | 'refused' | 'busy' }> | { end: 'kept' } | { end: 'lost' }

/** The mark of a stored record whose post has ended without success. `earlier` is the one that it had before. */
export function markAfter(
  end: PostEnd,
  sender: Sender,
  earlier: QueuedRow['errors'],
  corrections: QueuedRow['errors'],
) {
  if (end !== 'refused') return earlier ?? null
  return sender === 'manual' ? { ...corrections, ...markOf('manual') } : corrections
}

const longestWait = 48

/**
 * Whether the day of a record is too long over to send it. Records without a time of their own never expire, nor does
 * what a source of water is like.
 */
export function isExpired(row: QueuedRow, now: TimeValue = new Date()) {
  return !isCensus(row) && GregorianDate.difference(row.rpt_at as TimeValue, now, 'hours') > longestWait
}

/** Other programs can write to the queue as well: it must not lead a post anywhere else. */
export const isSendPath = (url: unknown): url is string =>
  typeof url === 'string' &&
  (/^\/(\w+\/store|reports\/create)$/.test(url) || Object.values(projectPaths).includes(url))

export const isCensus = ({ url }: QueuedRow) => Boolean(lookUp(CensusReportTitles, url))

/** Whether the app sends a record by itself. A census record only leaves from its own screen. */
export function isWaiting(row: QueuedRow, userId: PrimaryKey | null | undefined, now?: TimeValue) {
  const isFree = !row.errors && isSendPath(row.url) && !isCensus(row)
  return isFree && isOwnWork(row, userId) && !isExpired(row, now)
}

/** When a record was made. A visit of a well has its own name for that, and never expires. */
export const timeOfRecord = ({ rpt_at, report_time }: QueuedRow) => String(rpt_at ?? report_time ?? '')

/**
 * Whether a user's list of unsent reports shows a record, and the home screen counts it. A curator's days have no such
 * time: they are never listed.
 */
export function isListed(row: QueuedRow, userId: PrimaryKey | null | undefined) {
  return Boolean(row.db_key && timeOfRecord(row)) && isOwnWork(row, userId)
}

/** The key by which the server knows a record. */
export const recordKeyOf = ({ db_key, record_key = db_key }: QueuedRow) => record_key

/** What is posted of a stored record: all that its form has posted, and nothing that the queue has noted. */
export function postedFields(row: QueuedRow): RequestData {
  const { errors, queued_by, refused, record_key, replaces, ...fields } = row
  return { ...fields, db_key: recordKeyOf(row) }
}
