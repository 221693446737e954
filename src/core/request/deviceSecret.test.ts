/*
 * Checks that a device secret opens only with its own identifier, that damaged ones give
 * `undefined` instead of throwing, and which key a password yields.
 */
import { expect, it } from 'vitest'
import { databaseKey, decryptDeviceSecret } from './deviceSecret'

// Made with openssl for the device "phone-1".
const secret = 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8='
const notText = 'AAECAwQFBgcICQoLDA0OD3K86LF4+6+0Qn8SeseTsQk='

// Rows without a `password` expect `undefined`. The whole secret has 32 bytes, 16 of them the IV.
// Without its last 8 characters 27 are left, so 11 remain to decrypt, which is no full AES block;
// the 4 bytes of the short one leave none.
it.each([
  { secret, identifier: 'phone-1', password: 'رمز اول', because: 'the secret belongs to this device' },
  { secret, identifier: 'phone-2', because: 'it belongs to another device' },
  { secret: secret.slice(0, -8), identifier: 'phone-1', because: 'its end is missing' },
  { secret: 'AAECAw==', identifier: 'phone-1', because: 'it is too short' },
  { secret: 'no base64!', identifier: 'phone-1', because: 'it is damaged' },
  { secret: notText, identifier: 'phone-1', because: 'the bytes inside are no text' },
])('opens a device secret to $password: $because', async ({ secret, identifier, password }) => {
  expect(await decryptDeviceSecret(secret, identifier)).toBe(password)
})

it('derives a key that nobody can read, and none without a password', async () => {
  expect(await databaseKey('رمز اول')).toMatchObject({
    extractable: false,
    algorithm: { name: 'AES-GCM', length: 256 },
  })
  expect(await databaseKey('')).toBeUndefined()
  expect(await databaseKey(undefined)).toBeUndefined()
})
