/*
 * Takes registrations through the server, from the posted form to the activated account. The
 * refusals each spoil one field of a valid newcomer, so that field alone can be the cause. Some
 * values rely on accounts that the client's data starts with, such as the user 'operator'.
 */
import { expect, it } from 'vitest'
import { createClient, deviceFields } from '../client.testing'

/**
 * Must stay valid as a whole, or the refusal cases would report more fields than the one they
 * spoil. It asks for a right in access so that the first test can show that none is given.
 */
const newcomer = {
  ...deviceFields,
  first_name: 'پروین',
  last_name: 'کریمی',
  code_melli: '0903574187',
  gender: 'زن',
  phone: '09151234567',
  state: '11',
  company: '110',
  rule: 'AEIA_E',
  post: 'کارشناس',
  access: '["User_All_A"]',
  username: 'parvin',
  password: 'Rood@1404',
  password_confirmation: 'Rood@1404',
}

it('takes a newcomer through the code to a session, but gives no rights of its own accord', async () => {
  const client = createClient()
  const { answer } = await client.post('/register', newcomer)
  expect(answer).toMatchObject({ ActiveType: 'Activation', username: '09151234567', goto: 'app_active_code' })

  // The answer names the phone, not 'parvin'. The code was sent under that name, so the activation
  // has to use it too.
  await client.post('/send-activation-code', { username: answer.username })
  const activated = await client.post('/account-activation', {
    username: answer.username,
    code: client.lastCode(),
  })

  expect(activated.answer).toMatchObject({ Model: { access: [], rule: 'AEIA_E', rule_verified_at: null } })
  expect(activated.answer.Model.phone_verified_at).toBeTruthy()
  expect(activated.answer).toHaveProperty('Device')
  // The client carries the token from the activation along; without it /user would answer 401.
  expect(await client.post('/user')).toMatchObject({ status: 200 })
})

// The first three break a rule: a wrong check digit, a phone one digit short, and a confirmation
// that differs. The last three belong to existing accounts; +989151000001 is 09151000001 written
// with the country code, so a different spelling must not get past the check.
it.each([
  { code_melli: '0903574188' },
  { phone: '0915123456' },
  { password_confirmation: 'Rood@1405' },
  { username: 'operator' },
  { phone: '+989151000001' },
  { code_melli: '0934128677' },
])('refuses a registration with %o', async wrong => {
  const client = createClient()
  const { status, answer } = await client.post('/register', { ...newcomer, ...wrong })

  expect(status).toBe(422)
  // Compares the whole list of keys, so an additional error on another field fails the test as
  // well.
  expect(Object.keys(answer.errors)).toEqual(Object.keys(wrong))
  // A refusal has to come before sendCode, hence no code may be left behind.
  expect(client.data.codes).toEqual([])
})

it('verifies the channel that a signed-in user chose', async () => {
  const client = createClient()
  await client.signIn('unverified')
  // Here username holds the name of a channel, not of a user; the answer gives the address that
  // belongs to it, which the activation then needs.
  const { answer } = await client.post('/send-activation-code', { username: 'email' })
  expect(answer.username).toBe('unverified@vesk.example')

  const activated = await client.post('/account-activation', {
    username: answer.username,
    code: client.lastCode(),
  })
  expect(activated.answer.Model.email_verified_at).toBeTruthy()
  expect(activated.answer.Model.phone_verified_at).toBeNull()
})

it('takes the fuller registration without a password, by which nobody can sign in then', async () => {
  const client = createClient()
  // Takes out the fields that the fuller form lacks or names differently: the national code is
  // posted as melli, and there is no company.
  const { code_melli, username, password, password_confirmation, company, ...shared } = newcomer
  const trial = { ...shared, melli: code_melli, gender: '0', rule: 'AEIA_12_E', username: '', password: '' }
  const { answer } = await client.post('/register', trial)
  expect(answer).toMatchObject({ ActiveType: 'Activation', goto: 'app_active_code' })

  // Registration appends to the list, so the newcomer is the last account.
  const account = client.data.accounts.at(-1)
  expect(account?.record).toMatchObject({ code_melli, username: code_melli, gender: 'زن', access: [] })
  // An empty password must not match, although an empty one was posted at registration: the
  // account got a random one instead.
  const signIn = await client.post('/login', { ...deviceFields, username: code_melli, password: '' })
  expect(signIn.status).toBe(422)
})
