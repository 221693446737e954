/*
 * Lists an account's sessions as devices and ends them, singly or all except the asking one.
 * Sessions live in data.sessions; ending one replaces that array by a filtered copy, after which
 * its token no longer finds a session. The same rows are part of the fuller answer about an
 * account.
 */
import { Hono } from 'hono'
import { mayManage } from '@/accounts/administration/authority'
import type { Data, ServerEnv } from '../data'
import { refuse } from '../refusals'
import { managesUsers, type Account } from './accounts'
import { signedIn, type Session } from './sessions'

/** The first that a browser calls itself by: most also name those that they descend from. */
const browsers = { Edg: 'Edge', Firefox: 'Firefox', Chrome: 'Chrome', Safari: 'Safari' }

function agentOf(userAgent = '') {
  // The order of the keys decides: Edge's user agent also contains Chrome/ and Safari/, and
  // Chrome's also contains Safari/, so the more specific names must come first.
  const mark = Object.keys(browsers).find(mark => userAgent.includes(`${mark}/`)) as keyof typeof browsers
  // When no browser matched, mark is undefined despite the cast; browser and version then normally
  // both end up undefined and are left out of the JSON.
  const [, browser_version] = new RegExp(`${mark}/([\\d.]+)`).exec(userAgent) ?? []
  return {
    browser: browsers[mark],
    browser_version,
    device_type: userAgent.includes('Mobile') ? 'phone' : 'desktop',
  }
}

/**
 * The fixed description values come before the device's own, which replace them; the parsed agent
 * comes last, so a device can't override it.
 */
const rowOf = ({ id, device, agent, created_at, updated_at }: Session) => ({
  id,
  created_at,
  updated_at,
  last_used_at: updated_at,
  description: { ip: '127.0.0.1', appVersion: '1.0.0', version: 'v1', ...device, agent: agentOf(agent) },
})

/** Where an account is signed in. */
const sessionsOf = (data: Data, account: Account) =>
  data.sessions.filter(session => session.account === account).map(rowOf)

/** What an administrator may know of an account. */
export const accountAnswer = (data: Data, account: Account) => ({
  ...account.record,
  stations: account.holds.Stations ?? [],
  sources: account.holds.Sources ?? [],
  robots: account.robots ?? [],
  Tokens: sessionsOf(data, account),
})

export const devices = new Hono<ServerEnv>()
  .post('/tokens', signedIn, c => c.json({ data: sessionsOf(c.var.data, c.var.session.account) }))

  .post('/tokens/:id{\\d+}', signedIn, c => {
    const { data, session } = c.var
    const { account } = session
    const ended = data.sessions.find(({ id }) => id === Number(c.req.param('id'))) ?? refuse(404)
    const isOwn = ended.account === account
    // One's own devices need no further right. For somebody else's, the account must manage users
    // and also have authority over the owner's record; either alone gives 403.
    if (!isOwn && !(managesUsers(account) && mayManage(account.record, ended.account.record))) refuse(403)

    data.sessions = data.sessions.filter(other => other !== ended)
    return c.json({ toast: ['success', 'دستگاه از حساب خارج شد'] })
  })

  .post('/destroy-other-devices', signedIn, c => {
    const { data, session } = c.var
    // Keeps the asking session and those of all other accounts, so nobody else is signed out.
    data.sessions = data.sessions.filter(other => other === session || other.account !== session.account)
    return c.json({ toast: ['success', 'سایر دستگاهها از حساب خارج شدند'] })
  })
