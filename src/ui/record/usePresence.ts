import { onScopeDispose, ref } from 'vue'
import { realtime } from '@/core/page/realtime'
import { connectLive } from '@/core/request/connectLive'
import { attempt } from '@/core/values/attempt'

const patience = 2000
const events = ['.App\\Events\\Updated', '.App\\Events\\Messages']

/** Who else looks at a record, and what they do to it, for as long as the calling screen is open. */
export function usePresence(onEvent: (data: unknown) => unknown) {
  const onlineUsers = ref<number[]>([])
  let timer: ReturnType<typeof setInterval> | undefined
  let joined = ''

  /** Joins the channel once, as soon as there is a live connection, which itself sees to interruptions. */
  function followChannel(name: string) {
    attempt('live connection', connectLive)
    timer = setInterval(() => {
      if (!realtime.client?.connected) return
      clearInterval(timer)
      joined = name
      const channel = realtime.client.join(name)
      channel.onMembers(userIds => (onlineUsers.value = userIds))
      channel.onJoin(userId => (onlineUsers.value = [...new Set([...onlineUsers.value, userId])]))
      channel.onLeave(userId => (onlineUsers.value = onlineUsers.value.filter(id => id !== userId)))
      for (const event of events) channel.onEvent(event, onEvent)
    }, patience)
  }

  onScopeDispose(() => {
    clearInterval(timer)
    if (joined) realtime.client?.leave(joined)
  })

  return { onlineUsers, followChannel }
}
