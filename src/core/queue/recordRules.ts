import type { QueuedRow } from '@/core/database/schema'
import type { Corrections } from '@/core/request/answer'

/** What the room of a record has to say about its way through the queue. Each can be left out. */
export interface RecordRules {
  /** Lays a new record over the one that waits under its key. Else it takes that one's place. */
  joined?: (waiting: QueuedRow, record: QueuedRow) => QueuedRow
  /** Hears that a record from a form is safe in the queue, before it leaves. */
  onKept?: (record: QueuedRow) => unknown
  /**
   * Gives what a stored record holds beyond what was sent of it, if it can grow on the way; null when that was all.
   * Else it leaves as a whole.
   */
  unsentRest?: (stored: QueuedRow, sent: QueuedRow) => QueuedRow | null
  /** Takes the server's answer, whoever has posted the record and before that leaves the queue. */
  onSent?: (sent: QueuedRow, answer: unknown) => unknown
  /** Hears that a stored record stays, since its user lacks a right for it. Nobody has pressed a button for it. */
  onDenied?: (record: QueuedRow) => unknown
  /** Hears that a stored record leaves the queue, since it has arrived or is deleted. */
  onLeaving?: (record: QueuedRow) => unknown
  /**
   * Gives what stays in the queue after a refusal, or null for nothing. Else a new record goes, because its form is
   * still open, and a stored one stays with the corrections as its mark.
   */
  onRefused?: (
    stored: QueuedRow,
    refusal: { sent: QueuedRow; corrections: Corrections },
  ) => QueuedRow | null | Promise<QueuedRow | null>
}

/** For stored records: they are loaded when the first one of their path needs them. A form has its own at hand. */
export type RecordRulesByPath = Readonly<Record<string, () => Promise<RecordRules>>>

let rules: RecordRulesByPath = {}

/** The roof knows the rooms, and hands their rules in at the start. */
export const setRecordRules = (byPath: RecordRulesByPath) => (rules = byPath)

export const rulesFor = async ({ url = '' }: Pick<QueuedRow, 'url'>): Promise<RecordRules> =>
  (await rules[url]?.()) ?? {}
