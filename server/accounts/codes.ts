import { randomInt } from 'node:crypto'
import type { Data, ServerEnv } from '../data'
import type { Form } from '../form'
import { refuseFields } from '../refusals'
import type { Account } from './accounts'
import type { Device } from './sessions'

type CodeKind = 'Activation' | 'ForgetPassword' | 'VerifyLogin'
export type Channel = 'phone' | 'email'

export interface OneTimeCode {
  kind: CodeKind
  digits: string
  account: Account
  /** Where it went: who can read it has proved to own this address. */
  channel: Channel
  /** What the account is called in the code screen. */
  username: string
  /** The device of a registration; the code that ends it arrives without one. */
  device?: Device
  expires: number
}

const secondsValid = 180

/** "Sends" a code: the developer reads it in the log. The answer leads the app to the screen that takes it. */
export function sendCode(
  { data, tellDeveloper }: ServerEnv['Variables'],
  code: Omit<OneTimeCode, 'digits' | 'expires'>,
) {
  const digits = String(randomInt(1_000_000)).padStart(6, '0')
  data.codes = data.codes.filter(({ kind, account }) => kind !== code.kind || account !== code.account)
  data.codes.push({ ...code, digits, expires: Date.now() + secondsValid * 1000 })
  tellDeveloper(`The code for ${code.username} is ${digits}`)

  return {
    ActiveType: code.kind,
    expired_at: secondsValid,
    username: code.username,
    goto: 'app_active_code',
  }
}

/** The pending code that the user typed, or a refusal. */
export function findCode(data: Data, kind: CodeKind, form: Form) {
  const code = data.codes.find(
    code => code.kind === kind && code.username === form.username && code.digits === form.code,
  )
  if (code && code.expires > Date.now()) return code
  return refuseFields({ code: 'کد وارد شده صحیح نیست یا زمان آن گذشته است' })
}

/** A code works once. */
export function spendCode(data: Data, code: OneTimeCode) {
  data.codes = data.codes.filter(other => other !== code)
}
