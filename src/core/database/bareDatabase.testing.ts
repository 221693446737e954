import { resultOf } from './resultOf'
import { queueTable, schema, type Row, type TableName } from './schema'

/**
 * What benchmarks hold against the database worker: a worker too, that only encrypts rows one by one and writes
 * them in one go, or reads and decrypts them. Unsent work it writes as it is, but until it would outlive a power cut. It
 * answers each message with the milliseconds it took.
 */

const key = await crypto.subtle.importKey('raw', new Uint8Array(32), 'AES-GCM', false, ['encrypt', 'decrypt'])

const opening = indexedDB.open('BARE_DATABASE')
opening.onupgradeneeded = () => {
  for (const [name, [keyPath, ...indexes]] of Object.entries(schema)) {
    const table = opening.result.createObjectStore(name, { keyPath })
    for (const index of indexes) table.createIndex(index, index)
  }
}
const database = await resultOf(opening)

async function encrypted(name: TableName, rows: Row[]) {
  const stored: Row[] = []
  const clearFields = new Set<string>(schema[name])
  for (const row of rows) {
    const clear: Row = {}
    const secret: Row = {}
    for (const field in row) (clearFields.has(field) ? clear : secret)[field] = row[field]
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const text = new TextEncoder().encode(JSON.stringify(secret))
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, text)
    stored.push({ ...clear, iv, data })
  }
  return stored
}

async function save(name: TableName, rows: Row[]) {
  const isUnsent = name === queueTable
  const stored = isUnsent ? rows : await encrypted(name, rows)
  const transaction = database.transaction(name, 'readwrite', {
    durability: isUnsent ? 'strict' : 'default',
  })
  for (const row of stored) transaction.objectStore(name).put(row)
  await new Promise(resolve => (transaction.oncomplete = resolve))
}

async function read(name: TableName) {
  const rows: Row[] = []
  const stored = await resultOf(database.transaction(name).objectStore(name).getAll())
  for (const { iv, data, ...clear } of stored) {
    const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data)
    rows.push({ ...clear, ...JSON.parse(new TextDecoder().decode(text)) })
  }
}

onmessage = async ({ data: { table, rows } }: MessageEvent<{ table: TableName; rows?: Row[] }>) => {
  const start = performance.now()
  await (rows ? save(table, rows) : read(table))
  postMessage(performance.now() - start)
}
postMessage('ready')
