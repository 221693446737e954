/*
 * Recovers a forgotten password in three requests and changes a known one in a single request. The
 * recovery sends a code, confirms it, and takes it once more with the new password; no session is
 * needed, because the code leads to the account. A change needs both a session and the present
 * password.
 */
import { Hono } from 'hono'
import type { ServerEnv } from '../data'
import { readForm } from '../form'
import { refuseFields } from '../refusals'
import { checkForm, passwordRules, strongPasswordRules } from '../validation'
import { findAccount } from './accounts'
import { findCode, sendCode, spendCode } from './codes'
import { signedIn } from './sessions'

export const passwords = new Hono<ServerEnv>()
  .post('/send-password-demand-code', async c => {
    const { username = '' } = await readForm(c)
    const account = findAccount(c.var.data.accounts, username)
    if (!account) return refuseFields({ username: 'کاربری با این مشخصات یافت نشد' })
    // An address with @ chooses email; anything else, be it a phone number or a plain username,
    // has the code sent to the phone.
    const channel = username.includes('@') ? 'email' : 'phone'
    return c.json(sendCode(c.var, { kind: 'ForgetPassword', account, channel, username }))
  })

  /** The code stays good: the new password brings it back. */
  .post('/password_reset_code', async c => {
    const { digits, username } = findCode(c.var.data, 'ForgetPassword', await readForm(c))
    return c.json({ code: digits, username, goto: 'app_password_reset' })
  })

  .post('/set-new-password', async c => {
    const form = await readForm(c)
    const code = findCode(c.var.data, 'ForgetPassword', form)
    checkForm(form, strongPasswordRules)
    // Spent only after the form has passed, so that a password that breaks the rules can be
    // corrected and sent again with the same code.
    spendCode(c.var.data, code)
    // The account comes with the code and isn't looked up again by the posted username.
    code.account.password = form.password ?? ''
    return c.json({ toast: ['success', 'گذرواژه جدید ذخیره شد'], goto: 'app_login' })
  })

  .post('/change-password', signedIn, async c => {
    const form = await readForm(c)
    const { account } = c.var.session
    // Checked before the rules for the new password, so a wrong present password is the only error
    // reported.
    if (form.current_password !== account.password)
      return refuseFields({ current_password: 'رمز عبور فعلی صحیح نیست' })
    checkForm(form, passwordRules)
    account.password = form.password ?? ''
    return c.json({ toast: ['success', 'رمز عبور تغییر کرد'] })
  })
