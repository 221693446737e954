import type { PrimaryKey, QueuedRow } from './schema'

/** Whether a record in the queue is this user's to see and to send. One that nobody's name stands on is everybody's. */
export function isOwnWork(
  { queued_by }: Pick<QueuedRow, 'queued_by'>,
  userId: PrimaryKey | null | undefined,
) {
  return !queued_by || String(queued_by) === String(userId)
}
