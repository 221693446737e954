/*
 * Signs users in by password, with a second step by code for accounts that ask for it, and signs
 * them out. Both ways in end in openSession and answer with the token, the device secret and the
 * user's data at once. In that data, the lists an account holds replace the empty ones, so the app
 * finds every list present.
 */
import { Hono } from 'hono'
import type { Data, ServerEnv } from '../data'
import { readForm } from '../form'
import { refuseFields } from '../refusals'
import { toolsOf } from '../tools/stock'
import { findAccount, type Account } from './accounts'
import { findCode, sendCode, spendCode } from './codes'
import { openSession, readDevice, signedIn } from './sessions'

/** What the app keeps of its user. */
const userAnswer = ({ tools }: Data, { record, holds }: Account) => ({
  Model: record,
  Stations: [],
  Sources: [],
  Tools: toolsOf(tools, record),
  Successor: [],
  Passengers: [],
  Drivers: [],
  ...holds,
})

export const signIn = new Hono<ServerEnv>()
  .post('/login', async c => {
    const form = await readForm(c)
    // Read before the password is checked and before any code is sent, so a request without a
    // usable device has no effect.
    const device = readDevice(form)
    const account = findAccount(c.var.data.accounts, form.username)
    // An unknown user and a wrong password get the same answer, which therefore doesn't reveal
    // whether the account exists.
    if (!account || account.password !== form.password)
      return refuseFields({ username: 'نام کاربری یا گذرواژه صحیح نیست' })

    // Answers without a token; the session opens only in /verify-login, to which the device must
    // send its description again.
    if (account.asksForCode)
      return c.json(
        sendCode(c.var, { kind: 'VerifyLogin', account, channel: 'phone', username: form.username ?? '' }),
      )
    return c.json({
      ...openSession(c.var.data, account, device),
      ...userAnswer(c.var.data, account),
      goto: 'app_home',
    })
  })

  .post('/verify-login', async c => {
    const form = await readForm(c)
    const device = readDevice(form)
    const code = findCode(c.var.data, 'VerifyLogin', form)
    // Spent before the session opens, so one code can't open two. An unreadable device was refused
    // above and leaves the code usable.
    spendCode(c.var.data, code)
    return c.json({
      ...openSession(c.var.data, code.account, device),
      ...userAnswer(c.var.data, code.account),
      goto: 'app_home',
    })
  })

  .post('/user', signedIn, c => c.json(userAnswer(c.var.data, c.var.session.account)))

  .post('/logout', signedIn, c => {
    const { data, session } = c.var
    // Ends this session only; the account stays signed in on its other devices.
    data.sessions = data.sessions.filter(other => other !== session)
    return c.json({})
  })
