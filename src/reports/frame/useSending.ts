import { nextTick, ref } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { Toast } from '@/core/page/toast'
import type { SendReply } from '@/core/queue/queue'
import { markPart, type RecordMark } from '@/core/queue/openWorkStore'
import { useQueueStore, type Manner } from '@/core/queue/queueStore'
import type { RecordRules } from '@/core/queue/recordRules'
import type { Corrections } from '@/core/request/answer'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { GregorianDate } from '@/core/values/dates'
import { randomId } from '@/core/values/ids'
import { useKeeper } from '@/reports/openWork/useKeeper'
import { useKept } from '@/reports/openWork/useKept'
import type { Posted } from '@/reports/sections/section'
import { useModal, type GuardSettings } from '@/ui/dialogs/useModal'
import { useLocalSave } from './useLocalSave'

type Outgoing = Posted & { db_key: string }

interface SendingSettings extends GuardSettings, Manner {
  /** Where the screen goes afterwards. */
  BackUrl: RouteLocationRaw
  /** How many letters the key of the record has. */
  letterCount?: number
  /** Whether the record may go, once its photos and files are made ready: that of `useSections`, or `useReadiness`. */
  isReady: () => Promise<boolean>
  /**
   * What is sent, read at the last moment. Its key is to hold the letters, by which the server tells a repeat; they and
   * the device's time, "YYYY-MM-DD HH:mm:ss", stay the same until the record has arrived or was refused.
   */
  recordOf: (letters: string, time: string) => Outgoing | Promise<Outgoing>
  /** Takes the place of leaving the screen, for one that goes on after a record. It hears the server's answer. */
  onSent?: (answer: unknown) => unknown
  /** Hears that the record waits on the device, before the screen is left. */
  onKept?: () => unknown
  /** Hears what the server has refused, by field. */
  onRefused?: (corrections: Corrections) => unknown
}

/**
 * The way of a record from the accepted review to the server or the device's queue, and out of its screen. One
 * attempt runs at a time; `isSending` is true until it has ended.
 */
export function useSending({ letterCount = 10, isReady, recordOf, ...settings }: SendingSettings) {
  const queue = useQueueStore()
  const isSending = ref(false)
  /** The record lies on the device by now, and goes its way whatever becomes of the screen. */
  const isOnItsWay = ref(false)
  /** Whose record this is, whatever becomes of the session meanwhile, here or in another tab. */
  const owner = useRequestStore().User?.id
  const { BackUrl, RemoveSaveModal, leaveFor, isGuarded } = useModal(settings)
  BackUrl.value = settings.BackUrl

  // The server takes a second record with the same letters for the same one, so they change only once it has refused.
  const newMark = (): RecordMark => ({ letters: randomId(letterCount), time: '' })
  const { endWork } = useKeeper()
  const mark = useKept(markPart, newMark(), false)

  /** Whoever has left meanwhile finds the record among the unsent ones, with the reasons. */
  const restAfterRefusal: RecordRules['onRefused'] = (stored, { corrections }) =>
    isGuarded.value ? null : { ...stored, errors: corrections }

  const rules: RecordRules = {
    ...settings.rules,
    onKept(record) {
      isOnItsWay.value = true
      return settings.rules?.onKept?.(record)
    },
    async onRefused(stored, refusal) {
      isOnItsWay.value = false
      await nextTick() // the frame asks no more whether to leave: after this the device may drop the record
      return (settings.rules?.onRefused ?? restAfterRefusal)(stored, refusal)
    },
  }

  async function attemptToSend() {
    if (!(await isReady())) return

    mark.value.time ||= GregorianDate.format(new Date())
    const { url, ...record } = await recordOf(mark.value.letters, mark.value.time)
    if (!url) return
    const reply = queue.sendNew({ url, ...record }, owner, { ...settings, rules })
    await goOnAfter(await reply.finally(() => (isOnItsWay.value = false)))
  }

  async function goOnAfter(reply: SendReply) {
    if (reply.end === 'sent') {
      Toast.vesk('success', 'با موفقیت روی سرور بارگزاری شد')
      mark.value = newMark()
      const { onSent = () => RemoveSaveModal() } = settings
      await attempt('going on after the report was sent', () => onSent(reply.data))
    } else if (reply.end === 'refused') {
      mark.value = newMark()
      await attempt('showing what was refused', () => settings.onRefused?.(reply.corrections))
    } else if (reply.end === 'busy') {
      mark.value.time = ''
    } else {
      if (reply.end === 'kept') endWork()
      const leave = () => RemoveSaveModal(undefined, settings.onKept)
      await useLocalSave(() => reply.end === 'kept', leave).saveToDB()
    }
  }

  async function sendRecord() {
    if (isSending.value) return
    isSending.value = true
    await attempt('sending the report', attemptToSend)
    isSending.value = false
  }

  return { owner, isSending, isOnItsWay, sendRecord, RemoveSaveModal, leaveFor }
}
