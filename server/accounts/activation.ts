import { Hono } from 'hono'
import type { ServerEnv } from '../data'
import { readForm } from '../form'
import { refuseFields } from '../refusals'
import { findAccount } from './accounts'
import { findCode, sendCode, spendCode } from './codes'
import { findSession, openSession } from './sessions'

export const activation = new Hono<ServerEnv>()
  /** A signed-in user names the channel, "email" or "phone"; somebody who has just registered the phone. */
  .post('/send-activation-code', async c => {
    const { username = '' } = await readForm(c)
    const { accounts, codes } = c.var.data
    const account =
      findSession(c.var.data, c.req.header('Authorization'))?.account ?? findAccount(accounts, username)
    if (!account) return refuseFields({ username: 'کاربری با این مشخصات یافت نشد' })

    const { record } = account
    const channel = username === 'email' || username === record.email ? 'email' : 'phone'
    const pending = codes.find(code => code.kind === 'Activation' && code.account === account)
    return c.json(
      sendCode(c.var, {
        kind: 'Activation',
        account,
        channel,
        username: record[channel] ?? '',
        device: pending?.device,
      }),
    )
  })

  /** Proves the address that the code went to; the device of a registration is signed in with it. */
  .post('/account-activation', async c => {
    const code = findCode(c.var.data, 'Activation', await readForm(c))
    spendCode(c.var.data, code)
    const { account, channel, device } = code
    account.record[`${channel}_verified_at`] = new Date().toISOString()

    if (findSession(c.var.data, c.req.header('Authorization')))
      return c.json({ Model: account.record, goto: 'app_home' })
    if (!device) return c.json({ goto: 'app_login' })
    return c.json({ ...openSession(c.var.data, account, device), Model: account.record, goto: 'app_home' })
  })
