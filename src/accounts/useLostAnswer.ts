import { readonly, ref } from 'vue'
import { useNetworkStore } from '@/core/device/networkStore'
import type { ServerReply } from '@/core/request/askServer'
import { useRequestStore } from '@/core/request/requestStore'

/** What was asked without an answer. It outlives the screen: its user may look elsewhere before the next try. */
const unanswered = new Set<string>()

/**
 * After a lost answer the server may have done what it refuses from then on: the name is taken, the code is spent. Such
 * a refusal says more than the server can.
 */
export function useLostAnswer() {
  const request = useRequestStore()
  const network = useNetworkStore()
  const mayBeDone = ref(false)
  /** What has an answer whose screen is to come. Where that is lost, its user is still here. */
  let answered = ''

  /** Sends something that works once, and gives how it ended. */
  async function sendOnce(what: string, send: () => Promise<ServerReply>) {
    mayBeDone.value = false
    const { connected } = network // without it nothing leaves the phone
    const reply = await send()
    if (reply.end === 'silence' && connected) unanswered.add(what)
    if (reply.end === 'success') {
      unanswered.delete(what)
      answered = request.AnsweredUrl ? what : ''
    }
    const isRefused = reply.end === 'refused' || reply.end === 'failed'
    mayBeDone.value = isRefused && (unanswered.has(what) || answered === what)
    return reply
  }

  return { mayBeDone: readonly(mayBeDone), sendOnce }
}
