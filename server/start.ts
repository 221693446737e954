import { serve, type ServerType } from '@hono/node-server'
import { existsSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { createApp } from './app'
import { createData } from './data'
import { serveSockets } from './live/sockets'
import { createPages } from './pages'

type Fetch = ReturnType<typeof createApp>['fetch']

function listen(fetch: Fetch, port: number) {
  return new Promise<ServerType>((resolve, reject) => {
    const server = serve({ fetch, port, hostname: '127.0.0.1' }, () => resolve(server))
    server.once('error', reject)
  })
}

/** On this port or the next free one. */
async function listenNear(fetch: Fetch, port: number): Promise<ServerType> {
  try {
    return await listen(fetch, port)
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
    return listenNear(fetch, port + 1)
  }
}

/** Serves the company's server and, once it is built, the app; for this machine alone. Port 0 takes any. */
export async function startServer(port: number, options?: Parameters<typeof createApp>[1]) {
  const data = createData()
  const app = createApp(data, options)
  if (existsSync(data.release)) app.route('/', createPages())
  const server = await listenNear(app.fetch, port)
  serveSockets(server, data)
  const { port: taken } = server.address() as AddressInfo
  return { address: `http://127.0.0.1:${taken}`, data, server }
}
