import type { Row } from './schema'

/**
 * What the benchmark holds against the database worker: a worker too, that only encrypts rows one by one and
 * writes them in one go, or reads and decrypts them. It answers each message with the milliseconds it took.
 */

const key = await crypto.subtle.importKey('raw', new Uint8Array(32), 'AES-GCM', false, ['encrypt', 'decrypt'])

function settled<Result>(request: IDBRequest<Result>) {
  return new Promise<Result>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

const opening = indexedDB.open('BARE_DATABASE')
opening.onupgradeneeded = () => {
  const table = opening.result.createObjectStore('Sources', { keyPath: 'id' })
  for (const index of ['type', 'updated_at', 'created_at']) table.createIndex(index, index)
}
const database = await settled(opening)

async function save(rows: Row[]) {
  const stored: Row[] = []
  for (const { id, type, updated_at, created_at, ...secret } of rows) {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const text = new TextEncoder().encode(JSON.stringify(secret))
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, text)
    stored.push({ id, type, updated_at, created_at, iv, data })
  }
  const transaction = database.transaction('Sources', 'readwrite')
  for (const row of stored) transaction.objectStore('Sources').put(row)
  await new Promise(resolve => (transaction.oncomplete = resolve))
}

async function read() {
  const rows: Row[] = []
  for (const { iv, data, ...clear } of await settled(
    database.transaction('Sources').objectStore('Sources').getAll(),
  )) {
    const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data)
    rows.push({ ...clear, ...JSON.parse(new TextDecoder().decode(text)) })
  }
}

onmessage = async ({ data: rows }: MessageEvent<Row[] | undefined>) => {
  const start = performance.now()
  await (rows ? save(rows) : read())
  postMessage(performance.now() - start)
}
postMessage('ready')
