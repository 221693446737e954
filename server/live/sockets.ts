/*
 * Accepts web sockets on the HTTP server and turns their messages into calls of the hub. Each
 * connection first gets an id, which the page needs to have its entry to a channel signed.
 * Subscribing computes the signature again over socket, channel and channel data, and joins only
 * when the two agree.
 */
import type { ServerType } from '@hono/node-server'
import type { Server } from 'node:http'
import { WebSocketServer } from 'ws'
import { settings } from '@/core/values/settings'
import type { Data } from '../data'
import { signatureOf } from './hub'

interface Message {
  event: string
  data: { channel: string; auth?: string; channel_data?: string }
}

let lastId = 0

/** Speaks with the pages that hold a live connection, in the protocol of their client. */
export function serveSockets(server: ServerType, data: Data) {
  new WebSocketServer({ server: server as Server, path: `/app/${settings.liveKey}` }).on(
    'connection',
    socket => {
      const socketId = `1.${++lastId}`
      const send = (message: object) => socket.send(JSON.stringify(message))
      const established = JSON.stringify({ socket_id: socketId, activity_timeout: 120 })
      send({ event: 'pusher:connection_established', data: established })

      const answers: Record<string, (data: Message['data']) => void> = {
        'pusher:ping': () => send({ event: 'pusher:pong' }),
        'pusher:subscribe'({ channel, auth, channel_data = '{}' }) {
          if (auth !== `${settings.liveKey}:${signatureOf(socketId, channel, channel_data)}`)
            return send({ event: 'pusher:subscription_error', channel, data: { status: 403 } })
          // The user id is read from the signed text, so it is the one that the server put there.
          data.hub.join(channel, { socketId, userId: JSON.parse(channel_data).user_id, send })
        },
        'pusher:unsubscribe': ({ channel }) => data.hub.leave(socketId, channel),
      }
      socket.on('message', text => {
        const message: Message = JSON.parse(String(text))
        answers[message.event]?.(message.data)
      })
      // Leaving a channel that the socket never joined does nothing, so all of them can be gone
      // through.
      socket.on('close', () => data.hub.channels().forEach(channel => data.hub.leave(socketId, channel)))
    },
  )
}
