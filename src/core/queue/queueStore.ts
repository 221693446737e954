import { defineStore } from 'pinia'
import { ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { isOwnWork } from '@/core/database/ownWork'
import type { QueuedRow } from '@/core/database/schema'
import { Toast } from '@/core/page/toast'
import { askServer, isForbidden, type RequestManner } from '@/core/request/askServer'
import { RequestErrorMessages, useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { useOpenWorkStore } from './openWorkStore'
import {
  isListed,
  isMarked,
  isSendPath,
  isWaiting,
  markAfter,
  markOf,
  postedFields,
  timeOfRecord,
  type PostReply,
  type Sendable,
  type Sender,
  type SendReply,
  type StoredEnd,
} from './queue'
import { changeInTurn, holdingRecord } from './recordLock'
import { rulesFor, type RecordRules } from './recordRules'

export interface Manner {
  /** By which the record goes through the queue. */
  rules?: RecordRules
  /** Whether its user reads why it could not be sent. A missing right is told in any case. */
  showError?: boolean
}

/** The server has taken a record, or parts of it, or nothing. After any other end it waits. */
type Settled = Extract<PostReply, { end: 'sent' | 'refused' }>

const missingRight = RequestErrorMessages[403] ?? ''

/** The records on this device that the server doesn't have yet, and their way to it. */
export const useQueueStore = defineStore('queue', () => {
  const database = useDatabaseStore()
  const request = useRequestStore()

  /** Grows with every change of the queue, for the screens that show it. */
  const changes = ref(0)

  /** Key of the stored record that has reached the server last. */
  const lastArrived = ref('')

  /** Whether a stored record is just being posted. On a slow line that takes minutes, in which new ones can be kept. */
  const isPosting = ref(false)

  /** Rows are cheap to read: the database only fetches a file when somebody uses it. */
  const allRows = () => database.getRecords('SyncTable')

  /** How many records the user's list of unsent reports shows. */
  async function countListed() {
    return (await allRows()).filter(row => isListed(row, request.User?.id)).length
  }

  /** How many records of the user wait to be sent, and how many recorded days: these have no path, and never leave. */
  async function countKept() {
    const isKept = (row: QueuedRow) =>
      isOwnWork(row, request.User?.id) && !row.part_of && !isMarked(row, 'open')
    const kept = (await allRows()).filter(isKept)
    const reports = kept.filter(({ url }) => url).length
    return { reports, days: kept.length - reports }
  }

  /** Where a user's part of a record lies if somebody else's has taken its key: several may read one station. */
  const keyBeside = (record_key: string, userId: QueuedRow['queued_by']) => `${record_key} ${userId}`

  /** What a user has kept of a record. Waits for the database, which answers "none" before. */
  async function ownRow(record_key: string, userId: QueuedRow['queued_by'] = request.User?.id) {
    await attempt('local database', () => database.createDatabase())
    const beside = await database.getRecord('SyncTable', keyBeside(record_key, userId))
    const row = beside?.db_key ? beside : await database.getRecord('SyncTable', record_key)
    return row?.db_key && isOwnWork(row, userId) ? (row as QueuedRow) : undefined
  }

  /** Puts a new record where it is joined with its user's own, and never takes the place of another's. */
  async function findPlace(row: QueuedRow) {
    const own = await ownRow(row.db_key, row.queued_by)
    const taken = own ?? (await database.getRecord('SyncTable', row.db_key))
    if (!taken?.db_key) return
    const db_key = own?.db_key ?? keyBeside(row.db_key, row.queued_by)
    if (db_key !== row.db_key) Object.assign(row, { db_key, record_key: row.db_key })
  }

  /** Keys of the records that the app sends by itself, the oldest first. */
  async function waitingKeys() {
    const waiting = (await allRows()).filter(row => isWaiting(row, request.User?.id))
    return waiting.sort((a, b) => timeOfRecord(a).localeCompare(timeOfRecord(b))).map(({ db_key }) => db_key)
  }

  /** Writes a record, together with what waits under its key if its rules join them. Tells whether it is safe now. */
  async function keep(row: QueuedRow, { joined, onKept }: RecordRules) {
    await attempt('local database', () => database.createDatabase())
    const table = await changeInTurn(async () => {
      const waiting = joined && (await database.getRecord('SyncTable', row.db_key))
      const whole = joined && waiting?.db_key ? joined(waiting as QueuedRow, row) : row
      return database.putRecord('SyncTable', row.db_key, whole)
    })
    if (table) attempt('ending the form of a kept record', () => onKept?.(row))
    changes.value++
    return Boolean(table)
  }

  async function mark(db_key: string, errors: QueuedRow['errors']) {
    const isThere = await database.updateRecord('SyncTable', db_key, { errors })
    changes.value++
    return Boolean(isThere)
  }

  /** Leaves of a stored record what `restOf` makes of it, or nothing. */
  async function leaveRest(
    { db_key }: QueuedRow,
    restOf: (stored: QueuedRow) => QueuedRow | null | Promise<QueuedRow | null>,
  ) {
    await changeInTurn(async () => {
      const stored = await database.getRecord('SyncTable', db_key)
      const rest = stored?.db_key ? await restOf(stored as QueuedRow) : null
      if (rest) await database.putRecord('SyncTable', db_key, rest)
      else await database.deleteRecord('SyncTable', db_key)
    })
    changes.value++
  }

  /** What a form has kept goes with its record, or it would come back beside that. */
  const endForm = (record: QueuedRow, { onLeaving }: RecordRules) =>
    attempt('ending a form', async () => {
      await useOpenWorkStore().endAfter(record.db_key)
      await onLeaving?.(record)
    })

  /** Removes what the server has. */
  async function takeOff(sent: QueuedRow, rules: RecordRules, answer: unknown) {
    await attempt('taking the answer to a record', () => rules.onSent?.(sent, answer))
    await endForm(sent, rules)
    await dropReplaced(sent) // first: if the page dies now, only what the server knows goes once more
    await leaveRest(sent, stored => rules.unsentRest?.(stored, sent) ?? null)
  }

  /** Until the new record is safe without its form, the one that it replaces stays. */
  const dropReplaced = ({ replaces, queued_by }: QueuedRow) =>
    attempt('removing a replaced record', () => replaces && discard(replaces, undefined, queued_by))

  async function post(row: QueuedRow, manner: RequestManner): Promise<PostReply> {
    if (!isSendPath(row.url)) return { end: 'failed', status: 0 }
    const reply = await askServer(row.url, postedFields(row), manner)
    if (isForbidden(reply) && !manner.inBackground) Toast.vesk('error', missingRight)
    return reply.end === 'success' ? { end: 'sent', data: reply.data } : reply
  }

  /** The mark of a record for which its user lacks a right, so that it isn't sent in vain: its list tells why it waits. */
  const denialOf = (row: QueuedRow, reply: PostReply) =>
    reply.end !== 'sent' && isForbidden(reply) && timeOfRecord(row) ? { access: missingRight } : null

  /**
   * Sends what a form has made, as the work of the user who began it. The record lies on the device before it leaves,
   * whatever happens on the way. Any other request has to end first. It only stays there while a stored record is being
   * posted, and while that user isn't signed in any more. The form brings its rules along: by now the line may be gone
   * over which they would come.
   */
  async function sendNew(
    record: Sendable,
    queued_by: QueuedRow['queued_by'],
    { rules = {}, showError = false }: Manner = {},
  ): Promise<SendReply> {
    const row: QueuedRow = { ...record, queued_by }
    if (rules.joined) await attempt('finding the place of a record', () => findPlace(row))
    return (await sendHeld(row, rules, showError)) ?? keepBeside(row, rules)
  }

  /** What waits under the key of a new record is just being posted. Only what can be joined to it is safe there. */
  async function keepBeside(row: QueuedRow, rules: RecordRules): Promise<SendReply> {
    if (!rules.joined) return { end: 'busy' }
    return { end: (await isKept(row, rules)) ? 'kept' : 'lost' }
  }

  function sendHeld(row: QueuedRow, rules: RecordRules, showError: boolean): Promise<SendReply | null> {
    return holdingRecord(row.db_key, null, async () => {
      await attempt('keeping a record', () => keep({ ...row, errors: markOf('Sending') }, rules))

      const mayGo = () => !isPosting.value && isOwnWork(row, request.User?.id) // whatever another tab has done by now
      const reply = await post(row, { showError, waitsWhile: mayGo })
      if (reply.end !== 'sent' && reply.end !== 'refused')
        return { end: (await putBack(row, rules, denialOf(row, reply))) ? 'kept' : 'lost' }
      await attempt('removing a record', () => settle(row, reply, rules))
      return reply
    })
  }

  async function settle(row: QueuedRow, reply: Settled, rules: RecordRules) {
    if (reply.end === 'sent') return takeOff(row, rules, reply.data)
    const { corrections } = reply
    await leaveRest(row, stored => rules.onRefused?.(stored, { sent: row, corrections }) ?? null)
  }

  async function putBack(row: QueuedRow, rules: RecordRules, errors: QueuedRow['errors']) {
    const isThere = await mark(row.db_key, errors).catch(() => false)
    const isSafe = isThere || (await isKept({ ...row, errors }, rules))
    if (isSafe) await dropReplaced(row)
    return isSafe
  }

  async function isKept(row: QueuedRow, rules: RecordRules) {
    try {
      return await keep({ errors: null, ...row }, rules)
    } catch (error) {
      console.error('[queue] The record could not be kept:', error)
      return false
    }
  }

  async function postStored(row: QueuedRow, sender: Sender) {
    const inBackground = sender === 'Sending'
    const waitsWhile = inBackground ? undefined : () => isOwnWork(row, request.User?.id)
    isPosting.value = true
    try {
      return await post(row, { showError: false, inBackground, waitsWhile })
    } finally {
      isPosting.value = false
    }
  }

  /**
   * Sends a stored record as it was, so that the server can tell a repeat. Whoever has pressed a button waits for the
   * request that runs; the app itself tries again later.
   */
  function sendStored(db_key: string, sender: Sender): Promise<StoredEnd> {
    return holdingRecord(db_key, 'held', async () => {
      const row = await ownRow(db_key)
      if (!row || (sender === 'Sending' && !isWaiting(row, request.User?.id))) return 'gone'
      if (sender === 'Sending' && request.RequestLoading) return 'busy' // a mark writes all files of the record anew

      const rules = await rulesFor(row).catch(() => null)
      if (!rules) return 'silence' // they come from the server, too
      await attempt('marking a record', () => mark(db_key, markOf('Sending')))
      const reply = await postStored(row, sender)
      await attempt('noting the end of a post', () => noteEnd(row, reply, sender, rules))
      if (reply.end === 'sent') lastArrived.value = db_key
      return reply.end
    })
  }

  async function noteEnd(row: QueuedRow, reply: PostReply, sender: Sender, rules: RecordRules) {
    if (reply.end === 'sent' || (reply.end === 'refused' && rules.onRefused)) return settle(row, reply, rules)
    const corrections = reply.end === 'refused' ? reply.corrections : undefined
    await mark(row.db_key, denialOf(row, reply) ?? markAfter(reply.end, sender, row.errors, corrections))
    if (isForbidden(reply) && sender === 'Sending') rules.onDenied?.(row)
  }

  /**
   * Deletes a record for good, or all but what `restOf` leaves of it. One that is on its way or has left already is
   * "held" or "gone".
   */
  function discard(
    db_key: string,
    restOf: (stored: QueuedRow) => QueuedRow | null = () => null,
    userId: QueuedRow['queued_by'] = request.User?.id,
  ) {
    return holdingRecord(db_key, 'held', async () => {
      const row = await ownRow(db_key, userId)
      if (!row) return 'gone'
      await endForm(row, await rulesFor(row).catch(() => ({})))
      await leaveRest(row, restOf)
      return 'deleted'
    })
  }

  /** Lets records wait again that have a mark. */
  async function freeMarked(hasMark: (row: QueuedRow) => boolean) {
    for (const { db_key } of (await allRows()).filter(hasMark))
      await holdingRecord(db_key, 'held', async () => {
        const row = (await database.getRecord('SyncTable', db_key)) as QueuedRow // its send may have ended just now
        if (!row?.db_key || !hasMark(row)) return
        await mark(db_key, null)
        await dropReplaced(row)
      })
  }

  /** Those whose send was cut off, with the page or the device. */
  const freeCutOff = () => freeMarked(row => isMarked(row, 'Sending'))

  /** Those for which their user has lacked a right, which a new record of the user may have brought. */
  const freeDenied = () =>
    freeMarked(row => row.errors?.access === missingRight && isOwnWork(row, request.User?.id))

  return {
    changes,
    lastArrived,
    isPosting,
    countListed,
    countKept,
    ownRow,
    waitingKeys,
    sendNew,
    sendStored,
    discard,
    freeCutOff,
    freeDenied,
  }
})
