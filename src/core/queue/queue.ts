import type { QueuedRow } from '@/core/database/schema'
import { GregorianDate, type TimeValue } from '@/core/dates'
import { dataUrlToBlob } from '@/core/files'
import type { RequestData } from '@/core/session/formData'

/** What every record has that can wait in the queue. The screens that make them add their own fields. */
export interface Sendable {
  /** The same at every send, so that the server can tell a repeat. */
  db_key: string
  /** Where the record is posted. */
  url: string
}

/** Who posts a record: the app by itself, or a user who pressed "send". Nobody else touches it meanwhile. */
export type Sender = 'Sending' | 'manual'
export const markOf = (sender: Sender) => ({ Error: sender })

/**
 * How a post ended. "failed" is any answer but a yes or the list of what to correct; "silence" is none, or that
 * the server is being updated; after "busy" nothing was sent.
 */
export type PostEnd = 'sent' | 'refused' | 'busy' | 'failed' | 'silence'

/**
 * What became of a record that a user sent from its form. "kept" is safe on the device and goes later; "lost" is
 * neither there nor with the server, so the form must stay.
 */
export type SendEnd = 'sent' | 'refused' | 'busy' | 'kept' | 'lost'

const longestWait = 48

/** Nobody is to send a record whose day is long over. Records without a time of their own never expire. */
export function isExpired({ rpt_at }: QueuedRow, now: TimeValue = new Date()) {
  return GregorianDate.difference(rpt_at as TimeValue, now, 'hours') > longestWait
}

/** The queue can be changed from outside the app: it must not lead a post anywhere else. */
export const isSendPath = (url: unknown): url is string =>
  typeof url === 'string' && /^\/(\w+\/store|reports\/create)$/.test(url)

/** What is posted of a stored record: all that its form has posted, and no mark of the queue. */
export function postedFields({ errors, queued_by, ...fields }: QueuedRow): RequestData {
  const { img } = fields
  const isText = typeof img === 'string' && img.startsWith('data:')
  return isText
    ? { ...fields, img: new File([dataUrlToBlob(img)], 'img.jpg', { type: 'image/jpeg' }) }
    : fields
}
