import axios, { AxiosError, type InternalAxiosRequestConfig } from 'axios'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useRequestStore } from '@/core/session/requestStore'
import { useUserStore } from '@/core/session/userStore'
import { useSourceStore } from './sourceStore'

const spring = { id: 7, type: 51, name: 'چشمه گیلاس', updated_at: '2024-03-01T08:00:00.000000Z' }
const station = { id: 3, type: 21, name: 'اخلمد', updated_at: '2024-05-01T08:00:00.000000Z' }

/** The marks that reached the server. */
let marks: unknown[]
/** What the server does with a request; a number is a status. */
let serve: () => unknown

const asked = (config: InternalAxiosRequestConfig) => (config.data as FormData).get('LastUpdated')

async function signIn() {
  const request = useRequestStore()
  const database = useDatabaseStore()
  request.$patch({ User: { id: 1 }, Token: '1|secret', DeviceSecret: 'secret' })
  await database.createDatabase()
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await database.setSecretKey(key)
}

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
  marks = []
  serve = () => []
  axios.defaults.adapter = async config => {
    if (config.url === '/sources') marks.push(asked(config))
    const data = await serve()
    const response = { data, status: 200, statusText: '', headers: {}, config }
    if (typeof data !== 'number') return response
    throw new AxiosError('', '', config, {}, { ...response, data: {}, status: data })
  }
  setActivePinia(createPinia())
})

afterEach(async () => {
  await useDatabaseStore().deleteDatabase()
})

it('fetches the whole catalogue once, then only what changed', async () => {
  const source = useSourceStore()
  await signIn()

  serve = () => [station, { id: '', type: 11 }, { id: 9, name: 'بی‌نوع' }, { id: {}, type: 11 }, null, spring]
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه گیلاس'])
  expect(source.SourceUpdatedAt).toMatch(/^[a-z]{10}$/i)

  serve = () => [{ ...spring, name: 'چشمه سبز', updated_at: '2024-06-01T08:00:00.000000Z' }]
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه سبز'])
  expect(source.SourceUpdatedAt).toBe(station.updated_at)

  serve = () => ({ message: 'nothing new' })
  await sync()
  expect(await storedNames()).toEqual(['اخلمد', 'چشمه سبز'])
  expect(marks).toEqual([null, station.updated_at, '2024-06-01T08:00:00.000000Z'])
})

it('counts as not fetched when another user takes over the device', async () => {
  const source = useSourceStore()
  await signIn()
  await sync()
  useUserStore().LastUserId = 2

  expect(source.SourceUpdatedAt).toBeNull()
})

it('can be tried again after a failed request, read or save', async () => {
  const source = useSourceStore()
  const database = useDatabaseStore()
  await signIn()

  serve = () => 500
  await sync()
  serve = () => [station]
  vi.spyOn(database, 'lastRecord').mockRejectedValueOnce(new Error('The read fails.'))
  await sync()
  vi.spyOn(database, 'saveBulk').mockRejectedValueOnce(new Error('The disk is full.'))
  await sync()
  expect(source.SourceUpdatedAt).toBeNull()
  expect(marks).toEqual([null, null])

  await sync()
  expect(marks).toEqual([null, null, null])
  expect(await storedNames()).toEqual(['اخلمد'])
})

it('never leaves half an answer on the device, whenever the page is closed', async () => {
  const source = useSourceStore()
  const database = useDatabaseStore()
  await signIn()
  serve = () => Array.from({ length: 3000 }, (_, index) => ({ ...spring, id: index + 1 }))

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
  await signIn()
  let answer = () => {}
  serve = () => new Promise<void>(resolve => (answer = resolve))
  const other = request.apiRequest('/users')

  source.get_sources()
  source.get_sources()
  await vi.waitFor(() => expect(source.SourceLoading).toBe(true))
  expect(marks).toEqual([])

  serve = () => [station]
  answer()
  await other
  source.get_sources()
  await vi.waitFor(() => expect(source.SourceLoading).toBe(false), { timeout: 3000 })
  await new Promise(resolve => setTimeout(resolve, 1200))
  expect(marks).toEqual([null])
})

it.each([
  { without: 'a signed-in user', session: { User: null, Token: null, DeviceSecret: 'secret' } },
  { without: 'a database', session: { User: { id: 1 }, Token: '1|secret', DeviceSecret: null } },
])('asks nothing without $without', async ({ session }) => {
  useRequestStore().$patch(session)
  const source = useSourceStore()

  source.get_sources()
  await new Promise(resolve => setTimeout(resolve, 800))

  expect(source.SourceLoading).toBe(false)
  expect(marks).toEqual([])
})
