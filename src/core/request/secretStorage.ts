import { gcm } from '@noble/ciphers/aes.js'
import { fromBase64, toBase64 } from '@/core/values/base64'
import { settings } from '@/core/values/settings'

const nonceLength = 12

/**
 * Local storage whose entries are encrypted. It has to be synchronous, because the session must be there
 * before the first screen asks for it. An entry that can't be opened (damaged, or written under another
 * passphrase) counts as missing.
 */
export function createSecretStorage(
  passphrase = settings.storagePassphrase,
  storage: Storage = localStorage,
) {
  const key = new TextEncoder().encode(passphrase)
  if (key.length !== 16)
    throw new Error(
      `The storage passphrase has ${key.length} bytes. Set VITE_STORAGE_PASSPHRASE to 16 letters.`,
    )

  /** What this page last read or wrote. As long as it stays the same, nothing covers what another tab wrote. */
  const known = new Map<string, string | null>()

  function read(name: string) {
    const entry = storage.getItem(name)
    if (!entry) return null
    try {
      const bytes = fromBase64(entry)
      const text = gcm(key, bytes.subarray(0, nonceLength)).decrypt(bytes.subarray(nonceLength))
      return new TextDecoder().decode(text)
    } catch {
      return null
    }
  }

  return {
    getItem(name: string) {
      const value = read(name)
      known.set(name, value)
      return value
    },

    setItem(name: string, value: string) {
      if (known.get(name) === value) return
      const nonce = crypto.getRandomValues(new Uint8Array(nonceLength))
      const data = gcm(key, nonce).encrypt(new TextEncoder().encode(value))
      const entry = new Uint8Array(nonceLength + data.length)
      entry.set(nonce)
      entry.set(data, nonceLength)
      storage.setItem(name, toBase64(entry))
      known.set(name, value)
    },
  }
}
