/*
 * Keeps in memory which sockets watch which channel, and sends them events. Joining and leaving
 * replace a channel's list of guests, and tell the others only when a user's first page comes or
 * the last one goes. The signatures let a socket's later request to join be checked against what
 * the server granted.
 */
import { createHmac, randomBytes } from 'node:crypto'

interface Guest {
  socketId: string
  userId: number
  send: (message: object) => void
}

/**
 * New at each start of the process, so signatures made before a restart no longer match.
 */
const secret = randomBytes(16)

/** Proves that the server has let somebody into a channel. */
export const signatureOf = (socketId: string, channel: string, member: string) =>
  createHmac('sha256', secret).update(`${socketId}:${channel}:${member}`).digest('hex')

/** Who looks at which record just now. */
export function createHub() {
  const channels = new Map<string, Guest[]>()
  const guestsOf = (channel: string) => channels.get(channel) ?? []

  function tell(channel: string, event: string, data: object, exceptSocket?: string) {
    for (const { socketId, send } of guestsOf(channel))
      if (socketId !== exceptSocket) send({ event, channel, data: JSON.stringify(data) })
  }

  /** The same user may look from two pages. */
  const isThere = (channel: string, user: number) => guestsOf(channel).some(({ userId }) => userId === user)

  return {
    tell,
    join(channel: string, guest: Guest) {
      const { userId } = guest
      // Comes before the guest is added: afterwards the user would count as present and nobody
      // would hear of the arrival.
      if (!isThere(channel, userId))
        tell(channel, 'pusher_internal:member_added', { user_id: userId, user_info: { id: userId } })
      channels.set(channel, [...guestsOf(channel), guest])
      const ids = [...new Set(guestsOf(channel).map(({ userId }) => userId))]
      const hash = Object.fromEntries(ids.map(id => [id, { id }]))
      const data = JSON.stringify({ presence: { count: ids.length, ids, hash } })
      guest.send({ event: 'pusher_internal:subscription_succeeded', channel, data })
    },
    leave(socketId: string, channel: string) {
      const guest = guestsOf(channel).find(guest => guest.socketId === socketId)
      if (!guest) return
      channels.set(
        channel,
        guestsOf(channel).filter(other => other !== guest),
      )
      // Asked after the removal, so a user whose second page is still open is not reported as
      // gone.
      if (!isThere(channel, guest.userId))
        tell(channel, 'pusher_internal:member_removed', { user_id: guest.userId })
    },
    channels: () => [...channels.keys()],
  }
}
