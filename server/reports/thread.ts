import { fileKindOf } from '@/core/tables/fileKinds'
import { pickKeys } from '@/core/values/records'
import type { UserRecord } from '@/core/values/userRecord'
import type { ThreadEntry } from '@/ui/thread/thread'
import type { Data } from '../data'
import { readJson } from '../json'
import { refuse, refuseFields } from '../refusals'
import { storeFile } from '../storage'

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

/** What a user posts about a record: the text of a message as JSON, and its attachment. */
export interface Posted {
  data: Data
  user: UserRecord
  description: string
  file: File | null
}

export function messageOf({ data, user, description, file }: Posted) {
  const { message = '', parent = 0, parent_text = '' } = readJson<Record<string, string>>(description) ?? {}
  if (!message && !file) refuseFields({ description: 'پیام خالی است' })

  const attachment = file && { file: storeFile(data, file), type: fileKindOf(file.name) ?? 'file' }
  const comment = { message, parent, parent_text, ...attachment }
  return entryOf(user, data.archive.nextMoment(), 'SendMessage', comment)
}

/** A thread without the message that its author takes back. */
export function withoutMessage(robots: ThreadEntry[], { user, description }: Posted) {
  const { message_id } = readJson<{ message_id: number }>(description) ?? {}
  const message = robots.find(({ id }) => id === message_id)
  if (message?.user_id !== user.id || message.action !== 'SendMessage') refuse(403)
  return robots.filter(entry => entry !== message)
}

export function checkReason(text: string) {
  if (text.length < 2 || text.length > 150) refuseFields({ description: 'دلیل باید بین 2 تا 150 حرف باشد' })
}
