import { createCipheriv, createHash, randomBytes } from 'node:crypto'
import { gzipSync } from 'node:zlib'
import { devicePassword } from '../accounts/deviceSecret'
import type { createDataset } from './rows'

const rowsAtOnce = 1000

/** The JSON text of a dataset, in portions: that of a whole province would not fit into one string. */
function datasetText({ columns, rows }: ReturnType<typeof createDataset>) {
  const parts = [Buffer.from(`{"columns":${JSON.stringify(columns)},"rows":[`)]
  let texts: string[] = []
  const close = () => {
    parts.push(Buffer.from((parts.length > 1 ? ',' : '') + texts.join()))
    texts = []
  }
  for (const row of rows()) if (texts.push(JSON.stringify(row)) === rowsAtOnce) close()
  if (texts.length) close()
  return Buffer.concat([...parts, Buffer.from(']}')])
}

/** A packed text as the app downloads it: 12 bytes of start vector, then AES-256-GCM with its tag. */
export function encryptFile(packed: Uint8Array, password = devicePassword) {
  const vector = randomBytes(12)
  const cipher = createCipheriv('aes-256-gcm', createHash('sha256').update(password).digest(), vector)
  return Buffer.concat([vector, cipher.update(packed), cipher.final(), cipher.getAuthTag()])
}

export const datasetFile = (dataset: ReturnType<typeof createDataset>) =>
  encryptFile(gzipSync(datasetText(dataset)))
