/*
 * Plays another tab that signs out, signs in again or changes the user, and checks how this tab
 * follows. `otherTabKeeps` stores a session and sends the events through which `useOtherTabs`
 * learns of it. The stores, the storage and the calls of `startPage.load` then show the outcome.
 * Each test starts from cleared storage with the same user signed in.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { useAppStore } from '@/core/page/appStore'
import { useModelStore } from '@/core/page/modelStore'
import { Toast, toasts } from '@/core/page/toast'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { createSecretStorage } from '@/core/request/secretStorage'
import { startPage } from './startPage'
import { useOtherTabs } from './useOtherTabs'
import { useUserStore } from './userStore'

/**
 * The spy still registers the listeners. It only records them, so that they can be taken off
 * `window` after a test and do not react to the events of the next one.
 */
const listen = vi.spyOn(window, 'addEventListener')
const load = vi.spyOn(startPage, 'load').mockImplementation(() => {})
const maryam = { id: 7, first_name: 'مریم', email: 'm@vesk.example' }
const signedOut = { Token: null, User: null, State: '11', DeviceSecret: null }

/** Another tab keeps its session, and the browser tells this one. */
function otherTabKeeps(session: object, lists: object = { Accesses: [] }) {
  createSecretStorage().setItem('SecretInfo', JSON.stringify(session))
  localStorage.setItem('user', JSON.stringify(lists))
  // A browser sends `storage` events only to the other tabs, so a write made here has to be
  // announced by hand. Both keys are written before the first event, so a listener never meets a
  // new session with old lists.
  for (const key of ['SecretInfo', 'user']) window.dispatchEvent(new StorageEvent('storage', { key }))
}
const kept = () => JSON.parse(createSecretStorage().getItem('SecretInfo') ?? '{}')

beforeEach(() => {
  localStorage.clear()
  load.mockClear()
  startFakeServer(() => ({}))
  useRequestStore().$patch({ Token: '1|old', User: maryam, State: '11' })
})

// The next test loads the page anew.
afterEach(() => {
  for (const [type, listener] of listen.mock.calls) window.removeEventListener(type, listener)
})

it('goes on with the session that another tab has opened anew, and never covers it', async () => {
  useOtherTabs()
  const request = useRequestStore()
  otherTabKeeps(signedOut)
  expect(request.Token).toBeNull()

  const renewed = {
    ...{ Token: '2|new', User: maryam, State: '11', DeviceSecret: 'c2VjcmV0' },
    SignedInAt: Date.parse('2025-08-01'),
  }
  otherTabKeeps(renewed, { Accesses: ['Surface_Rain_C'] })
  // A request gives the store an occasion to write its session back. The stored one must still be
  // the renewed one afterwards.
  await request.apiRequest('/rains/store')

  expect(request).toMatchObject(renewed)
  expect(useUserStore().Accesses).toEqual(['Surface_Rain_C'])
  expect(kept()).toEqual(renewed)
  expect(load).not.toHaveBeenCalled()
})

it('leaves no record on the device that is opened here after the user has signed out elsewhere', async () => {
  useOtherTabs()
  const models = useModelStore()
  const openReport = async (id: number) => {
    models.Report = { id }
    await nextTick()
    return JSON.parse(localStorage.getItem('model') ?? 'null')?.Report
  }
  expect(await openReport(1)).toEqual({ id: 1 })

  otherTabKeeps(signedOut)
  // Whatever is read next was thus written after the sign-out.
  localStorage.removeItem('model')
  // `toBeNull` does not accept undefined: the entry is written again, but its `Report` is null.
  expect(await openReport(2)).toBeNull()

  otherTabKeeps({ ...signedOut, Token: '2|new', User: maryam })
  expect(await openReport(3)).toEqual({ id: 3 })
})

it('leaves no record on the device after a sign-out in this very tab', async () => {
  useOtherTabs()
  const stored = () => localStorage.getItem('model')
  useModelStore().Report = { id: 5, user: maryam }
  // Without waiting for the name to be stored, the last check could pass because nothing had been
  // written yet.
  await expect.poll(stored).toContain('مریم')

  await useUserStore().signOut()
  await vi.waitFor(() => expect(load).toHaveBeenCalled(), 10_000)
  expect(stored()).not.toContain('مریم')
})

it.each([
  { when: 'after a sign-out', before: [signedOut] },
  { when: 'while this tab slept', before: [] },
])('leaves the page of one user when another one has signed in $when', async ({ before }) => {
  useOtherTabs()
  // The arrow function keeps the index of `forEach` from being taken for `lists`.
  before.forEach(session => otherTabKeeps(session))
  await nextTick()
  otherTabKeeps({ ...signedOut, Token: '3|reza', User: { id: 8, first_name: 'رضا' } })

  expect(useRequestStore().User).toEqual({ id: 8, first_name: 'رضا' })
  expect(load).toHaveBeenCalled()
})

it('leaves an open form to its user, and goes when that is left and its last words are read', async () => {
  useOtherTabs()
  const app = useAppStore()
  app.OpenForms = 1
  const reza = { ...signedOut, Token: '3|reza', User: { id: 8 } }
  // The last session comes twice: a repeated event with nothing new must neither leave the open
  // form nor make the tab forget that it has to go.
  for (const session of [signedOut, reza, reza]) {
    otherTabKeeps(session)
    await nextTick()
  }
  expect(load).not.toHaveBeenCalled()

  Toast.vesk('info', 'گزارش به صورت موقت روی دستگاه ذخیره شد')
  app.OpenForms = 0
  expect(load).not.toHaveBeenCalled()
  // Emptying the list stands for the message having gone. The page loads at once, with no tick in
  // between.
  toasts.length = 0
  expect(load).toHaveBeenCalled()
})

it('keeps what another tab has stored while nothing changes here', async () => {
  // Lets the change made in `beforeEach` reach the storage first, or it could land on top of the
  // session written below.
  await nextTick()
  // No event follows, so this tab still holds its old token when it sends the request.
  createSecretStorage().setItem('SecretInfo', JSON.stringify(signedOut))
  await useRequestStore().apiRequest('/rains/store')

  expect(kept()).toEqual(signedOut)
})
