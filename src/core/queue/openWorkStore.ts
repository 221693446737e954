import { defineStore } from 'pinia'
import { ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { isOwnWork } from '@/core/database/ownWork'
import type { PrimaryKey, QueuedRow } from '@/core/database/schema'
import type { Corrections } from '@/core/request/answer'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { GregorianDate } from '@/core/values/dates'
import type { HeldFile } from '@/core/values/files'
import { randomId } from '@/core/values/ids'
import { markOf } from './queue'

/** What was entered on a screen, as it lies on the device until its record has reached the server. */
export interface OpenWork {
  /** That of its record, where many saves are one record to the server. */
  db_key: string
  /** The page that it belongs to. */
  kind: string
  /** The JSON text of each of its parts. */
  answers: Readonly<Record<string, string>>
  /** By the parts that they belong to, in the order in which they were added. */
  files: Readonly<Record<string, readonly KeptFile[]>>
  /** When its first answer was given, and when the last one. */
  begun_at?: string
  changed_at?: string
  /** Its record waits in the queue, or is on its way. */
  isWaiting?: boolean
  /** Why the server has refused its last save. */
  corrections?: Corrections | null
  queued_by?: PrimaryKey | null
}

export interface KeptFile extends HeldFile {
  /** Its own among all files of the work, rising. */
  number: number
}

/** The part of the answers by which the record is known, where it has a key of its own, which ends in these letters. */
export const markPart = 'mark'
export interface RecordMark {
  letters: string
  /** When it was sent first, "YYYY-MM-DD HH:mm:ss"; empty before. */
  time: string
}

interface WorkRow extends QueuedRow {
  kind: string
  answers: OpenWork['answers']
  changed_at: string
}
interface FileRow extends QueuedRow, Partial<HeldFile> {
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

/** Whether this is the key of the record that was sent from the screen of the work. */
function isRecordOf({ answers }: WorkRow, db_key: string) {
  const { letters } = JSON.parse(answers[markPart] || '{}') as Partial<RecordMark>
  return Boolean(letters) && db_key.endsWith(`_${letters}`)
}

function workOf(workRow: WorkRow, rows: readonly QueuedRow[]): OpenWork {
  const { db_key: row, errors: _, ...work } = workRow
  const db_key = recordKeyOf(row)
  const parts: Record<string, KeptFile[]> = {}
  for (const { part_of, part, file, number, id = String(number), isReady = true } of rows.filter(isFile))
    if (part_of === row) (parts[part] ??= []).push({ id, file, isReady, number })
  const isWaiting = rows.some(other => other.db_key === db_key || isRecordOf(workRow, other.db_key))
  return { ...work, db_key, files: parts, isWaiting }
}

/**
 * Open work lies in the table of the queue, which outlives a session, but under a mark that no sender takes. Its
 * answers are one small row, written at every change. Each file has a row of its own, which is written once, and once
 * more when it is ready to be sent.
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

  /** All work of the user, the latest first. */
  async function listAll() {
    const rows = await database.getRecords('SyncTable')
    return rows
      .filter(isWork)
      .filter(row => isOwnWork(row, request.User?.id) && !hasEnded(row))
      .sort((one, other) => other.changed_at.localeCompare(one.changed_at))
      .map(row => workOf(row, rows))
  }

  async function list(kind: string) {
    await attempt('local database', () => database.createDatabase())
    return (await listAll()).filter(work => work.kind === kind)
  }

  /** How much of it lies in the queue as well. */
  const countWaiting = async () => (await listAll()).filter(({ isWaiting }) => isWaiting).length

  /** A last change of its page must not bring work back that has just arrived. */
  const ended = new Set<string>()
  const isOver = ({ db_key }: OpenWork) => ended.has(db_key)
  const hasEnded = ({ db_key }: QueuedRow) => ended.has(recordKeyOf(db_key))

  async function write(row: WorkRow | FileRow) {
    if (hasEnded(row)) return
    const table = await database.putRecord('SyncTable', row.db_key, { ...row, errors: markOf('open') })
    if (!table) throw new Error('The local database is not ready.')
  }

  /** Writes the answers as they stand now. */
  function keep(work: OpenWork, answers: OpenWork['answers']) {
    const { db_key, kind, corrections, queued_by } = work
    const changed_at = GregorianDate.format(new Date())
    const begun_at = (work.begun_at ??= changed_at)
    return write({ db_key: rowOf(db_key), kind, answers, begun_at, changed_at, corrections, queued_by })
  }

  /** Adds a file to work that is kept already, or puts it into the place of the one with its number. */
  const keepFile = (work: OpenWork, part: string, kept: KeptFile) =>
    write({
      ...kept,
      db_key: rowOfFile(work, kept.number),
      part_of: rowOf(work.db_key),
      part,
      queued_by: work.queued_by,
    })

  const dropFile = (work: OpenWork, { number }: KeptFile) =>
    database.deleteRecord('SyncTable', rowOfFile(work, number))

  /** Takes work off the device, with all of its files. */
  async function end(db_key: string) {
    ended.add(db_key)
    await database.deleteRecords('SyncTable', 'db_key', rowOf(db_key))
    changes.value++
  }

  /** Ends the work of a screen whose record has left the queue: a page that died on the way never heard of that. */
  async function endAfter(record_key: string) {
    const rows = await database.getRecords('SyncTable', 'db_key', prefix)
    for (const row of rows.filter(isWork)) if (isRecordOf(row, record_key)) await end(recordKeyOf(row.db_key))
  }

  /** Notes why the server has refused the last save, or that it hasn't. */
  async function noteCorrections(db_key: string, corrections: Corrections | null) {
    await database.updateRecord('SyncTable', rowOf(db_key), { corrections })
    changes.value++
  }

  return {
    changes,
    begin,
    isOver,
    list,
    countWaiting,
    keep,
    keepFile,
    dropFile,
    end,
    endAfter,
    noteCorrections,
  }
})
