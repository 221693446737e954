import { pickKeys } from '@/core/values/records'
import type { UserRecord } from '@/core/values/userRecord'
import type { ThreadEntry } from '@/ui/thread/thread'

/** What a thread and a card show of a user. */
export const signatureOf = (user: UserRecord) =>
  pickKeys(user, ['id', 'first_name', 'last_name', 'post', 'profile_photo_url'])

/** What a user did or wrote at that moment, which no other entry shares; without a user, a step of the server. */
export const entryOf = (
  user: UserRecord | null,
  moment: number,
  action: string,
  comment: ThreadEntry['comment'],
): ThreadEntry => ({
  id: moment,
  user_id: user?.id ?? 0,
  user: user && signatureOf(user),
  action,
  comment,
  created_at: new Date(moment).toISOString(),
})
