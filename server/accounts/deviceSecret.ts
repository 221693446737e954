import { createCipheriv, createHash, randomBytes } from 'node:crypto'

/**
 * What every device opens its secret to. One for all of them: the census files are encrypted with it too,
 * and each file is the same for everybody.
 */
export const devicePassword = 'rood-o-baran-1404'

/** The password as only this device can read it: 16 bytes of start vector, then AES-256-CBC, in Base64. */
export function deviceSecret(deviceId: string) {
  const vector = randomBytes(16)
  const cipher = createCipheriv('aes-256-cbc', createHash('sha256').update(deviceId).digest(), vector)
  return Buffer.concat([vector, cipher.update(devicePassword, 'utf8'), cipher.final()]).toString('base64')
}
