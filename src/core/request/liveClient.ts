/*
 * Builds the live connection: a Pusher client that holds the socket, and Echo on top of it for
 * channels and events. Joining a channel makes Pusher call `askForEntry`, whose answer lets the
 * user in or not. The returned object hides both libraries and passes members on as plain ids.
 */
import Echo from 'laravel-echo'
import Pusher from 'pusher-js'
import type { RealtimeClient } from '@/core/page/realtime'
import { settings } from '@/core/values/settings'
import { useRequestStore } from './requestStore'

/** Asks the server to let this user into a channel. It doesn't wait for the turn of the other requests. */
async function askForEntry(socket_id: string, channel_name: string) {
  // The token is read at each call, so a channel joined after a new sign-in uses the new one.
  const response = await fetch(settings.liveAuth, {
    method: 'POST',
    headers: { Accept: 'application/json', Authorization: `Bearer ${useRequestStore().Token}` },
    body: new URLSearchParams({ socket_id, channel_name }),
  })
  // `fetch` doesn't reject on a refusal such as 403. The throw is what brings it to `answer` as an
  // error.
  if (!response.ok) throw new Error(`No entry to "${channel_name}": ${response.status}`)
  return response.json()
}

/** Members are described by their ids, or by a record with it. */
const idOf = (member: unknown) => Number(Object(member).id ?? member)

/** Connects at once, and again after each interruption. */
export function createLiveClient(): RealtimeClient {
  // A URL leaves out the default port: for `https:` with 443 `port` is empty, `Number('')` gives
  // 0, and the fallback below applies.
  const { protocol, hostname, port } = new URL(settings.liveHost || location.origin)
  const client = new Pusher(settings.liveKey, {
    cluster: '',
    wsHost: hostname,
    wsPort: Number(port) || 80,
    wssPort: Number(port) || 443,
    forceTLS: protocol === 'https:',
    enabledTransports: ['ws', 'wss'],
    channelAuthorization: {
      // Passing both handlers to one `then` means that `answer` gets either the entry or the
      // error, not both.
      customHandler: ({ socketId, channelName }, answer) =>
        void askForEntry(socketId, channelName).then(
          entry => answer(null, entry),
          error => answer(error, null),
        ),
    },
  })
  const echo = new Echo({ broadcaster: 'pusher', key: settings.liveKey, client })

  return {
    get connected() {
      return client.connection.state === 'connected'
    },
    socketId: () => echo.socketId(),
    join(name) {
      const channel = echo.join(name)
      return {
        get established() {
          // Echo puts `presence-` before the name when it joins, but Pusher's own lookup needs the
          // full name. A channel it doesn't know counts as not established.
          return Boolean(client.channel(`presence-${name}`)?.subscribed)
        },
        // `here` hands over the whole list, the two below one member at a time.
        onMembers: handler => void channel.here((members: unknown[]) => handler(members.map(idOf))),
        onJoin: handler => void channel.joining((member: unknown) => handler(idOf(member))),
        onLeave: handler => void channel.leaving((member: unknown) => handler(idOf(member))),
        onEvent: (event, handler) => void channel.listen(event, handler),
      }
    },
    leave: name => echo.leave(name),
  }
}
