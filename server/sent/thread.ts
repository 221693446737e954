import type { UserRecord } from '@/core/session/userRecord'
import type { ThreadEntry } from '@/ui/records/thread'

/** What a thread and a card show of a user. */
export const signatureOf = ({ id, first_name, last_name, post, profile_photo_url }: UserRecord) => ({
  id,
  first_name,
  last_name,
  post,
  profile_photo_url,
})

/** Adds what a user did or wrote. */
export function addEntry(
  thread: ThreadEntry[],
  user: UserRecord,
  entry: Required<Pick<ThreadEntry, 'action' | 'comment' | 'created_at'>>,
): ThreadEntry {
  const id = 1 + Math.max(0, ...thread.map(({ id }) => id))
  const added = { id, user_id: user.id, user: signatureOf(user), ...entry }
  thread.push(added)
  return added
}
