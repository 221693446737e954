import { computed, onScopeDispose, ref, watch } from 'vue'
import { useUserStore } from '@/core/account/userStore'
import { longestTurn } from '@/core/database/useTableSync'
import { useNetworkStore } from '@/core/device/networkStore'
import { useAppStore } from '@/core/page/appStore'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { sleep } from '@/core/values/sleep'
import { useQueueStore } from './queueStore'
import { isAnyRecordHeld } from './recordLock'
import { createTurns, sendWaiting } from './sender'

/**
 * Sends the signed-in user's waiting records by itself: when the app starts, when the connection or a new record of the
 * user comes, and every few minutes. It stands back while a form is open, and makes up for it afterwards. Outside a
 * scope it goes on for as long as the page lives.
 */
export function useSender({ interval = 180_000, pause = 1000 } = {}) {
  const app = useAppStore()
  const request = useRequestStore()
  const network = useNetworkStore()
  const queue = useQueueStore()

  const isReady = ref(false)
  const isDue = ref(false)
  const isRunning = ref(false)
  let turns = createTurns(interval)
  const isConnected = computed(() => isReady.value && Boolean(request.User) && network.connected)
  const isFree = computed(() => isConnected.value && app.OpenForms === app.LongForms)

  const freeCutOff = () => attempt('records whose send was cut off', () => queue.freeCutOff())

  async function send(db_key: string) {
    const end = await queue.sendStored(db_key, 'Sending')
    if (request.User) turns.note(db_key, end) // else only the session has ended
    return end
  }

  /** Since when others are sending. A form that opens ends the round, but not the wait. */
  let waitsSince = Infinity
  async function isOthersTurn() {
    const isTaken = await isAnyRecordHeld()
    waitsSince = isTaken ? Math.min(waitsSince, Date.now()) : Infinity
    return isTaken && Date.now() - waitsSince < longestTurn
  }

  async function run() {
    isRunning.value = true
    isDue.value = false
    await freeCutOff() // another tab may have been closed in the middle
    await sendWaiting({
      waitingKeys: async () => turns.among(await queue.waitingKeys()),
      send,
      isFree: () => isFree.value,
      isOthersTurn,
      pause: () => sleep(pause),
    })
  }

  watch(
    () => app.Mounted,
    async isMounted => {
      if (!isMounted) return
      await freeCutOff()
      isReady.value = true
    },
    { immediate: true },
  )
  watch(isConnected, isNow => (isDue.value ||= isNow))
  watch(
    () => isReady.value && useUserStore().GrantsKept,
    async isNew => {
      if (!isNew) return
      await attempt('records that lacked a right', () => queue.freeDenied())
      turns = createTurns(interval)
      isDue.value = true
    },
  )
  const timer = setInterval(() => (isDue.value = true), interval)
  onScopeDispose(() => {
    clearInterval(timer)
    isReady.value = false
  }, true)
  watch(
    () => isDue.value && isFree.value && !isRunning.value,
    async mayStart => {
      if (!mayStart) return
      await attempt('sending what waits', run)
      isDue.value ||= !isFree.value // somebody came in between
      isRunning.value = false
    },
  )
}
