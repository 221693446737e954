/*
 * Runs `useSender` with the app's real stores, database and record locks; only the server is fake.
 * Each test begins with two waiting rows, calls `start`, changes a store or the answer, and
 * compares the keys that reached the server, in their order. Since rounds run in the background, a
 * test waits until the expected keys are there, or for a fixed while to show that nothing was
 * sent.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer, type FakeAnswer, type SentRequest } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { holdingRecord, isAnyRecordHeld } from './recordLock'
import { useSender } from './useSender'

let sent: SentRequest[]
/**
 * Called for each request, so a test can change it midway. `undefined` stands for a lost
 * connection.
 */
let answer: () => FakeAnswer | undefined
let database: ReturnType<typeof useDatabaseStore>
let page: ReturnType<typeof effectScope>

const day = (db_key: string) => ({ db_key, url: '/rain_curators/store', queued_by: 7 })
const keysSent = () => sent.map(({ fields }) => fields.db_key)

/** A busy machine may take its time. */
const soon = (check: () => unknown) => vi.waitFor(check, { timeout: 10_000 })

/** Longer than a send and its pause take. */
const aWhile = () => new Promise(resolve => setTimeout(resolve, 300))

/**
 * Without an `interval` the timer takes three minutes, longer than a test waits. What starts a
 * round is then the event under test, not the timer.
 */
function start(interval?: number) {
  page = effectScope()
  page.run(() => useSender({ pause: 10, interval }))
  useAppStore().Mounted = true
}

beforeEach(async () => {
  localStorage.clear()
  answer = () => ({})
  sent = startFakeServer(() => answer())
  useRequestStore().$patch({ User: { id: 7 }, Token: '1|secret' })
  database = useDatabaseStore()
  useAppStore().Mounted = true
  // `b` looks like a row whose send was cut off. It can leave only after `freeCutOff` has run.
  await database.saveBulk('SyncTable', [day('a'), { ...day('b'), errors: { Error: 'Sending' } }])
  useAppStore().Mounted = false
})
afterEach(async () => {
  vi.useRealTimers()
  // Ends the timer and makes `isFree` false, so a running round stops after its present send.
  page.stop()
  await soon(async () => expect(await isAnyRecordHeld()).toBe(false)) // a send that still runs would touch the next rows
  useAppStore().Mounted = true
  await database.deleteDatabase()
})

it('sends what waits when the app starts, and what a crash has cut off', async () => {
  start()

  await soon(() => expect(keysSent()).toEqual(['a', 'b']))
  await soon(async () => expect(await database.getRecords('SyncTable')).toEqual([]))
})

it('waits for the connection, and tries again when it returns', async () => {
  const network = useNetworkStore()
  network.connected = false
  start()
  await aWhile()
  expect(sent).toEqual([])

  answer = () => undefined
  network.connected = true
  await soon(() => expect(keysSent()).toEqual(['a']))
  answer = () => ({})
  network.connected = false
  // Watchers see only the state after a change has settled. Without this wait, off and on again
  // would look like no change, and no round would become due.
  await aWhile()
  network.connected = true
  // `a` got no answer, so it now goes behind `b`, which is still untried.
  await soon(() => expect(keysSent()).toEqual(['a', 'b', 'a']))
})

it('waits for a sign-in', async () => {
  const request = useRequestStore()
  request.User = null
  start()
  await aWhile()
  expect(sent).toEqual([])

  answer = () => ({ status: 401 })
  request.$patch({ User: { id: 7 }, Token: '2|ends at once' })
  await soon(() => expect(keysSent()).toEqual(['a']))
  await soon(() => expect(request.User).toBeNull())
  await aWhile()

  answer = () => ({})
  request.$patch({ User: { id: 7 }, Token: '3|secret' })
  // `a` comes first again, unlike after a lost connection: the session was over when its send
  // ended, so `turns` noted nothing about it.
  await soon(() => expect(keysSent()).toEqual(['a', 'a', 'b']))
})

it('sends what has lacked a right once a new record of the user is there', async () => {
  start()
  await soon(() => expect(keysSent()).toEqual(['a', 'b']))
  const errors = { access: 'اجازه دسترسی لازم را ندارید' }
  await database.saveBulk('SyncTable', [{ ...day('c'), errors }])
  // Saving `c` starts nothing by itself. This counter makes `useSender` free the denied rows and
  // begin a round.
  useUserStore().GrantsKept++
  await soon(() => expect(keysSent()).toEqual(['a', 'b', 'c']))
})

it('stands back while a form is open, and makes up for it', async () => {
  const app = useAppStore()
  app.OpenForms = 1
  start()
  await aWhile()
  expect(sent).toEqual([])

  // The round has been due since the start, so closing the form is enough to begin it.
  app.OpenForms = 0
  await soon(() => expect(keysSent()).toEqual(['a', 'b']))
})

it('does not wait for forms that stay open for days', async () => {
  // `isFree` compares the two counts: an open form holds up the sending only if it isn't a long
  // one.
  useAppStore().$patch({ OpenForms: 1, LongForms: 1 })
  start()
  await soon(() => expect(keysSent()).toEqual(['a', 'b']))
})

it('leaves the way to another tab, and looks again every few minutes', async () => {
  await holdingRecord('a report of another tab', null, async () => {
    start(100)
    await aWhile()
    expect(sent).toEqual([])
  })
  await soon(() => expect(keysSent()).toEqual(['a', 'b']))

  await database.saveBulk('SyncTable', [{ ...day('of a tab that crashed'), errors: { Error: 'Sending' } }])
  // No event announces this row. The timer of 100 ms starts a round, which frees the row before it
  // looks for waiting ones.
  await soon(() => expect(keysSent()).toEqual(['a', 'b', 'of a tab that crashed']))
})

it('waits no longer than six minutes for a tab that sleeps, whatever is opened meanwhile', async () => {
  // Only `Date` is faked: the pauses, the timer and `aWhile` still run in real time, while the
  // minutes pass by hand.
  vi.useFakeTimers({ toFake: ['Date'] })
  const pass = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000)
  await holdingRecord('a', null, async () => {
    start(100)
    await aWhile()
    pass(5)
    // Ends the round but must not reset `waitsSince`. If the wait began anew here, the one minute
    // below would not be enough.
    useAppStore().OpenForms = 1
    await aWhile()
    useAppStore().OpenForms = 0
    await aWhile()
    expect(sent).toEqual([])

    pass(1)
    // After 5 + 1 minutes the lock no longer holds up the round. `a` is the locked record itself,
    // so `b` leaves alone.
    await soon(() => expect(keysSent()).toEqual(['b']))
  })
  await soon(() => expect(keysSent()).toEqual(['b', 'a']))
})
