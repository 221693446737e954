/*
 * Tests saveToDB in a real browser: it runs the given store function, reports the outcome in a
 * toast and leaves the screen only after a successful save. The toasts and the leave spy are
 * shared by all tests and cleared before each.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { toasts } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import { useLocalSave } from './useLocalSave'

const leave = vi.fn()
const shown = () => toasts.map(({ kind, text }) => [kind, text])
const failed = ['error', 'ذخیره سازی گزارش دچار مشکل شده است.']
const saved = ['info', 'گزارش به صورت موقت روی دستگاه ذخیره شد']

beforeEach(() => {
  // A new pinia keeps the secret set in one test from reaching the next.
  setActivePinia(createPinia())
  vi.resetAllMocks()
  // The toasts live outside pinia in one module-wide array, so it is emptied in place.
  toasts.length = 0
})

it('waits for the database and keeps the whole record, files included', async () => {
  useRequestStore().DeviceSecret = 'of a session that has just begun'
  const database = useDatabaseStore()
  // The record is a reactive proxy, as a screen would hold it, and its file must come back with
  // readable content.
  const record = reactive({
    db_key: 'evaporation_abc',
    Measurement: { depth: '12.4' },
    Files: [new File(['board'], 'board.jpg', { type: 'image/jpeg' })],
  })

  await useLocalSave(() => database.putRecord('SyncTable', record.db_key, record), leave).saveToDB()

  expect(shown()).toEqual([saved])
  expect(leave).toHaveBeenCalledOnce()
  const row = await database.getRecord('SyncTable', 'evaporation_abc')
  expect(row).toMatchObject({ Measurement: { depth: '12.4' } })
  expect(await (row?.Files as File[])[0]?.text()).toBe('board')
})

it.each([
  {
    because: 'there is no database',
    store: () => useDatabaseStore().putRecord('SyncTable', 'a', { db_key: 'a' }),
  },
  { because: 'the write fails', store: () => Promise.reject(new Error('The disk is full.')) },
])('says so and keeps the screen when $because', async ({ store }) => {
  // saveToDB must resolve even though the store function rejects; a rejection passed on would fail
  // the test here.
  await useLocalSave(store, leave).saveToDB()

  expect(shown()).toEqual([failed])
  expect(leave).not.toHaveBeenCalled()
})

it('does not call a saved record lost because leaving failed', async () => {
  // The record is already stored when leaving fails, so the failure toast would wrongly tell the
  // user that it was lost.
  leave.mockRejectedValue(new Error('The next screen did not load.'))
  await useLocalSave(() => 'SyncTable', leave).saveToDB()

  expect(shown()).toEqual([saved])
})

it('says nothing of a browser that refuses background sync: the page sends by itself', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const register = vi.fn().mockRejectedValue(new DOMException('Background Sync is disabled.'))
  const ready = vi.spyOn(navigator.serviceWorker, 'ready', 'get')
  ready.mockResolvedValue({ sync: { register } } as unknown as ServiceWorkerRegistration)
  // No leave function is given here, so saving has to work without one.
  await useLocalSave(() => 'SyncTable').saveToDB()

  // Registration may still be under way when saveToDB resolves, hence the wait before the toasts
  // are compared.
  await vi.waitFor(() => expect(register).toHaveBeenCalledOnce())
  expect(shown()).toEqual([saved])
})
