import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { useSourceStore } from './sourceStore'

const spring = { id: 7, type: 51, name: 'چشمه گیلاس', updated_at: '2024-03-01T08:00:00.000000Z' }
const station = { id: 3, type: 21, name: 'اخلمد', updated_at: '2024-05-01T08:00:00.000000Z' }

const session = {
  User: { id: 1 },
  Token: '1|secret',
  DeviceSecret: 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8=', // issued to the device "phone-1"
}

let serve: () => FakeAnswer | Promise<FakeAnswer>
let sent: ReturnType<typeof startFakeServer>
/** The marks that reached the server. */
const marks = () => sent.filter(({ path }) => path === '/sources').map(({ fields }) => fields.LastUpdated)

/** Starts a sync and waits for its end. */
function sync() {
  const source = useSourceStore()
  source.get_sources()
  return new Promise<void>(resolve => {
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
  sent = startFakeServer(() => serve())
  useRequestStore().$patch(session)
})

afterEach(async () => {
  await useDatabaseStore().deleteDatabase()
})

it('fetches the whole catalogue once, then only what changed', async () => {
  const source = useSourceStore()
  const useless = [
    { id: '', type: 11 },
    { id: 9, name: 'بی‌نوع' },
    { id: {}, type: 11 },
    { id: true, type: 11 },
    null,
  ]
  const former = { ...station, name: 'نام پیشین', updated_at: '2020-01-01T08:00:00.000000Z' }

  serve = () => ({ body: [station, ...useless, spring, former] })
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه گیلاس'])
  expect(source.SourceUpdatedAt).toMatch(/^[a-z]{10}$/i)

  serve = () => ({ body: [{ ...spring, name: 'چشمه سبز', updated_at: '2024-06-01T08:00:00.000000Z' }] })
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه سبز'])
  expect(source.SourceUpdatedAt).toBe(station.updated_at)

  serve = () => ({ body: { message: 'nothing new' } })
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه سبز'])
  expect(marks()).toEqual([undefined, station.updated_at, '2024-06-01T08:00:00.000000Z'])
})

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
  expect(source.SourceUpdatedAt).not.toBeNull()

  await lose()
  expect(source.SourceUpdatedAt).toBeNull()
})

it.each(losses)('is fetched whole when $because before the answer comes', async ({ lose }) => {
  serve = () => ({ body: [station] })
  await sync()
  serve = async () => {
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
  vi.spyOn(database, 'lastRecord').mockRejectedValueOnce(new Error('The read fails.'))
  await sync()
  vi.spyOn(database, 'saveBulk').mockRejectedValueOnce(new Error('The disk is full.'))
  await sync()
  expect(source.SourceUpdatedAt).toBeNull()
  expect(marks()).toHaveLength(2)

  await sync()
  expect(marks()).toEqual([undefined, undefined, undefined])
  expect(await storedNames()).toEqual(['اخلمد'])
})

it('never leaves half an answer on the device, whenever the page is closed', async () => {
  const source = useSourceStore()
  const database = useDatabaseStore()
  await database.createDatabase()
  serve = () => ({ body: Array.from({ length: 3000 }, (_, index) => ({ ...spring, id: index + 1 })) })

  const counts = new Set<number>()
  const synced = sync()
  while (!source.SourceUpdatedAt) counts.add(await database.getRecordsCounts('Sources'))
  await synced

  counts.add(await database.getRecordsCounts('Sources'))
  expect([...counts]).toEqual([0, 3000])
})

it('waits for another request to end, and asks once however often it is called', async () => {
  const source = useSourceStore()
  const request = useRequestStore()
  const send = vi.spyOn(request, 'apiRequest')
  let answer: (given: FakeAnswer) => void = () => {}
  serve = () => new Promise(resolve => (answer = resolve))
  const other = request.apiRequest('/users')

  source.get_sources()
  source.get_sources()
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2), { timeout: 3000 })
  expect(source.SourceLoading).toBe(true)
  expect(marks()).toEqual([])

  serve = () => ({ body: [station] })
  answer({})
  await other
  await vi.waitFor(() => expect(source.SourceLoading).toBe(false), { timeout: 3000 })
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
