import { Hono } from 'hono'
import type { ServerEnv } from '../data'
import { readForm } from '../form'
import { refuseFields } from '../refusals'
import { findAccount, type Account } from './accounts'
import { findCode, sendCode, spendCode } from './codes'
import { openSession, readDevice, signedIn } from './sessions'

/** What the app keeps of its user. */
const userAnswer = ({ record, holds }: Account) => ({
  Model: record,
  Stations: [],
  Sources: [],
  Tools: [],
  Successor: [],
  Passengers: [],
  Drivers: [],
  ...holds,
})

export const signIn = new Hono<ServerEnv>()
  .post('/login', async c => {
    const form = await readForm(c)
    const device = readDevice(form)
    const account = findAccount(c.var.data.accounts, form.username)
    if (!account || account.password !== form.password)
      return refuseFields({ username: 'نام کاربری یا گذرواژه صحیح نیست' })

    if (account.asksForCode)
      return c.json(
        sendCode(c.var, { kind: 'VerifyLogin', account, channel: 'phone', username: form.username ?? '' }),
      )
    return c.json({ ...openSession(c.var.data, account, device), ...userAnswer(account), goto: 'app_home' })
  })

  .post('/verify-login', async c => {
    const form = await readForm(c)
    const device = readDevice(form)
    const code = findCode(c.var.data, 'VerifyLogin', form)
    spendCode(c.var.data, code)
    return c.json({
      ...openSession(c.var.data, code.account, device),
      ...userAnswer(code.account),
      goto: 'app_home',
    })
  })

  .post('/user', signedIn, c => c.json(userAnswer(c.var.session.account)))

  .post('/logout', signedIn, c => {
    const { data, session } = c.var
    data.sessions = data.sessions.filter(other => other !== session)
    return c.json({})
  })
