import { onScopeDispose } from 'vue'
import { useUserStore } from '@/core/account/userStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { useInterval } from '@/core/page/useInterval'

const seconds = 1000
const minutes = 60 * seconds

/**
 * What the office confirms or grants comes to a phone that is signed in already. For whoever waits for it, it is asked
 * for every minute that the screen shows, for others when they come to it.
 */
export function useFreshUser() {
  const user = useUserStore()
  const network = useNetworkStore()
  const closing = new AbortController()
  onScopeDispose(() => closing.abort())

  const isWaiting = () => user.MyConfirm !== 'Confirm' || !user.RefreshedAt
  function isDue() {
    const age = Math.abs(Date.now() - user.RefreshedAt) // the clock may have been put back
    const isSeen = !closing.signal.aborted && !document.hidden
    return isSeen && network.connected && age > (isWaiting() ? 10 * seconds : 5 * minutes)
  }

  let isAsking = false
  async function refresh() {
    if (isAsking || !isDue()) return
    isAsking = true
    await user.refreshUser(isDue)
    isAsking = false
  }

  refresh()
  useInterval(() => isWaiting() && refresh(), minutes)
  document.addEventListener('visibilitychange', refresh, closing)
}
