import type { Table } from 'dexie'
import { decryptRow, encryptRow } from './rowCipher'
import { encryptedTables, type PrimaryKey, type Row } from './schema'

export type DatabaseTable = Table<Row, PrimaryKey>

const encrypted: ReadonlySet<string> = new Set(encryptedTables)
const groupSize = 20

/** One group after the other: a long list neither waits for each row in turn nor floods the device. */
async function inGroups(rows: Row[], step: (row: Row) => Promise<Row>) {
  const done: Row[] = []
  for (let start = 0; start < rows.length; start += groupSize)
    done.push(...(await Promise.all(rows.slice(start, start + groupSize).map(step))))
  return done
}

/** How the rows of a table go into the database and come back: copies of the server's rows are encrypted. */
export function storedRows({ name, schema: { primKey, indexes } }: DatabaseTable, key?: CryptoKey) {
  const clearFields = new Set([primKey, ...indexes].flatMap(({ keyPath }) => keyPath ?? []))

  async function toStored(row: Row) {
    return encrypted.has(name) ? encryptRow(row, clearFields, heldKey()) : row
  }
  async function fromStored(row: Row) {
    return encrypted.has(name) && row.encrypted ? decryptRow(row, heldKey()) : row
  }
  function heldKey() {
    if (!key) throw new Error(`Encryption key is not initialized for table "${name}".`)
    return key
  }

  return {
    toStored,
    fromStored,
    allToStored: (rows: Row[]) => inGroups(rows, toStored),
    allFromStored: (rows: Row[]) => inGroups(rows, fromStored),
  }
}

/** Copies that the key doesn't open are of no use: their tables are emptied, to be downloaded again. */
export function dropUnreadable(tables: DatabaseTable[], key: CryptoKey) {
  return Promise.all(
    tables.map(async table => {
      const row = await table.toCollection().first()
      if (!row) return
      await storedRows(table, key)
        .fromStored(row)
        .catch(() => table.clear())
    }),
  )
}
