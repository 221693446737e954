/*
 * Tests both ways to a new password: by a code sent to the user, and by the present password.
 * Success is proven by signing in with the new password, not just by the answer to the change.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'

it('recovers a forgotten password by a code', async () => {
  const client = createClient()
  await client.post('/send-password-demand-code', { username: '09151000001' })
  const accepted = await client.post('/password_reset_code', {
    username: '09151000001',
    code: client.lastCode(),
  })
  const { code, username } = accepted.answer

  const weak = { code, username, password: 'baranbaran', password_confirmation: 'baranbaran' }
  // This refusal must not use up the code, since the strong password below is sent with the same
  // one.
  expect((await client.post('/set-new-password', weak)).answer.errors).toHaveProperty('password')
  const strong = { code, username, password: 'Baran@1404', password_confirmation: 'Baran@1404' }
  expect((await client.post('/set-new-password', strong)).answer).toMatchObject({ goto: 'app_login' })
  // The identical request fails the second time because the first one spent the code.
  expect(await client.post('/set-new-password', strong)).toMatchObject({ status: 422 })

  // Without a second argument the client signs in with the password the account had at the start,
  // which must have stopped working.
  expect(await client.signIn('operator')).toMatchObject({ status: 422 })
  expect(await client.signIn('operator', 'Baran@1404')).toMatchObject({ status: 200 })
})

it('changes a password only for who knows the present one', async () => {
  const client = createClient()
  await client.signIn('operator')
  // Has neither capitals nor digits: this route checks passwordRules, not the strong rules of the
  // recovery.
  const change = { password: 'barf-o-baran', password_confirmation: 'barf-o-baran' }

  const refused = await client.post('/change-password', { ...change, current_password: 'guessed it' })
  expect(refused.answer.errors).toHaveProperty('current_password')
  await client.post('/change-password', { ...change, current_password: 'Vesk@1404' })

  expect(await client.signIn('operator', 'barf-o-baran')).toMatchObject({ status: 200 })
})
