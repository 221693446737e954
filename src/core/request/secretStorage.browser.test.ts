/*
 * Checks that entries written to local storage are unreadable there, come back whole under the
 * same passphrase, and count as missing otherwise.
 */
import { afterEach, expect, it } from 'vitest'
import { createSecretStorage } from './secretStorage'

afterEach(() => localStorage.clear())

it('keeps an entry that only its own passphrase opens', () => {
  createSecretStorage('sixteen letters!').setItem('SecretInfo', '{"Token":"12|secret"}')

  expect(localStorage.getItem('SecretInfo')).not.toContain('secret')
  expect(createSecretStorage('sixteen letters!').getItem('SecretInfo')).toBe('{"Token":"12|secret"}')
  // This passphrase has 16 bytes too, so it is accepted, and only the decryption fails.
  expect(createSecretStorage('another 16 chars').getItem('SecretInfo')).toBeNull()
})

it('keeps a record of any size', () => {
  // Three letters of two bytes each, 100,000 times: 600,000 bytes to encrypt.
  const record = 'چاه'.repeat(100_000)
  createSecretStorage().setItem('SecretInfo', record)

  expect(createSecretStorage().getItem('SecretInfo')).toBe(record)
})

it('counts a damaged entry as missing', () => {
  localStorage.setItem('SecretInfo', 'no base64 at all!')

  expect(createSecretStorage().getItem('SecretInfo')).toBeNull()
})

it('names the setting that does not fit', () => {
  expect(() => createSecretStorage('short')).toThrow('VITE_STORAGE_PASSPHRASE')
})
