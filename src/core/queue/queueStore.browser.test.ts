import { afterEach, beforeEach, describe, expect, it } from 'vitest'
import { useAppStore } from '@/core/appStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { QueuedRow } from '@/core/database/schema'
import { GregorianDate } from '@/core/dates'
import { useRequestStore } from '@/core/session/requestStore'
import { useFakeServer, type FakeAnswer, type SentRequest } from '@/core/session/useFakeServer'
import type { Sender } from './queue'
import { useQueueStore } from './queueStore'
import { holding } from './recordLock'

const photo = new File(['photo'], 'board.jpg', { type: 'image/jpeg' })
const report = {
  db_key: '11_abc',
  url: '/evaporations/store',
  rpt_at: GregorianDate.format(Date.now()),
  rnd: '01234',
  Visit: '{"a":1}',
  Theft: null,
  img: photo,
  Files: [new File(['one'], '1.pdf'), new File(['two'], '2.pdf')],
}

let sent: SentRequest[]
let answer: () => FakeAnswer | undefined | Promise<FakeAnswer>
let database: ReturnType<typeof useDatabaseStore>
let queue: ReturnType<typeof useQueueStore>

const stored = async () => (await database.getRecord('SyncTable', report.db_key)) as QueuedRow | undefined
/** The mark of the report on the device, or that it is gone. */
const mark = async () => {
  const row = await stored()
  return row ? row.errors : 'gone'
}

beforeEach(async () => {
  localStorage.clear()
  answer = () => ({})
  sent = useFakeServer(() => answer())
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
  useAppStore().Mounted = true
  database = useDatabaseStore()
  queue = useQueueStore()
})
afterEach(() => database.deleteDatabase())

const corrections = { depth: 'ورودی صحیح نیست' }
const lineIsCut = () => undefined
const refusal = () => ({ status: 422, body: { errors: corrections } })

describe('a new report', () => {
  it.each([
    { answer: () => ({}), end: 'sent', left: 'gone' },
    { answer: refusal, end: 'refused', left: 'gone' },
    { answer: lineIsCut, end: 'kept', left: null },
    { answer: () => ({ status: 500 }), end: 'kept', left: null },
    { answer: () => ({ status: 401 }), end: 'kept', left: null },
  ])('is $end after $answer', async ({ answer: given, end, left }) => {
    let meanwhile: unknown
    answer = async () => {
      meanwhile = await mark()
      return given() ?? Promise.reject(new Error('cut'))
    }

    expect(await queue.sendNew(report)).toBe(end)

    expect(meanwhile).toEqual({ Error: 'Sending' })
    expect(await mark()).toBe(left)
  })

  it('stays the work of its user when the answer ends the session', async () => {
    answer = () => ({ status: 401 })
    await queue.sendNew(report)

    expect(await stored()).toMatchObject({ ...report, queued_by: 7 })
  })

  it('is neither posted nor kept while another request is under way', async () => {
    answer = () => new Promise(() => {})
    useRequestStore().apiRequest('/user')

    expect(await queue.sendNew(report)).toBe('busy')
    expect(await mark()).toBe('gone')
  })
})
