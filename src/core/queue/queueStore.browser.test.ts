/*
 * Drives the queue store through its public methods, over the database store and the browser's
 * locks, against a fake server whose reply a test picks by assigning `answer`. New reports enter
 * through `sendNew`, stored ones through `sendStored` or `discard`, and the outcome is read from
 * the returned end, the requests in `sent` and the row left in SyncTable. The `errors` field of
 * that row is the state to follow: it says "Sending" while a post is under way, is null when the
 * record waits again, and otherwise tells why it stays. The variables below are shared by the
 * tests and filled anew before each of them.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { router } from '@/appRouter.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { QueuedRow } from '@/core/database/schema'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { GregorianDate } from '@/core/values/dates'
import type { Sender } from './queue'
import { useQueueStore } from './queueStore'
import { holdingRecord } from './recordLock'
import { setRecordRules, type RecordRules } from './recordRules'

const photo = new File(['photo'], 'board.jpg', { type: 'image/jpeg' })
/**
 * Mixes text, a null field, a single file and a list of files, so that keeping and posting meet
 * different kinds of value. It has no `queued_by`: `sendNew` adds that from its second argument.
 */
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

/** The form was opened by user 7. */
const sendNew = (rules?: RecordRules) => queue.sendNew(report, 7, { rules })
/**
 * Reads the row at the plain key, whoever owns it. `queue.ownRow` also looks at the key beside it
 * and checks the owner.
 */
const stored = async () => (await database.getRecord('SyncTable', report.db_key)) as QueuedRow | undefined
/** The mark of the report on the device, or that it is gone. */
const mark = async () => {
  const row = await stored()
  // A row that was written without a mark gives undefined, one that was put back after a send
  // gives null. The tests rely on that difference to tell an untouched row from a released one.
  return row ? row.errors : 'gone'
}

beforeEach(async () => {
  localStorage.clear()
  toasts.length = 0
  answer = () => ({})
  // The wrapper looks up `answer` at the time of a request, so a test can assign another function
  // after the server has started, even while a request is pending.
  sent = startFakeServer(() => answer())
  // The signed-in user has to be the 7 that `sendNew` gets as owner, or the record would be kept
  // without being posted.
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
  useAppStore().Mounted = true
  database = useDatabaseStore()
  queue = useQueueStore()
})
afterEach(() => database.deleteDatabase())

const corrections = { depth: 'ورودی صحیح نیست' }
const refusal = () => ({ status: 422, body: { errors: corrections } })

describe('a new report', () => {
  // A refusal removes a new report, since without `onRefused` nothing of it is left over. After a
  // 500 or a 401 `putBack` replaces the "Sending" mark with null, and the row waits for another
  // try.
  it.each([
    { answer: () => ({}), end: 'sent', left: 'gone' },
    { answer: refusal, end: 'refused', left: 'gone' },
    { answer: () => ({ status: 500 }), end: 'kept', left: null },
    { answer: () => ({ status: 401 }), end: 'kept', left: null },
  ])('is $end after $answer', async ({ answer: given, end, left }) => {
    let meanwhile: unknown
    answer = async () => {
      // Read from inside the server's answer, this shows that the row was written and marked
      // before the request went out, so a page that dies now loses nothing.
      meanwhile = await mark()
      return given()
    }

    expect(await sendNew()).toMatchObject({ end })

    expect(meanwhile).toEqual({ Error: 'Sending' })
    expect(await mark()).toBe(left)
  })

  it('is kept when no answer comes', async () => {
    answer = () => undefined

    expect(await sendNew()).toMatchObject({ end: 'kept' })
    expect(await mark()).toBe(null)
  })

  // A 403 would come back the same way on a repeat, so the row gets an `access` mark that takes it
  // out of `waitingKeys`.
  it('waits for its user, who hears of the missing right, when nothing is gained by sending it again', async () => {
    const reason = 'اجازه دسترسی لازم را ندارید'
    answer = () => ({ status: 403 })
    expect(await sendNew()).toMatchObject({ end: 'kept' })
    expect(toasts.map(({ text }) => text)).toEqual([reason])
    expect(await mark()).toEqual({ access: reason })
    expect(await queue.waitingKeys()).toEqual([])

    toasts.length = 0
    // Clears the mark so that the background send accepts the row as waiting. The second 403 then
    // goes through `noteEnd` and leaves the same mark, but shows no toast, as nobody pressed a
    // button.
    await database.updateRecord('SyncTable', report.db_key, { errors: null })
    await queue.sendStored(report.db_key, 'Sending')
    expect(toasts).toEqual([])
    expect(await mark()).toEqual({ access: reason })
  })

  it('tells every failure of a kind that wants it', async () => {
    for (const [given, text] of [
      [{ status: 500 }, 'مشکلی در اجرای درخواست شما رخ داده است'],
      [undefined, 'پاسخی از سرور دریافت نشد'],
    ] as const) {
      toasts.length = 0
      answer = () => given
      // The key is the same in both rounds. Without a `joined` rule the second report simply takes
      // the place of the first one.
      await queue.sendNew(report, 7, { showError: true })
      expect(toasts.map(toast => toast.text)).toEqual([text])
    }
  })

  it('stays the work of its user when the answer ends the session', async () => {
    answer = () => ({ status: 401 })
    await sendNew()

    // The owner comes from the call that began the form and not from the session, which is why it
    // survives the 401.
    expect(await stored()).toMatchObject({ ...report, queued_by: 7 })
  })

  it('lies on the device while another request is under way, and goes after it', async () => {
    let end = () => {}
    // Leaves the first request hanging until `end` is called. The report is already written by
    // then, but waits for its turn on the line.
    answer = () => new Promise(resolve => (end = () => resolve({})))
    useRequestStore().apiRequest('/user')
    const reply = sendNew()
    await expect.poll(mark).toEqual({ Error: 'Sending' })
    expect(sent.map(({ path }) => path)).toEqual(['/user'])

    // Has to come before `end()`: the report's own request starts once the first has ended, and
    // would otherwise hang on a new promise.
    answer = () => ({})
    end()
    expect(await reply).toMatchObject({ end: 'sent' })
    expect(await mark()).toBe('gone')
  })

  it.each([
    { when: 'the session has ended', next: null },
    { when: 'somebody else has signed in', next: { id: 8 } },
  ])('is kept for its user, and never sent in another name, once $when', async ({ next }) => {
    const request = useRequestStore()
    const write = database.putRecord
    // Changes the user between the write and the post of the first call. The second call finds the
    // user already changed. Both have to stop at the ownership check that `sendHeld` repeats right
    // before posting.
    vi.spyOn(database, 'putRecord').mockImplementationOnce((...row) => {
      request.User = next // in another tab, while this one writes
      return write(...row)
    })

    expect(await sendNew()).toMatchObject({ end: 'kept' })
    expect(await sendNew()).toMatchObject({ end: 'kept' })
    expect(sent).toEqual([])
    expect(await stored()).toMatchObject({ ...report, queued_by: 7, errors: null })
    expect(await queue.waitingKeys()).toEqual([])
  })

  it('is kept at once while an older one is on its way, and waits for its turn', async () => {
    let arrive = () => {}
    answer = () => new Promise(resolve => (arrive = () => resolve({})))
    await database.putRecord('SyncTable', 'older', { ...report, db_key: 'older', queued_by: 7 })
    const older = queue.sendStored('older', 'Sending')
    // Once the server has the older record, `isPosting` is surely set. The new report then fails
    // the check in `sendHeld` and is put back at once instead of waiting for the line.
    await expect.poll(() => sent.length).toBe(1)

    expect(await sendNew()).toMatchObject({ end: 'kept' })
    expect(await mark()).toBe(null)
    arrive()
    expect(await older).toBe('sent')
    expect([sent.length, await queue.waitingKeys()]).toEqual([1, [report.db_key]])
  })

  it('counts apart from days that only this device knows, and from open work', async () => {
    answer = () => undefined
    await sendNew()
    await database.saveBulk('SyncTable', [
      { db_key: 'performance/7/meter/2025-08-01', queued_by: 7 },
      { db_key: 'performance/8/meter/2025-08-01', queued_by: 8 },
      { db_key: 'open/abc/', queued_by: 7, errors: { Error: 'open' } },
      { db_key: 'open/abc/000001', queued_by: 7, part_of: 'open/abc/', errors: { Error: 'open' } },
    ])
    // Two rows count for user 7: the report, which has a `url`, and the day of meter 7, which has
    // none. That gives 1 report and 2 - 1 = 1 day. The row of user 8 and both open ones are left
    // out.
    expect(await queue.countKept()).toEqual({ reports: 1, days: 1 })
  })

  // The former record goes as soon as the new one is on the server or kept on the device. After a
  // refusal the new one lives on in its open form alone, so the former has to stay. In the 401
  // case `discard` gets the owner from the row, since the session can no longer name one.
  it.each([
    { answer: () => ({}), left: [] },
    { answer: () => undefined, left: ['11_abc'] },
    { answer: () => ({ status: 401 }), left: ['11_abc'] },
    { answer: refusal, left: ['former'] },
  ])(
    'takes the place of another one once it is safe without its form: $answer',
    async ({ answer: given, left }) => {
      await database.createDatabase()
      await database.putRecord('SyncTable', 'former', { db_key: 'former', queued_by: 7 })
      answer = given
      await queue.sendNew({ ...report, replaces: 'former' }, 7)
      expect((await database.getRecords('SyncTable')).map(({ db_key }) => db_key)).toEqual(left)
      expect(sent[0]?.fields).not.toHaveProperty('replaces')
    },
  )

  it('leaves nothing of the one that it replaces where the page dies right after the answer', async () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {})
    await database.createDatabase()
    await database.putRecord('SyncTable', 'former', { db_key: 'former', queued_by: 7 })
    const { deleteRecord } = database
    // Failing for the new key alone imitates a page that dies in the last step of `takeOff`.
    // Because the replaced record is dropped before that step, what remains is the report that the
    // server already knows and can recognise as a repeat.
    vi.spyOn(database, 'deleteRecord').mockImplementation(async (table, db_key) =>
      db_key === report.db_key ? Promise.reject(new Error('dead')) : deleteRecord(table, db_key),
    )
    await queue.sendNew({ ...report, replaces: 'former' }, 7)
    expect((await database.getRecords('SyncTable')).map(({ db_key }) => db_key)).toEqual([report.db_key])
    log.mockRestore()
  })

  it('is lost, and called so, only when neither the server nor the device takes it', async () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {})
    const isFull = () => Promise.reject(new Error('The disk is full.'))
    // Reading still works, while every way of writing a row fails. A report that the server takes
    // still ends as "sent", because trouble with the device doesn't stop the post. With a 500
    // neither `mark` nor the second attempt to keep it succeeds, and that makes it "lost".
    Object.assign(database, { putRecord: isFull, updateRecord: isFull, deleteRecord: isFull })
    expect(await sendNew()).toMatchObject({ end: 'sent' })

    answer = () => ({ status: 500 })
    expect(await sendNew()).toMatchObject({ end: 'lost' })
    log.mockRestore()
  })
})

describe('a record whose room has rules for it', () => {
  // `joined` lets the new record win field by field and keeps what only the waiting one has: a
  // stored depth of "3" survives a report without a depth. `onRefused` empties the depth and lists
  // the names of the corrected fields, here `wrong: ['depth']`.
  const rules: RecordRules = {
    joined: (waiting, record) => ({ ...waiting, ...record }),
    onRefused: (stored, { corrections }) => ({ ...stored, depth: null, wrong: Object.keys(corrections) }),
  }
  const heard: unknown[] = []
  beforeEach(() => {
    heard.length = 0
    // Notes the answer together with the mark at that moment, which shows whether the row was
    // still there when the rule was called.
    rules.onSent = async (_, data) => heard.push(data, await mark())
    // Stored records find their rules by path through this table, while `sendNew` uses those that
    // its caller passes.
    setRecordRules({ [report.url]: async () => rules })
    return database.putRecord('SyncTable', report.db_key, { ...report, depth: '3', queued_by: 7 })
  })
  afterEach(() => void setRecordRules({}))

  it('is joined with the one that waits, and takes the answer before it leaves, whoever has sent it', async () => {
    answer = () => ({ status: 500 })
    await sendNew(rules)
    expect(await stored()).toMatchObject({ depth: '3', errors: null })

    answer = () => ({ body: { day: 1 } })
    await queue.sendStored(report.db_key, 'Sending')
    expect(heard).toEqual([{ day: 1 }, { Error: 'Sending' }])
    expect(await mark()).toBe('gone')
  })

  it('is kept beside the one that is being posted, and stays when that has arrived', async () => {
    const { url, db_key } = report
    const evening = { url, db_key, depth: '4' }
    const unsentRest = () => evening
    setRecordRules({ [url]: async () => ({ ...rules, unsentRest }) })
    // Runs while `sendStored` holds the lock of the record, so `sendNew` can't take it and goes on
    // to `keepBeside`. There the `joined` rule makes it "kept"; without one the end would be
    // "busy".
    answer = async () => {
      expect(await queue.sendNew(evening, 7, { rules })).toEqual({ end: 'kept' })
      return {}
    }
    expect(await queue.sendStored(db_key, 'Sending')).toBe('sent')

    expect(sent).toHaveLength(1)
    // `unsentRest` has given the evening's part back, so `leaveRest` writes that instead of
    // deleting the row, though the post has succeeded.
    expect(await stored()).toEqual(evening)
  })

  it('tells them when it leaves, be it sent or deleted', async () => {
    const onLeaving = vi.fn()
    setRecordRules({ [report.url]: async () => ({ onLeaving }) })
    for (const leave of [
      () => queue.sendStored(report.db_key, 'manual'),
      () => queue.discard(report.db_key),
    ]) {
      answer = () => undefined
      await sendNew()
      expect(onLeaving).not.toHaveBeenCalled()
      answer = () => ({})
      await leave()
      expect(onLeaving.mock.calls).toEqual([[expect.objectContaining(report)]])
      onLeaving.mockClear()
    }
  })

  it("lies beside another user's, and both go under the same key", async () => {
    // Hands the plain key to user 8. `findPlace` then puts the reading of user 7 under "11_abc 7"
    // and notes "11_abc" as its `record_key`.
    await database.updateRecord('SyncTable', report.db_key, { queued_by: 8, errors: null })
    const others = await stored()
    answer = () => undefined
    for (const depth of ['4', '5']) {
      const reading = { ...report, depth }
      await queue.sendNew(reading, 7, { rules })
    }

    expect(await stored()).toEqual(others)
    expect(await queue.ownRow(report.db_key)).toMatchObject({ depth: '5', queued_by: 7 })
    // One key is expected, not two: the reading with depth 5 finds the one with depth 4 beside the
    // other user's row and is joined with it.
    const [key = '', ...more] = await queue.waitingKeys()
    answer = () => ({})
    expect([more, await queue.sendStored(key, 'Sending')]).toEqual([[], 'sent'])
    // Two tries by `sendNew` and one by `sendStored` all post the record's own key. The key with
    // the user's id serves the device alone.
    expect(sent.map(({ fields }) => fields.db_key)).toEqual([report.db_key, report.db_key, report.db_key])
    expect(sent[0]?.fields).not.toHaveProperty('record_key')
    expect(await database.getRecords('SyncTable')).toEqual([others])
  })

  it('waits if an older record has taken the line while it was written', async () => {
    const write = database.putRecord
    vi.spyOn(database, 'putRecord').mockImplementationOnce((...row) => {
      // The line is taken after `sendNew` has begun but before it posts, so the check has to
      // happen after the write. As no refusal comes, `onRefused` must not have left its `wrong`
      // field.
      queue.isPosting = true
      return write(...row)
    })
    expect(await sendNew(rules)).toEqual({ end: 'kept' })
    expect(await stored()).toMatchObject({ depth: '3', errors: null })
    expect(await stored()).not.toHaveProperty('wrong')
  })

  it('leaves on the device what they make of it after a refusal', async () => {
    answer = refusal
    for (const send of [() => sendNew(rules), () => queue.sendStored(report.db_key, 'Sending')]) {
      await send()
      expect(await stored()).toMatchObject({ depth: null, wrong: ['depth'] })
      // The rule copies the stored row with its "Sending" mark, so the mark has to be cleared
      // before the background send takes the row as waiting.
      await database.updateRecord('SyncTable', report.db_key, { errors: null, wrong: null })
    }
  })

  it('waits as long as these can not be fetched', async () => {
    setRecordRules({ [report.url]: () => Promise.reject(new TypeError('Failed to fetch')) })
    expect(await queue.sendStored(report.db_key, 'Sending')).toBe('silence')
    // Undefined and not null: `sendStored` gives up before it marks the row, so nothing was
    // written.
    expect(await mark()).toBeUndefined()
    expect(sent).toEqual([])
  })
})

describe('a stored record', () => {
  beforeEach(() => database.putRecord('SyncTable', report.db_key, { ...report, queued_by: 7, errors: null }))

  it('is posted again exactly as it was', async () => {
    answer = () => ({ status: 500 })
    await sendNew()
    await queue.sendStored(report.db_key, 'Sending')

    // Compares the form data entry by entry, files and order included, because the server
    // recognises a repeat by getting the same record again.
    const [first, second] = sent.map(({ config }) => [...(config.data as FormData)])
    expect(second).toEqual(first)
    expect(first?.map(([name]) => name)).not.toContain('queued_by')
  })

  // A refusal leaves the corrections as the mark, and after a manual send also `Error: 'manual'`.
  // A 500 says nothing about the record itself, so its mark goes back to null.
  it.each<{ sender: Sender; answer: typeof answer; left: unknown }>([
    { sender: 'Sending', answer: () => ({}), left: 'gone' },
    { sender: 'Sending', answer: refusal, left: corrections },
    { sender: 'manual', answer: refusal, left: { ...corrections, Error: 'manual' } },
    { sender: 'manual', answer: () => ({ status: 500 }), left: null },
  ])(
    'that is sent as "$sender" is marked as on its way, and then $left',
    async ({ sender, left, ...given }) => {
      let meanwhile: unknown
      answer = async () => {
        meanwhile = await mark()
        return (await given.answer()) ?? {}
      }
      await queue.sendStored(report.db_key, sender)

      expect(meanwhile).toEqual({ Error: 'Sending' })
      expect(await mark()).toEqual(left)
    },
  )

  it('disturbs nobody when the app sends it by itself', async () => {
    const push = vi.spyOn(router, 'push')
    const extras = { toast: ['info', 'گزارش رسید'], goto: 'app_home' }
    for (const given of [refusal(), { body: extras }]) {
      answer = () => given
      await queue.sendStored(report.db_key, 'Sending')
      // Removes the corrections that the refusal has left, or the second round would end as "gone"
      // without a request.
      await database.updateRecord('SyncTable', report.db_key, { errors: null })
    }

    expect(sent).toHaveLength(2)
    expect(toasts).toEqual([])
    expect(push).not.toHaveBeenCalled()
  })

  it('goes at the press of its user, though another request has just begun', async () => {
    let end = () => {}
    answer = () => new Promise(resolve => (end = () => resolve({})))
    useRequestStore().apiRequest('/user')
    // With "Sending" this would end as "busy" at once. A manual send is marked first and then
    // waits for the running request.
    const reply = queue.sendStored(report.db_key, 'manual')
    await expect.poll(mark).toEqual({ Error: 'Sending' })

    answer = () => ({})
    end()
    expect(await reply).toBe('sent')
    expect(await mark()).toBe('gone')
  })

  it('is neither sent nor deleted while another tab has it', async () => {
    // Holding the lock here has the effect of another tab: locks aren't re-entrant, so the queue
    // is turned away even within the same page.
    await holdingRecord(report.db_key, null, async () => {
      expect(await queue.sendStored(report.db_key, 'manual')).toBe('held')
      expect(await queue.discard(report.db_key)).toBe('held')
    })
    expect(sent).toEqual([])
    expect(await mark()).toBe(null)
  })

  it('waits again after a send that was cut off, but not one that is on its way', async () => {
    const marked = (db_key: string, Error: string) => ({ ...report, db_key, errors: { Error } })
    await database.saveBulk('SyncTable', [
      marked('a', 'Sending'),
      marked('b', 'Sending'),
      marked('c', 'manual'),
    ])
    // The lock on "b" shows that its send is still alive, so its mark stays. "a" has the same mark
    // but no holder, which means that its send was cut off. "c" carries another mark and isn't
    // touched.
    await holdingRecord('b', null, () => queue.freeCutOff())

    const rows = await database.getRecords('SyncTable')
    expect(rows.map(({ db_key, errors }) => [db_key, errors?.Error])).toEqual([
      [report.db_key, undefined],
      ['a', undefined],
      ['b', 'Sending'],
      ['c', 'manual'],
    ])
  })
})
