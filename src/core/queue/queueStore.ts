import type { AxiosResponse } from 'axios'
import { defineStore } from 'pinia'
import { ref } from 'vue'
import { attempt } from '@/core/attempt'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { QueuedRow } from '@/core/database/schema'
import { useNetworkStore } from '@/core/device/networkStore'
import { RequestBusy, useRequestStore, type RequestOutcome } from '@/core/session/requestStore'
import { useUserStore } from '@/core/session/userStore'
import { isSendPath, markOf, postedFields, type PostEnd, type Sendable, type SendEnd } from './queue'

/** The records on this device that the server doesn't have yet, and the way on which they reach it. */
export const useQueueStore = defineStore('queue', () => {
  const database = useDatabaseStore()
  const request = useRequestStore()
  const user = useUserStore()

  /** Grows with every change of the queue, for whoever shows it. */
  const Changes = ref(0)

  async function write(row: QueuedRow) {
    await attempt('local database', () => database.createDatabase())
    const isWritten = Boolean(await database.putRecord('SyncTable', row.db_key, row))
    Changes.value++
    return isWritten
  }

  async function remove(db_key: string) {
    await database.deleteRecord('SyncTable', db_key)
    Changes.value++
  }

  async function post(row: QueuedRow): Promise<{ end: PostEnd; errors?: Record<string, string> }> {
    if (!isSendPath(row.url)) return { end: 'failed' }
    const answer: { outcome?: RequestOutcome; response?: AxiosResponse } = {}
    const busy = await request.apiRequest(
      row.url,
      'post',
      postedFields(row),
      false,
      () => {},
      ({ response }) => (answer.response = response),
      outcome => (answer.outcome = outcome),
    )
    if (busy === RequestBusy) return { end: 'busy' }
    if (answer.outcome === 'success') return { end: 'sent' }
    if (answer.outcome === 'validation') return { end: 'refused', errors: answer.response?.data.errors }
    return { end: answer.response && !useNetworkStore().Maintenance ? 'failed' : 'silence' }
  }

  /** Sends what a form has made. The record lies on the device before it leaves, whatever happens on the way. */
  async function sendNew(record: Sendable): Promise<SendEnd> {
    // The answer may end the session, but not whose work this is.
    const row = { ...record, queued_by: request.User?.id ?? user.LastUserId }
    await attempt('keeping a record before its post', () => write({ ...row, errors: markOf('Sending') }))

    const { end } = await post(row)
    if (end === 'failed' || end === 'silence') return (await putBack(row)) ? 'kept' : 'lost'
    await attempt('taking a record off the queue', () => remove(row.db_key))
    return end
  }

  /** Lets a record wait for the next chance. Tells whether it is safe. */
  async function putBack(row: QueuedRow) {
    try {
      const isThere = await database.updateRecord('SyncTable', row.db_key, { errors: null })
      return Boolean(isThere) || (await write({ ...row, errors: null }))
    } catch (error) {
      console.error('[queue] The record could not be kept:', error)
      return false
    }
  }

  return { Changes, sendNew }
})
