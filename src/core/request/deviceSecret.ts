import { fromBase64 } from '@/core/values/base64'

const ivLength = 16

export async function sha256(text: string) {
  return crypto.subtle.digest('SHA-256', new TextEncoder().encode(text))
}

/**
 * The password inside a device secret. Only the device that signed in can open it, by its own identifier;
 * a secret that it can't open gives nothing. Never keep or log the password.
 */
export async function decryptDeviceSecret(secret: string, identifier: string): Promise<string | undefined> {
  try {
    const bytes = fromBase64(secret)
    const key = await crypto.subtle.importKey('raw', await sha256(identifier), 'AES-CBC', false, ['decrypt'])
    const iv = bytes.subarray(0, ivLength)
    const password = await crypto.subtle.decrypt({ name: 'AES-CBC', iv }, key, bytes.subarray(ivLength))
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(password)
  } catch {
    return undefined
  }
}

/** The key that a password stands for. */
export async function passwordKey(password: string, uses: KeyUsage[]) {
  return crypto.subtle.importKey('raw', await sha256(password), 'AES-GCM', false, uses)
}

/** The key of the local database that belongs to a password; no password, no key. */
export async function databaseKey(password?: string): Promise<CryptoKey | undefined> {
  return password ? passwordKey(password, ['encrypt', 'decrypt']) : undefined
}
