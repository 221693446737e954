import { readonly, ref } from 'vue'
import { useUserStore } from '@/core/account/userStore'
import { useNetworkStore } from '@/core/device/networkStore'
import type { ServerReply } from '@/core/request/askServer'
import { useRequestStore } from '@/core/request/requestStore'

/**
 * After a lost answer the server may have done what it refuses from then on: the name is taken, the code is spent. Such
 * a refusal says more than the server can.
 */
export function useLostAnswer() {
  const request = useRequestStore()
  const network = useNetworkStore()
  const user = useUserStore()
  const mayBeDone = ref(false)
  /** What has an answer whose screen is to come. Where that is lost, its user is still here. */
  let answered = ''

  /** Sends something that works once, and gives how it ended. */
  async function sendOnce(what: string, send: () => Promise<ServerReply>) {
    mayBeDone.value = false
    const isRepeated = user.Unanswered.includes(what)
    // Noted at once, since the app may be closed before the answer. Without a connection nothing leaves the phone.
    if (network.connected && !isRepeated) user.Unanswered.push(what)
    const reply = await send()
    if (reply.end === 'success' || (reply.end !== 'silence' && !isRepeated))
      user.Unanswered = user.Unanswered.filter(sent => sent !== what)
    if (reply.end === 'success') answered = request.AnsweredUrl ? what : ''
    const isRefused = reply.end === 'refused' || reply.end === 'failed'
    mayBeDone.value = isRefused && (isRepeated || answered === what)
    return reply
  }

  return { mayBeDone: readonly(mayBeDone), sendOnce }
}
