import { fromBase64, toBase64 } from '@/core/values/base64'
import type { Row } from './schema'

interface Encrypted {
  iv: string
  data: string
}

const encoder = new TextEncoder()
const decoder = new TextDecoder()

/** Encrypts all that a row holds, except the fields that the database looks it up and sorts it by. */
export async function encryptRow(row: Row, clearFields: ReadonlySet<string>, key: CryptoKey): Promise<Row> {
  const clear: Row = {}
  const secret: Row = {}
  for (const [field, value] of Object.entries(row)) (clearFields.has(field) ? clear : secret)[field] = value

  const iv = crypto.getRandomValues(new Uint8Array(12))
  const text = encoder.encode(JSON.stringify(secret))
  const data = new Uint8Array(await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, text))
  return { ...clear, encrypted: { iv: toBase64(iv), data: toBase64(data) } satisfies Encrypted }
}

/** Fails for a row that was encrypted with another key, or damaged since. */
export async function decryptRow({ encrypted, ...clear }: Row, key: CryptoKey): Promise<Row> {
  const { iv, data } = encrypted as Encrypted
  const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: fromBase64(iv) }, key, fromBase64(data))
  return { ...clear, ...JSON.parse(decoder.decode(text)) }
}
