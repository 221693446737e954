import { defineStore } from 'pinia'
import { ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { isOwnWork } from '@/core/database/ownWork'
import type { PrimaryKey, QueuedRow } from '@/core/database/schema'
import type { Corrections } from '@/core/request/answer'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { GregorianDate } from '@/core/values/dates'
import { randomId } from '@/core/values/ids'
import { markOf } from './queue'

/** Work that goes on for hours or weeks, as it lies on the device until its last save has reached the server. */
export interface OpenWork {
  /** That of its record: all saves are one record to the server. */
  db_key: string
  /** The page that it belongs to. */
  kind: string
  /** The JSON text of each of its parts. */
  answers: Readonly<Record<string, string>>
  /** By the parts that they belong to, in the order in which they were added. */
  files: Readonly<Record<string, readonly KeptFile[]>>
  changed_at?: string
  /** Its last save waits in the queue, or is on its way. */
  isWaiting?: boolean
  /** Why the server has refused its last save. */
  corrections?: Corrections | null
  queued_by?: PrimaryKey | null
}

export interface KeptFile {
  file: File
  /** Its own among all files of the work, rising. */
  number: number
}

interface WorkRow extends QueuedRow {
  kind: string
  answers: OpenWork['answers']
  changed_at: string
}
interface FileRow extends QueuedRow {
  part_of: string
  part: string
  number: number
  file: File
}

const prefix = 'open/'
const rowOf = (db_key: string) => `${prefix}${db_key}/`
const recordKeyOf = (row: string) => row.split('/')[1] ?? ''
const rowOfFile = (work: OpenWork, number: number) => rowOf(work.db_key) + String(number).padStart(6, '0')

const isWork = (row: QueuedRow): row is WorkRow => 'kind' in row
const isFile = (row: QueuedRow): row is FileRow => 'part_of' in row

function workOf({ db_key: row, errors: _, ...work }: WorkRow, rows: readonly QueuedRow[]): OpenWork {
  const db_key = recordKeyOf(row)
  const parts: Record<string, KeptFile[]> = {}
  for (const { part_of, part, file, number } of rows.filter(isFile))
    if (part_of === row) (parts[part] ??= []).push({ file, number })
  return { ...work, db_key, files: parts, isWaiting: rows.some(row => row.db_key === db_key) }
}

/**
 * Open work lies in the table of the queue, which outlives a session, but under a mark that no sender takes. Its
 * answers are one small row, written at every change. Each file has a row of its own, which is written once.
 */
export const useOpenWorkStore = defineStore('openWork', () => {
  const database = useDatabaseStore()
  const request = useRequestStore()

  /** Grows when work ends, or opens again, without its page. */
  const changes = ref(0)

  const begin = (kind: string): OpenWork => ({
    db_key: randomId(),
    kind,
    answers: {},
    files: {},
    queued_by: request.User?.id,
  })

  /** The user's work of a kind, the latest first. */
  async function list(kind: string) {
    await attempt('local database', () => database.createDatabase())
    const rows = await database.getRecords('SyncTable')
    return rows
      .filter(isWork)
      .filter(row => row.kind === kind && isOwnWork(row, request.User?.id))
      .sort((one, other) => other.changed_at.localeCompare(one.changed_at))
      .map(row => workOf(row, rows))
  }

  /** A last change of its page must not bring work back that has just arrived. */
  const ended = new Set<string>()

  async function write(row: WorkRow | FileRow) {
    if (ended.has(recordKeyOf(row.db_key))) return
    const table = await database.putRecord('SyncTable', row.db_key, { ...row, errors: markOf('open') })
    if (!table) throw new Error('The local database is not ready.')
  }

  /** Writes the answers as they stand now. */
  function keep({ db_key, kind, corrections, queued_by }: OpenWork, answers: OpenWork['answers']) {
    const changed_at = GregorianDate.format(new Date())
    return write({ db_key: rowOf(db_key), kind, answers, changed_at, corrections, queued_by })
  }

  /** Adds a file to work that is kept already. */
  async function keepFile(work: OpenWork, part: string, file: File, number: number) {
    const { db_key, queued_by } = work
    await write({ db_key: rowOfFile(work, number), part_of: rowOf(db_key), part, file, number, queued_by })
    return { file, number }
  }

  const dropFile = (work: OpenWork, { number }: KeptFile) =>
    database.deleteRecord('SyncTable', rowOfFile(work, number))

  /** Takes work off the device, with all of its files. */
  async function end(db_key: string) {
    ended.add(db_key)
    await database.deleteRecords('SyncTable', 'db_key', rowOf(db_key))
    changes.value++
  }

  /** Notes why the server has refused the last save, or that it hasn't. */
  async function noteCorrections(db_key: string, corrections: Corrections | null) {
    await database.updateRecord('SyncTable', rowOf(db_key), { corrections })
    changes.value++
  }

  return { changes, begin, list, keep, keepFile, dropFile, end, noteCorrections }
})
