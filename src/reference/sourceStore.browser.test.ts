/*
 * Runs the source store against a real browser database and a fake server. A test sets `serve` to
 * decide the next answers, starts a sync, and then checks the rows on the device, the state of the
 * store and the `LastUpdated` marks that were sent. An undefined mark means that the whole
 * catalogue was asked for. The second half fakes the clock, to follow retries, locks between tabs
 * and changes of user.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useNetworkStore } from '@/core/device/networkStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { useSourceStore } from './sourceStore'

/**
 * The older of the two rows, despite its higher id: after both are stored, the next mark is the
 * time of `station`.
 */
const spring = { id: 7, type: 51, name: 'چشمه گیلاس', updated_at: '2024-03-01T08:00:00.000000Z' }
const station = { id: 3, type: 21, name: 'اخلمد', updated_at: '2024-05-01T08:00:00.000000Z' }

const session = {
  User: { id: 1 },
  Token: '1|secret',
  DeviceSecret: 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=', // issued to the device "phone-1"
}

/**
 * May be replaced at any time, even by itself while it is answering; that is how a test gives the
 * first request another answer than the next.
 */
let serve: () => FakeAnswer | undefined | Promise<FakeAnswer>
let sent: ReturnType<typeof startFakeServer>
/** The marks that reached the server. */
const marks = () => sent.filter(({ path }) => path === '/sources').map(({ fields }) => fields.LastUpdated)

/** Starts a sync and waits for its end. */
function sync() {
  const source = useSourceStore()
  source.get_sources()
  return new Promise<void>(resolve => {
    // Set after the call, so it sees the end of loading and not its start. If no sync begins, the
    // promise is never fulfilled; tests that expect no request wait for a fixed time instead.
    const stop = watch(
      () => source.SourceLoading,
      loading => {
        if (loading) return
        stop()
        resolve()
      },
      { flush: 'sync' },
    )
  })
}

const storedNames = async () => (await useDatabaseStore().getRecords('Sources')).map(({ name }) => name)

beforeEach(() => {
  localStorage.clear()
  localStorage.setItem('_capuid', 'phone-1')
  serve = () => ({ body: [] })
  // The wrapper reads `serve` anew for each request. Passing `serve` itself would tie the server
  // to the first answer.
  sent = startFakeServer(() => serve())
  useRequestStore().$patch(session)
})

afterEach(async () => {
  await useDatabaseStore().deleteDatabase()
})

it('fetches the whole catalogue once, then only what changed', async () => {
  const source = useSourceStore()
  // Rows without a usable id or without a type, and one that is no row. They must be skipped
  // without harm to the good rows around them.
  const useless = [
    { id: '', type: 11 },
    { id: 9, name: 'بی‌نوع' },
    { id: {}, type: 11 },
    { id: true, type: 11 },
    null,
  ]
  // An older state of row 3 that comes last in the answer. It must not replace the newer one.
  const former = { ...station, name: 'نام پیشین', updated_at: '2020-01-01T08:00:00.000000Z' }

  serve = () => ({ body: [station, ...useless, spring, former] })
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه گیلاس'])
  // No mark could be sent with the first sync, so the store holds a text of ten letters instead of
  // a time.
  expect(source.SourceUpdatedAt).toMatch(/^[a-z]{10}$/i)

  serve = () => ({ body: [{ ...spring, name: 'چشمه سبز', updated_at: '2024-06-01T08:00:00.000000Z' }] })
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه سبز'])
  // This is the mark that the second sync has sent, not the time of the newest row. The spring,
  // changed in June, gives the mark of the third request.
  expect(source.SourceUpdatedAt).toBe(station.updated_at)

  // An answer that is not a list leaves the rows as they are.
  serve = () => ({ body: { message: 'nothing new' } })
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه سبز'])
  expect(marks()).toEqual([undefined, station.updated_at, '2024-06-01T08:00:00.000000Z'])
})

/**
 * Two ways in which the stored rows stop counting. The tests below apply each of them between two
 * syncs and in the middle of one.
 */
const losses = [
  {
    because: 'the device has another user',
    lose: () => useDatabaseStore().deleteDatabase({ queue: 'all' }),
  },
  {
    because: 'its rows have another key',
    lose: () => {
      useRequestStore().DeviceSecret = 'Dw4NDAsKCQgHBgUEAwIBALKZvqg74XI1oIpJKcfrYxU=' // issued to the same device
      return useDatabaseStore().createDatabase()
    },
  },
]
it.each(losses)('counts as not fetched once $because', async ({ lose }) => {
  const source = useSourceStore()
  serve = () => ({ body: [station] })
  await sync()
  // Without this check, a catalogue that was never stored would pass the test too.
  expect(source.SourceUpdatedAt).not.toBeNull()

  await lose()
  expect(source.SourceUpdatedAt).toBeNull()
  expect(source.SourceState).toBe('missing')
})

// The second request carries a mark, and the rows behind that mark vanish before its empty answer
// arrives. Taking that answer as "nothing new" would leave the device without a catalogue, so the
// same sync must ask again without a mark.
it.each(losses)('is fetched whole when $because before the answer comes', async ({ lose }) => {
  serve = () => ({ body: [station] })
  await sync()
  serve = async () => {
    // Set before the loss, so that a request sent because of it gets the full list already.
    serve = () => ({ body: [station, spring] })
    await lose()
    return { body: [] }
  }
  await sync()

  expect(marks()).toEqual([undefined, station.updated_at, undefined])
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه گیلاس'])
})

it('leaves nothing of an answer that comes after a sign-out in another tab', async () => {
  serve = () => ({ body: [station] })
  await sync()
  // Rows and session go while the request is under way, so the answer belongs to nobody and must
  // not be stored.
  serve = async () => {
    await useDatabaseStore().clearTable('Sources')
    useRequestStore().$patch({ User: null, Token: null, DeviceSecret: null })
    return { body: [spring] }
  }
  await sync()

  expect(await storedNames()).toEqual([])
})

it('can be tried again after a failed request, read or save', async () => {
  const source = useSourceStore()
  const database = useDatabaseStore()

  serve = () => ({ status: 500 })
  await sync()
  serve = () => ({ body: [station] })
  // Just the next call fails; later ones reach the real method again.
  vi.spyOn(database, 'lastRecord').mockRejectedValueOnce(new Error('The read fails.'))
  await sync()
  vi.spyOn(database, 'saveBulk').mockRejectedValueOnce(new Error('The disk is full.'))
  await sync()
  expect(source.SourceUpdatedAt).toBeNull()
  // Three syncs but two requests: the one whose read failed had no mark to send and never asked.
  expect(marks()).toHaveLength(2)

  await sync()
  // The marks stay undefined because the failed save has left no row behind.
  expect(marks()).toEqual([undefined, undefined, undefined])
  expect(await storedNames()).toEqual(['اخلمد'])
})

it('never leaves half an answer on the device, whenever the page is closed', async () => {
  const source = useSourceStore()
  const database = useDatabaseStore()
  // The table must exist before the loop below counts its rows for the first time.
  await database.createDatabase()
  serve = () => ({ body: Array.from({ length: 3000 }, (_, index) => ({ ...spring, id: index + 1 })) })

  const counts = new Set<number>()
  const synced = sync()
  // Counts again and again while the sync runs. A save in several steps would show up as a number
  // between 0 and 3000.
  while (!source.SourceUpdatedAt) counts.add(await database.getRecordsCounts('Sources'))
  await synced

  // The loop may end before it has seen the full table, so one more count is needed.
  counts.add(await database.getRecordsCounts('Sources'))
  expect([...counts]).toEqual([0, 3000])
})

it('waits for another request to end, and asks once however often it is called', async () => {
  const source = useSourceStore()
  const request = useRequestStore()
  const send = vi.spyOn(request, 'requestBeside')
  let answer: (given: FakeAnswer) => void = () => {}
  // Leaves the request for '/users' open until `answer` is called, which keeps the line busy for
  // the catalogue.
  serve = () => new Promise(resolve => (answer = resolve))
  const other = request.apiRequest('/users')

  source.get_sources()
  source.get_sources()
  // The store has handed over its request, yet no mark has arrived at the server: the request
  // waits for the other one.
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(1), { timeout: 3000 })
  expect(source.SourceLoading).toBe(true)
  expect(marks()).toEqual([])

  // Must come before `answer`, or the catalogue would get a promise that nobody fulfils.
  serve = () => ({ body: [station] })
  answer({})
  await other
  await vi.waitFor(() => expect(source.SourceLoading).toBe(false), { timeout: 3000 })
  // Leaves time for a second request, which the double call must not cause.
  await new Promise(resolve => setTimeout(resolve, 1200))
  expect(marks()).toEqual([undefined])
})

it.each([
  { without: 'a signed-in user', missing: { User: null, Token: null } },
  { without: 'a database', missing: { DeviceSecret: null } },
])('asks nothing without $without', async ({ missing }) => {
  useRequestStore().$patch(missing)
  const source = useSourceStore()

  source.get_sources()
  await new Promise(resolve => setTimeout(resolve, 800))

  expect(source.SourceLoading).toBe(false)
  expect(marks()).toEqual([])
})

describe('the first catalogue', () => {
  // Taken before the clock is faked, so that `pass` can still wait in real time.
  const realSleep = setTimeout.bind(window)
  /** Lets time pass much faster than it does, for a while or until something has come about. */
  async function pass(seconds: number, isOver = () => false) {
    // Each turn moves the faked clock by 100 ms and then really waits for 1 ms, because work of
    // the database doesn't follow the faked clock. With 120 seconds that makes 1200 turns at most.
    for (let tenth = 0; tenth < seconds * 10 && !isOver(); tenth++) {
      await vi.advanceTimersByTimeAsync(100)
      await new Promise(resolve => realSleep(resolve, 1))
    }
  }
  beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }))
  afterEach(() => void vi.useRealTimers())

  it('is asked for until it is here, whatever has ended the last try, with growing pauses', async () => {
    const source = useSourceStore()
    // A server error, no answer, a text that is no list, and at last the catalogue.
    const answers = [{ status: 500 }, undefined, { body: '<html>' }, { body: [station] }]
    const times: number[] = []
    // `push` returns the new length, so the first request gets entry 0, the second entry 1 and so
    // on, while its time is noted.
    serve = () => answers[times.push(Date.now()) - 1]
    const states: string[] = [source.SourceState]
    watch(
      () => source.SourceState,
      state => states.push(state),
      { flush: 'sync' },
    )

    source.get_sources()
    await pass(120, () => Boolean(source.SourceUpdatedAt))

    const pauses = times.slice(1).map((time, index) => (time - (times[index] ?? 0)) / 1000)
    // Rounded down to steps of five seconds, since the pauses need not be exact: 11.3 seconds
    // count as 10.
    expect(pauses.map(pause => 5 * Math.floor(pause / 5))).toEqual([5, 10, 20])
    // The state is 'here' before anything has been asked for, and each failed try passes through
    // 'missing'.
    expect(states.join(' ')).toBe(`here coming${' missing coming'.repeat(3)} here`)
    expect(await storedNames()).toEqual(['اخلمد'])
  })

  it('comes at once when the line is back or a screen asks, and rests after a refusal', async () => {
    const source = useSourceStore()
    const network = useNetworkStore()
    serve = () => undefined
    source.get_sources()
    await pass(45) // the next try is far away
    const tries = marks().length

    network.connected = false
    await pass(1)
    network.connected = true
    await pass(2)
    expect(marks()).toHaveLength(tries + 1)
    source.get_sources()
    // The request has not gone out yet, so it already meets the refusal.
    serve = () => ({ status: 403 })
    await pass(30)
    network.connected = false
    await pass(1)
    network.connected = true
    await pass(2)
    // One try for the returned line and one for the call. After the refusal, the second return of
    // the line brings no other.
    expect([marks().length, source.SourceState]).toEqual([tries + 2, 'missing'])

    serve = () => ({ body: [] })
    source.get_sources()
    await pass(2)
    // A call does ask again after a refusal, and an empty list is enough for 'here'.
    expect([marks().length, source.SourceState]).toEqual([tries + 3, 'here'])
  })

  it('is fetched by one tab for all', async () => {
    const source = useSourceStore()
    let close = () => {}
    // Plays the other tab: it holds the lock until `close` is called.
    const otherTab = navigator.locks.request('sync of Sources', () => new Promise<void>(end => (close = end)))
    source.get_sources()
    await pass(30)
    expect([marks(), source.SourceState]).toEqual([[], 'coming'])

    await useDatabaseStore().saveBulk('Sources', [station])
    close()
    await otherTab
    await pass(2)
    // Once the lock is free, the rows that the other tab has stored serve as the start, so this
    // tab asks just for what is newer.
    expect([marks(), source.SourceState]).toEqual([[station.updated_at], 'here'])
  })

  it('waits no longer for a tab that sleeps, which then finds newer rows', async () => {
    navigator.locks.request('sync of Sources', () => new Promise(() => {}))
    const renamed = { ...station, name: 'نام تازه', updated_at: '2024-07-01T08:00:00.000000Z' }
    serve = async () => {
      serve = () => ({ body: [] })
      // The sleeping tab wakes and stores a newer row 3 while the answer is on its way. The older
      // row in the answer must not overwrite it, and the next mark comes from the newer one.
      await useDatabaseStore().saveBulk('Sources', [renamed])
      return { body: [station] }
    }
    useSourceStore().get_sources()
    await pass(5)
    expect(marks()).toEqual([])

    // Moves the date six minutes on without running the timers between, as after a long sleep.
    vi.setSystemTime(Date.now() + 6 * 60_000)
    await pass(5)
    expect([marks(), await storedNames()]).toEqual([[undefined, renamed.updated_at], ['نام تازه']])
  })

  it('counts only for the user who has asked', async () => {
    const others = { User: { id: 2 }, DeviceSecret: 'Dw4NDAsKCQgHBgUEAwIBALKZvqg74XI1oIpJKcfrYxU=' }
    serve = () => {
      serve = () => ({ body: [spring] })
      // Another user signs in before the answer arrives. The station, meant for the first user,
      // must be dropped, and the catalogue is asked for again without a mark.
      useRequestStore().$patch({ ...others, Token: '2|secret' })
      return { body: [station] }
    }
    useSourceStore().get_sources()
    await pass(5)

    expect(marks()).toEqual([undefined, undefined])
    expect(await storedNames()).toEqual(['چشمه گیلاس'])
  })

  it('counts also under a renewed token', async () => {
    serve = () => {
      // The token changes but the user stays, so the answer is kept and one request is enough.
      useRequestStore().Token = '1|renewed'
      return { body: [station] }
    }
    useSourceStore().get_sources()
    await pass(5)
    expect([marks(), await storedNames()]).toEqual([[undefined], ['اخلمد']])
  })
})
