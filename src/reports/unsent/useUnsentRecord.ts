import { computed, nextTick, shallowRef, watch } from 'vue'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { Toast } from '@/core/page/toast'
import { readChoice } from '@/core/page/ownChoices'
import { useSiteSetting } from '@/core/page/useSiteSetting'
import { isExpired, isMarked } from '@/core/queue/queue'
import { useQueueStore } from '@/core/queue/queueStore'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { useStepBack } from '@/ui/frame/useStepBack'
import { expiredText, type UnsentRecord } from './unsentRecord'

/** Repeats a setting to the service worker, which forgets all of them whenever it stops. */
function repeatSetting() {
  const BGSynced = readChoice('BGSynced')
  useSiteSetting().PostMessage({ BGSynced })
  return BGSynced === 'Synced'
}

/** The record that was opened from the list, until it is sent or deleted. Without one the screen closes. */
export function useUnsentRecord() {
  const app = useAppStore()
  const models = useModelStore()
  const queue = useQueueStore()
  const request = useRequestStore()
  const goBack = useStepBack()

  const record = shallowRef<UnsentRecord>()
  const isSending = computed(() => request.RequestLoading && request.RequestUrl === record.value?.url)
  const isSynced = repeatSetting()

  async function load() {
    const row = models.UnsentReport ? await queue.ownRow(models.UnsentReport) : undefined
    if (row?.url) record.value = row
  }
  watch(
    () => app.Mounted,
    async isMounted => {
      if (!isMounted) return
      await attempt('unsent record', load)
      if (!record.value) goBack()
    },
    { immediate: true },
  )

  /** What lies over the record goes with it, and can't keep the screen open. */
  async function close() {
    if (!record.value) return
    record.value = undefined
    await nextTick()
    goBack()
  }
  // It may leave while it is being looked at, whoever sends it.
  watch(
    () => queue.lastArrived,
    async db_key => {
      if (db_key !== record.value?.db_key) return
      Toast.vesk('success', 'گزارش با موفقیت ارسال شد')
      await close()
    },
  )

  const tellItIsHeld = () => Toast.vesk('info', 'گزارش در حال ارسال در پس زمینه است ...')

  /** Gives the record as it is now if its user may still do something with it, and else says why not. */
  async function takeRecord() {
    const row = record.value && (await queue.ownRow(record.value.db_key))
    if (!row) await close()
    else if (isExpired(row)) Toast.vesk('error', expiredText)
    else if (isSynced && isMarked(row, 'Sending')) tellItIsHeld()
    else return row
  }

  async function sendRecord() {
    const taken = await takeRecord()
    if (!taken) return
    const end = await queue.sendStored(taken.db_key, 'manual')
    if (end === 'held') tellItIsHeld()
    if (end === 'failed' || end === 'silence') Toast.vesk('error', 'گزارش ارسال نشده است')
    if (end === 'refused') await load() // it says why
    if (end === 'gone') await close()
  }

  async function discardRecord() {
    const taken = await takeRecord()
    if (!taken) return
    try {
      const end = await queue.discard(taken.db_key)
      if (end === 'held') return tellItIsHeld()
      if (end === 'deleted') Toast.vesk('info', 'گزارش با موفقیت حذف شد')
      await close()
    } catch (error) {
      console.error('[unsent record] could not be deleted:', error)
      Toast.vesk('error', 'گزارش حذف نشده است')
    }
  }

  return { record, isSending, takeRecord, sendRecord, discardRecord }
}
