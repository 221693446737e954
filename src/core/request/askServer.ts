import type { AxiosError, AxiosResponse } from 'axios'
import { Toast } from '@/core/page/toast'
import { correctionsOf, notOurs, type Corrections } from './answer'
import type { RequestData } from './formData'
import { RequestBusy, useRequestStore, type ShowsError } from './requestStore'
import { sendWhenFree } from './usePolling'

/**
 * How a request ended. "refused" comes with what to correct, and "failed" is any other refusal. After "silence" the
 * same request may well succeed later: no answer came, or only that the server is being updated. After "busy"
 * nothing was sent, since another request was under way.
 */
export type ServerReply<Data = unknown> =
  | { end: 'success'; data: Data | null }
  | { end: 'refused'; corrections: Corrections }
  | { end: 'failed'; status: number }
  | { end: 'silence' }
  | { end: 'busy' }

export interface RequestManner {
  /** Whether the user reads why the request failed. What the server itself has to say shows all the same. */
  showError?: ShowsError
  /** For what happens behind the user's back: nothing is said, and no screen opens. */
  inBackground?: boolean
  /** As long as this holds, the request waits for its turn. Without it, a taken road ends it at once. */
  waitsWhile?: () => boolean
}

const updating = 503
const forbidden = 403
const missing = 404

/** Whether the user lacks a right for what was asked. No waiting brings that. */
export const isForbidden = (reply: ServerReply) => reply.end === 'failed' && reply.status === forbidden

/** Whether nobody knows what became of a request: it may well have been carried out. */
export const isUnheard = (reply: ServerReply) =>
  reply.end === 'silence' || (reply.end === 'failed' && reply.status >= 500)

/** For what was changed after a request that nobody heard of, and that was carried out as it was. */
export const tellFirstStands = () =>
  void Toast.vesk('warning', 'آنچه نخست فرستاده شد ثبت شده است. تغییرات بعدی ثبت نشده است.')

/** Whether the server doesn't have what was asked about. */
export const isMissing = (reply: ServerReply) => reply.end === 'failed' && reply.status === missing
/** For `showError`, where that is no failure. */
export const unlessMissing: ShowsError = status => status !== missing

function refusalOf(response?: AxiosResponse): ServerReply<never> {
  if (!response || response.status === updating) return { end: 'silence' }
  if (response.status === forbidden && response.data === notOurs) return { end: 'silence' } // the network's own page
  const corrections = correctionsOf(response)
  return corrections ? { end: 'refused', corrections } : { end: 'failed', status: response.status }
}

/**
 * Posts to the server and tells how that ended. Whoever awaits it goes on before the app opens the screen that the
 * answer names: that screen may need what the caller makes of the answer, as a session.
 */
export async function askServer<Data>(
  path: string,
  fields: RequestData = {},
  { showError = true, inBackground = false, waitsWhile }: RequestManner = {},
) {
  const request = useRequestStore()
  let reply: ServerReply<Data> = { end: 'busy' }

  const send = () =>
    request.apiRequest(
      path,
      'post',
      fields,
      !inBackground && showError,
      ({ data }) => (reply = { end: 'success', data: data || null }),
      ({ response }) => (reply = refusalOf(response)),
      undefined,
      inBackground ? 'never' : 'afterwards',
    )
  if (waitsWhile) await sendWhenFree(() => waitsWhile() && send())
  else await send()
  return reply as ServerReply<Data>
}

/** Fetches what may take minutes, beside all other requests. Only at its start the road has to be free. */
export async function askBeside(path: string, fields: RequestData = {}): Promise<ServerReply> {
  try {
    const response = await useRequestStore().requestBeside(path, fields)
    return response === RequestBusy ? { end: 'busy' } : { end: 'success', data: response.data || null }
  } catch (failure) {
    return refusalOf((failure as AxiosError).response)
  }
}
