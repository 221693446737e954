/*
 * Registers a newcomer and sends an activation code to their phone. Each kind of form is checked
 * by its own rules and then brought to one shape, so that the search for taken names and the
 * creation of the account need to know one set of field names. The account joins the list at once,
 * but opens no session here; the device goes along with the code.
 */
import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import {
  code_melli_valid,
  maxLength,
  minLength,
  mobile_phone_valid,
  not_html_valid,
  number_valid,
  persian_letter_valid,
  required,
  user_name_valid,
  type Rules,
} from '@/core/values/validators'
import type { ServerEnv } from '../data'
import { readForm, type Form } from '../form'
import { refuseFields } from '../refusals'
import { checkForm, strongPasswordRules } from '../validation'
import { createRecord, findAccount, type Account } from './accounts'
import { sendCode } from './codes'
import { readDevice } from './sessions'
import { accountFormOf, isTrialForm, trialRules } from './trialForm'

const name = { required, persian_letter_valid, minLength: minLength(2), maxLength: maxLength(80) }

/**
 * The keys have a second use: createAccount copies just these fields into the record, so a rule
 * added here also lets its field through.
 */
const rules: Rules<Form> = {
  first_name: name,
  last_name: name,
  code_melli: { required, code_melli_valid },
  gender: name,
  phone: { required, mobile_phone_valid },
  state: { required, number_valid: number_valid(false, 1, 31, 2, 0) },
  company: { required, number_valid: number_valid(false, 10, 310, 3, 0) },
  rule: { required, not_html_valid, maxLength: maxLength(50) },
  post: { required, not_html_valid, maxLength: maxLength(150) },
  username: { required, user_name_valid },
  ...strongPasswordRules,
}

/** An account without rights: an administrator gives them together with the post, whatever was posted. */
function createAccount(id: number, form: Form): Account {
  const now = new Date().toISOString()
  const pickFields = (isWanted: (name: string) => boolean) =>
    Object.fromEntries(Object.entries(form).filter(([name]) => isWanted(name)))

  // Password fields are kept out of the record, since records are sent in answers. Fields that
  // begin with car_ or driver_ go into info, and anything else that isn't in rules is dropped, so
  // a posted access never arrives. The fixed values stand after the posted ones and win over them.
  return {
    record: createRecord({
      ...pickFields(name => name in rules && !name.startsWith('password')),
      id,
      email: null,
      phone_verified_at: null,
      rule_verified_at: null,
      access: [],
      info: pickFields(name => /^(car|driver)_/.test(name)),
      created_at: now,
      updated_at: now,
    }),
    password: form.password || randomUUID(), // nobody signs in with an empty one
    holds: {},
  }
}

export const registration = new Hono<ServerEnv>().post('/register', async c => {
  const { accounts } = c.var.data
  const posted = await readForm(c)
  // Read first, so a form without a usable device is refused before anything is checked or stored.
  const device = readDevice(posted)
  // The rules apply to the form as it was posted: trialRules look for melli, which is gone once
  // accountFormOf has renamed it.
  checkForm(posted, isTrialForm(posted) ? trialRules : rules)
  const form = isTrialForm(posted) ? accountFormOf(posted) : posted
  const { username = '', phone = '', code_melli } = form
  // Each refusal ends the request, so of several taken values only the first is reported, in the
  // order username, phone, code_melli.
  if (findAccount(accounts, username)) refuseFields({ username: 'این نام کاربری پیش از این ثبت شده است' })
  if (findAccount(accounts, phone)) refuseFields({ phone: 'این شماره تلفن پیش از این ثبت شده است' })
  if (accounts.some(({ record }) => record.code_melli === code_melli))
    refuseFields({ code_melli: 'این کد ملی پیش از این ثبت شده است' })

  // One above the highest id, not the number of accounts, because ids may have gaps: 1, 7 and 2001
  // give 2002. The list must not be empty, as the maximum of nothing is -Infinity.
  const account = createAccount(Math.max(...accounts.map(({ record }) => record.id)) + 1, form)
  accounts.push(account)
  return c.json(sendCode(c.var, { kind: 'Activation', account, channel: 'phone', username: phone, device }))
})
