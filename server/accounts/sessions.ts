import { createMiddleware } from 'hono/factory'
import { randomBytes } from 'node:crypto'
import type { Data, ServerEnv } from '../data'
import type { Form } from '../form'
import { refuse, refuseFields } from '../refusals'
import { timeText } from '../times'
import type { Account } from './accounts'
import { deviceSecret } from './deviceSecret'

/** What a device tells about itself; `id` names it. */
export type Device = { id: string } & Record<string, unknown>

export interface Session {
  id: number
  secret: string
  account: Account
  device: Device
  created_at: string
  /** Its last request. */
  updated_at: string
  agent?: string
  /** Where the device can be told of messages while the app is closed. */
  pushToken?: string
}

export function readDevice({ token_description = '' }: Form): Device {
  try {
    const device: unknown = JSON.parse(token_description)
    if (device && typeof device === 'object' && 'id' in device && typeof device.id === 'string' && device.id)
      return { ...device, id: device.id }
  } catch {
    // Falls through to the refusal: no readable description, no session.
  }
  return refuseFields({ token_description: 'مشخصات دستگاه ارسال نشده است' })
}

let lastId = 0

/** Signs the account in on a device; gives what the device needs from then on. */
export function openSession(data: Data, account: Account, device: Device) {
  const now = timeText(Date.now())
  const session: Session = {
    id: ++lastId,
    secret: randomBytes(20).toString('hex'),
    account,
    device,
    created_at: now,
    updated_at: now,
  }
  data.sessions.push(session)
  return { Token: `${session.id}|${session.secret}`, Device: deviceSecret(device.id) }
}

export function findSession(data: Data, authorization = '') {
  const [, token] = /^Bearer (.+)$/.exec(authorization) ?? []
  return data.sessions.find(({ id, secret }) => `${id}|${secret}` === token)
}

/** Lets only signed-in users pass. */
export const signedIn = createMiddleware<ServerEnv & { Variables: { session: Session } }>(async (c, next) => {
  const session = findSession(c.var.data, c.req.header('Authorization')) ?? refuse(401)
  Object.assign(session, { updated_at: timeText(Date.now()), agent: c.req.header('User-Agent') })
  c.set('session', session)
  await next()
})
