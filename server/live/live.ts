/*
 * Decides who may enter a record's channel and passes changes on to those inside. The route checks
 * the channel's name and the account's view of the record, then signs the entry for the socket to
 * present. The middleware lets the handler finish first and sends a successful answer to the
 * record's channel.
 */
import { Hono } from 'hono'
import { createMiddleware } from 'hono/factory'
import { settings } from '@/core/values/settings'
import { managesUsers, type Account } from '../accounts/accounts'
import { signedIn } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readForm } from '../form'
import { refuse } from '../refusals'
import { visibleReports } from '../reports/lists'
import { seesTools } from '../tools/tools'
import { signatureOf } from './hub'

/**
 * For users and tools the right to the whole list decides and the id plays no part; ids of reports
 * are compared as text.
 */
function seesRecord(data: Data, account: Account, list: string, id: string) {
  if (list === 'users') return managesUsers(account)
  if (list === 'tools') return seesTools(account.record.access ?? [])
  return visibleReports(data.archive, account.record, list).some(({ report }) => String(report.id) === id)
}

/** Lets those into the channel of a record who may see it. */
export const live = new Hono<ServerEnv>().post('/broadcasting/auth', signedIn, async c => {
  const { data, session } = c.var
  const { socket_id = '', channel_name = '' } = await readForm(c)
  const [, list = '', id = ''] = /^presence-([\w-]+)\.(\d+)$/.exec(channel_name) ?? refuse(403)
  if (!seesRecord(data, session.account, list, id)) refuse(403)

  const user_id = session.account.record.id
  const channel_data = JSON.stringify({ user_id, user_info: { id: user_id } })
  const auth = `${settings.liveKey}:${signatureOf(socket_id, channel_name, channel_data)}`
  return c.json({ auth, channel_data })
})

/** Shows what somebody does to a record to all others who look at it. */
export const tellOthers = createMiddleware<ServerEnv>(async (c, next) => {
  await next()
  // "/api/evaporations/12" gives list and id; "/api/single-user" matches with both undefined, and
  // the id then comes from the form.
  const [, list, inPath] = /^\/api\/(?:([a-z_]+)\/(\d+)|single-user)$/.exec(c.req.path) ?? []
  if (!c.res.ok || !(inPath || c.req.path === '/api/single-user')) return
  const { action, id } = await readForm(c)
  if (action === 'Refreshed') return

  // A body can be read only once, so a copy is read and the original still goes to the client.
  const answer = await c.res.clone().json()
  const event = answer.Model ? 'App\\Events\\Updated' : 'App\\Events\\Messages'
  const channel = `presence-${list ?? 'users'}.${inPath ?? id}`
  c.var.data.hub.tell(channel, event, answer, c.req.header('X-Socket-Id'))
})
