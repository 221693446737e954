/*
 * Checks signing in as a client sees it: the life of a session, the device secret, the refusals
 * and the second step by code. The secret is decrypted as a device has to do it, so a change to
 * its layout or key on the server fails here.
 */
import { createDecipheriv, createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { createClient, deviceFields } from '../client.testing'

/** As a device opens its secret. */
function openSecret(secret: string, deviceId: string) {
  const bytes = Buffer.from(secret, 'base64')
  // SHA-256 turns an id of any length into the 32 bytes that AES-256 needs. The key depends on the
  // id alone, so the same device can always derive it again.
  const key = createHash('sha256').update(deviceId).digest()
  // The first 16 bytes are the start vector, which isn't encrypted; the ciphertext begins after
  // them.
  const cipher = createDecipheriv('aes-256-cbc', key, bytes.subarray(0, 16))
  return Buffer.concat([cipher.update(bytes.subarray(16)), cipher.final()]).toString('utf8')
}

it('signs in, knows the user from then on, and forgets the session at sign-out', async () => {
  const client = createClient()
  expect(await client.post('/user')).toMatchObject({ status: 401 })

  const { answer } = await client.signIn('operator')
  expect(answer).toMatchObject({ Model: { username: 'operator' }, goto: 'app_home' })
  // /user has to give the same record as the sign-in did, since both answers are built by the same
  // function.
  expect((await client.post('/user')).answer.Model).toEqual(answer.Model)

  expect(await client.post('/logout')).toEqual({ status: 200, answer: {} })
  expect(await client.post('/user')).toMatchObject({ status: 401 })
})

it('gives a device the same password at every sign-in', async () => {
  const client = createClient()
  const first = (await client.signIn('operator')).answer.Device
  const second = (await client.signIn('expert')).answer.Device

  // 'a-phone' has to be the id in the client's device description, because the key is made from
  // it.
  expect(openSecret(first, 'a-phone')).not.toBe('')
  // Only the decrypted texts can be compared: a random start vector makes the two secrets differ
  // even for the same device.
  expect(openSecret(second, 'a-phone')).toBe(openSecret(first, 'a-phone'))
})

// The first two cases keep the readable device from deviceFields, because login looks at the
// device before the password. The third needs no username for the same reason.
it.each<{ form: Record<string, string>; field: string; because: string }>([
  { form: { username: 'operator', password: 'Vesk@1403' }, field: 'username', because: 'a wrong password' },
  { form: { username: 'nobody', password: 'Vesk@1404' }, field: 'username', because: 'an unknown user' },
  { form: { token_description: '' }, field: 'token_description', because: 'a device without a name' },
])('refuses $because', async ({ form, field }) => {
  const { status, answer } = await createClient().post('/login', { ...deviceFields, ...form })

  expect(status).toBe(422)
  expect(answer.errors).toHaveProperty(field)
})

it('asks a careful user for a code, which works once', async () => {
  const client = createClient()
  const { answer } = await client.signIn('careful')
  expect(answer).toMatchObject({ ActiveType: 'VerifyLogin', username: 'careful', goto: 'app_active_code' })
  // The password alone must not open a session for this user.
  expect(answer).not.toHaveProperty('Token')

  const form = { ...deviceFields, username: 'careful', code: client.lastCode() }
  // A wrong code is refused without spoiling the right one, which still works on the next line.
  expect(await client.post('/verify-login', { ...form, code: 'x' })).toMatchObject({ status: 422 })
  expect((await client.post('/verify-login', form)).answer).toHaveProperty('Token')
  // The same form fails now, since the code was spent when the session opened.
  expect(await client.post('/verify-login', form)).toMatchObject({ status: 422 })
})
