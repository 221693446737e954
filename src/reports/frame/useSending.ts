import { onScopeDispose, ref, watch } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { Toast } from '@/core/page/toast'
import type { SendEnd } from '@/core/queue/queue'
import { useQueueStore } from '@/core/queue/queueStore'
import { attempt } from '@/core/values/attempt'
import { randomId } from '@/core/values/ids'
import { useLocalSave } from '@/ui/dialogs/useLocalSave'
import { useModal } from '@/ui/dialogs/useModal'
import { deviceTime, fieldReport, type ReportParts } from './fieldReport'

interface SendingSettings {
  /** Where the screen goes afterwards. */
  BackUrl: RouteLocationRaw
  /** Whether something is missing. It leads the user there. */
  isHeldUp: () => boolean
  /** Whether photos or files are still being made ready. */
  isPreparing: () => boolean
  /** What is sent, read at the last moment; nothing for a screen that sends nothing. */
  partsOf: () => Omit<ReportParts, 'mark'> | null
  /** The key of a report that was kept before. */
  db_key?: string
}

const whenTrue = (holds: () => boolean) =>
  new Promise<unknown>(resolve => (holds() ? resolve(true) : watch(holds, resolve, { once: true })))

/**
 * The way of a report from the accepted review to the server or the device's queue, and out of its screen. One
 * attempt runs at a time; `isSending` is true until it has ended.
 */
export function useSending({ isHeldUp, isPreparing, partsOf, db_key, ...settings }: SendingSettings) {
  const queue = useQueueStore()
  const isSending = ref(false)
  const { BackUrl, RemoveSaveModal } = useModal(isSending)
  BackUrl.value = settings.BackUrl

  // The server takes a second report with the same letters for the same one, so they change only once it has refused.
  let letters = randomId(10)
  let rpt_at = ''
  let isClosed = false
  onScopeDispose(() => (isClosed = true))

  async function attemptToSend() {
    if (isHeldUp()) return
    await whenTrue(() => isClosed || !isPreparing())
    if (isClosed || isHeldUp()) return

    const parts = partsOf()
    if (!parts) return
    rpt_at ||= deviceTime()
    const mark = { db_key: db_key ?? `${parts.source.type}_${letters}`, rpt_at }
    await finish(await queue.sendNew(fieldReport({ ...parts, mark })))
  }

  async function finish(end: SendEnd) {
    if (end === 'sent') {
      Toast.vesk('success', 'با موفقیت روی سرور بارگزاری شد')
      await attempt('leaving after the report was sent', () => RemoveSaveModal())
    } else if (end === 'kept' || end === 'lost') {
      await useLocalSave(() => end === 'kept', RemoveSaveModal).saveToDB()
    } else {
      rpt_at = ''
      if (end === 'refused') letters = randomId(10)
    }
  }

  async function send() {
    if (isSending.value) return
    isSending.value = true
    await attempt('sending the report', attemptToSend)
    isSending.value = false
  }

  return { isSending, send, RemoveSaveModal }
}
