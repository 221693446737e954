import { onScopeDispose, ref, watch } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { Toast } from '@/core/page/toast'
import type { SendEnd } from '@/core/queue/queue'
import { useQueueStore } from '@/core/queue/queueStore'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { GregorianDate } from '@/core/values/dates'
import { randomId } from '@/core/values/ids'
import type { Posted } from '@/reports/sections/section'
import { useLocalSave } from '@/ui/dialogs/useLocalSave'
import { useModal } from '@/ui/dialogs/useModal'

interface SendingSettings {
  /** Where the screen goes afterwards. */
  BackUrl: RouteLocationRaw
  /** Whether something is missing. It leads the user there. */
  isHeldUp: () => boolean
  /** Whether photos or files are still being made ready. */
  isPreparing: () => boolean
  /**
   * What is sent, read at the last moment. Its key is to hold the letters, by which the server tells a repeat; they and
   * the device's time, "YYYY-MM-DD HH:mm:ss", stay the same until the record has arrived or was refused.
   */
  recordOf: (letters: string, time: string) => Posted & { db_key: string }
}

const whenTrue = (holds: () => boolean) =>
  new Promise<unknown>(resolve => (holds() ? resolve(true) : watch(holds, resolve, { once: true })))

/**
 * The way of a record from the accepted review to the server or the device's queue, and out of its screen. One
 * attempt runs at a time; `isSending` is true until it has ended.
 */
export function useSending({ isHeldUp, isPreparing, recordOf, ...settings }: SendingSettings) {
  const queue = useQueueStore()
  const isSending = ref(false)
  /** Whose record this is, whatever becomes of the session meanwhile, here or in another tab. */
  const owner = useRequestStore().User?.id
  const { BackUrl, RemoveSaveModal } = useModal()
  BackUrl.value = settings.BackUrl

  // The server takes a second record with the same letters for the same one, so they change only once it has refused.
  let letters = randomId(10)
  let time = ''
  let isClosed = false
  onScopeDispose(() => (isClosed = true))

  async function attemptToSend() {
    if (isHeldUp()) return
    await whenTrue(() => isClosed || !isPreparing())
    if (isClosed || isHeldUp()) return

    time ||= GregorianDate.format(new Date())
    const { url, ...record } = recordOf(letters, time)
    if (url) await leaveAfter(await queue.sendNew({ url, ...record }, owner))
  }

  async function leaveAfter(end: SendEnd) {
    if (end === 'sent') {
      Toast.vesk('success', 'با موفقیت روی سرور بارگزاری شد')
      await attempt('leaving after the report was sent', () => RemoveSaveModal())
    } else if (end === 'kept' || end === 'lost') {
      await useLocalSave(() => end === 'kept', RemoveSaveModal).saveToDB()
    } else {
      time = ''
      if (end === 'refused') letters = randomId(10)
    }
  }

  async function sendRecord() {
    if (isSending.value) return
    isSending.value = true
    await attempt('sending the report', attemptToSend)
    isSending.value = false
  }

  return { owner, isSending, sendRecord, RemoveSaveModal }
}
