import type { CodeTable } from '@/core/tables/codeTable'
import type { Tone } from '@/core/tables/tones'
import { readJsonList } from '@/core/values/records'
import type { UserRecord } from '@/core/values/userRecord'
import { attachmentOf } from './attachments'

/** A workflow step that was taken on a record, or a message that users exchange about it. */
export interface ThreadEntry {
  id: number
  user_id: number
  /** Absent when the account is gone. */
  user?: UserRecord | null
  /** "SendMessage" for a message, else the step. */
  action?: string
  comment?: {
    subject?: string | null
    message?: string | null
    /** The entry that it replies to, and what that one says. */
    parent?: number | string | null
    parent_text?: string | null
    /** The stored path of the attachment. */
    file?: string | null
    type?: string | null
  } | null
  created_at?: string | null
}

/** What the server tells about a thread: a new entry, or all that remain. */
export interface ThreadAnswer {
  message?: Partial<ThreadEntry> | null
  Messages?: ThreadEntry[] | null
}

/** The thread that came with a record. */
export const readThread = (robots: unknown) => readJsonList(robots) as ThreadEntry[]

const isEntry = (message: ThreadAnswer['message']): message is ThreadEntry =>
  Boolean(message?.id && message.user_id)

/** The same message can come twice: as the answer to its sender and over the live channel. */
export function threadAfter(thread: ThreadEntry[], { message, Messages }: ThreadAnswer) {
  if (isEntry(message)) return thread.some(({ id }) => id === message.id) ? thread : [...thread, message]
  return Array.isArray(Messages) ? Messages : thread
}

/** What a user has posted about a record without hearing of it again. */
export interface UnheardPost {
  user_id: number | undefined
  action: string
  /** Of a message the JSON text with its words. */
  description: unknown
  /** The thread as it was before. */
  thread: readonly ThreadEntry[]
}

/** Whether it has arrived all the same: then the thread has a new entry about it. */
export function hasArrived(
  { user_id, action, description, thread }: UnheardPost,
  now: readonly ThreadEntry[],
) {
  const words = action === 'SendMessage' && JSON.parse(String(description)).message
  return now.some(
    entry =>
      entry.action === action &&
      entry.user_id === user_id &&
      !thread.some(({ id }) => id === entry.id) &&
      (words === false || words === (entry.comment?.message ?? '')),
  )
}

/** The colour of a step; messages have none. */
export const StepTones: CodeTable<Tone> = {
  Approved: 'green',
  Activated: 'green',
  Enabled: 'green',
  Returned: 'brown',
  NoApproved: 'brown',
  Edited: 'blue',
  EditPost: 'blue',
  EditUser: 'blue',
  UserEdited: 'blue',
  Deleted: 'red',
  DeletePost: 'red',
  Disabled: 'red',
}

interface Reply {
  parent_text: string
  parent: number
  user_id: number
}

/** A message that answers none. */
export const noReply: Reply = { parent_text: '', parent: 0, user_id: 0 }

export function replyTo({ id, user_id, comment }: ThreadEntry): Reply {
  const text = comment?.message || (comment?.file && attachmentOf(comment.file, comment.type).label)
  return { parent_text: text || '', parent: id, user_id }
}
