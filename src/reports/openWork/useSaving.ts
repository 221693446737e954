import { computed, ref, shallowRef } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { useUserStore } from '@/core/account/userStore'
import { isOwnWork } from '@/core/database/ownWork'
import { useNetworkStore } from '@/core/device/networkStore'
import { Toast } from '@/core/page/toast'
import { useOpenWorkStore, type OpenWork } from '@/core/queue/openWorkStore'
import type { Corrections } from '@/core/request/answer'
import { askServer, type ServerReply } from '@/core/request/askServer'
import { RequestErrorMessages, useRequestStore } from '@/core/request/requestStore'
import { lookUp } from '@/core/tables/codeTable'
import { attempt } from '@/core/values/attempt'
import { GregorianDate } from '@/core/values/dates'
import type { RightCode } from '@/reference/rights'
import { isHeldUpBy } from '@/reports/frame/leadToObstacle'
import { useLocalSave } from '@/reports/frame/useLocalSave'
import { useSending } from '@/reports/frame/useSending'
import type { Obstacle } from '@/reports/sections/section'
import { useReadiness } from '@/reports/sections/useReadiness'
import { useKeeper } from './useKeeper'
import * as workRules from './workRules'

/** "Temporary" can be repeated for as long as the work goes on, "Final" ends it. */
export type SubmitType = 'Temporary' | 'Final'

interface SavingSettings {
  /** Where the screen goes after the last save. */
  BackUrl: RouteLocationRaw
  /** Who may save; others only look. */
  right: RightCode
  /** What such a save asks for. The first thing that is missing holds it up, with or without a flag. */
  checks: (submit_type: SubmitType) => Obstacle[]
  /** Whether photos or files are still being made ready. */
  isPreparing: () => boolean
  /** The fields of the record, read at the last moment, without those that every save has. */
  recordOf: () => object
}

function opened(work?: OpenWork) {
  if (!work) throw new Error('There is no open work to save. Put the screen into an OpenWorkScreen.')
  return work
}

/**
 * Takes the open work of the calling screen to the server: as often as its user likes while the
 * screen stays, and a last time at the end. Only the last save waits in the queue where there is no connection. What
 * the server makes of that one ends the work or opens it again (`workRules`).
 */
export function useSaving({ checks, isPreparing, recordOf, right, BackUrl }: SavingSettings) {
  const request = useRequestStore()
  const network = useNetworkStore()
  const user = useUserStore()
  const { isKept, ...keeper } = useKeeper()
  const work = opened(keeper.work)

  const maySave = computed(() => user.Accesses.includes(right))
  /** What the server had to say about the last save. */
  const corrections = shallowRef(work.corrections)
  async function takeCorrections(given: Corrections | null) {
    corrections.value = work.corrections = given
    await useOpenWorkStore().noteCorrections(work.db_key, given)
  }

  const record = (submit_type: SubmitType) => ({
    submit_type,
    ...recordOf(),
    url: work.kind,
    last_changed: GregorianDate.format(new Date()),
    errors: null,
    db_key: work.db_key,
  })

  const isHeldUp = (submit_type: SubmitType) =>
    isHeldUpBy(checks(submit_type).find(({ isFailing }) => isFailing))
  const { isClosed, isReady } = useReadiness({ isPreparing, isHeldUp })
  const final = useSending({
    BackUrl,
    isLong: true,
    isReady: () => isReady('Final'),
    recordOf: () => record('Final'),
    rules: workRules,
    onRefused: takeCorrections,
  })

  const isSavingTemporary = ref(false)

  async function post(): Promise<ServerReply> {
    if (!isOwnWork(work, request.User?.id)) return { end: 'silence' }
    const waitsWhile = () => network.connected && !isClosed.value
    return askServer(work.kind, { ...record('Temporary') }, { showError: false, waitsWhile })
  }

  async function saveTemporary() {
    if (!(await isReady('Temporary'))) return
    const reply = await post()
    await takeCorrections(reply.end === 'refused' ? reply.corrections : null)
    if (reply.end === 'success') return Toast.vesk('success', 'با موفقیت روی سرور بارگزاری شد')
    if (reply.end === 'refused') return
    const reason = reply.end === 'failed' && lookUp(RequestErrorMessages, reply.status)
    if (reason && request.User) Toast.vesk('error', reason)
    await useLocalSave(isKept).saveToDB()
  }

  return {
    BackUrl,
    maySave,
    corrections,
    isSavingFinal: final.isSending,
    isSavingTemporary,
    /** Whether all that was entered lies on the device. */
    isSafe: keeper.isSafe,
    RemoveSaveModal: final.RemoveSaveModal,
    /** Whether something is missing for such a save. Its user is led there. */
    isHeldUp,
    async save(submit_type: SubmitType) {
      if (!maySave.value || isSavingTemporary.value || final.isSending.value) return
      if (submit_type === 'Final') return final.sendRecord()
      isSavingTemporary.value = true
      await attempt('saving open work', saveTemporary)
      isSavingTemporary.value = false
    },
  }
}

export type Saving = ReturnType<typeof useSaving>
