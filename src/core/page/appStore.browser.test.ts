/*
 * Checks the page's store and the broadcast store against real broadcast channels and local
 * storage, with fakes where the device or the browser would have to act. Each test gets a new
 * Pinia, so no flag of a store carries over. The fake phone is shared by the whole run: its plugin
 * answers from a variable that its own methods change, and it lists the calls it gets.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import { useBroadcastStore } from '@/core/notices/broadcastStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { useAppStore } from './appStore'

let isKeptAwake = false
const calls = startFakePhone({
  KeepAwake: {
    isSupported: () => ({ isSupported: true }),
    isKeptAwake: () => ({ isKeptAwake }),
    keepAwake: () => void (isKeptAwake = true),
    allowSleep: () => void (isKeptAwake = false),
  },
})

beforeEach(() => setActivePinia(createPinia()))

it.each([
  ['Cached', 'Cached'],
  ['damaged', 'noCached'],
  [null, 'noCached'],
])('tells the service worker whether to keep maps: %o means %o', async (stored, MapCached) => {
  localStorage.clear()
  if (stored) localStorage.setItem('MapCached', stored)
  // A broadcast channel keeps nothing for those who come later, so this one has to listen before
  // InitApp posts.
  const channel = new BroadcastChannel('SiteSetting')
  const heard = new Promise(resolve => (channel.onmessage = ({ data }) => resolve(data)))
  await useAppStore().InitApp()

  expect(await heard).toEqual({ PageCached: 'Cached', MapCached, BGSynced: 'Install' })
  expect(localStorage.getItem('MapCached')).toBe(MapCached)
  channel.close()
})

it('hands each notice of the service worker to its action', async () => {
  const notify = useNotifyStore()
  const added = vi.spyOn(notify, 'setNewNotification')
  const read = vi.spyOn(notify, 'readNotification')
  useBroadcastStore().initBroadcast()
  const channel = new BroadcastChannel('SiteSetting')
  // An empty message must not keep the next one from being heard. That one carries two notices and
  // a setting at once, since all share this channel.
  channel.postMessage(null)
  channel.postMessage({ Notification: { id: 1 }, NotificationRead: { id: 2 }, MapCached: 'Cached' })

  await vi.waitFor(() => expect(read).toHaveBeenCalledWith({ id: 2 }))
  expect(added).toHaveBeenCalledWith({ id: 1 })
  channel.close()
})

it('follows the page out of full screen', async () => {
  const app = useAppStore()
  const element = document.body.appendChild(document.createElement('div'))
  element.id = 'map'
  // Plays the browser's full screen element. Browsers grant the real one only after a gesture of
  // the user, so the fakes below just set and clear this variable.
  let shown: Element | null = null
  vi.spyOn(document, 'fullscreenElement', 'get').mockImplementation(() => shown)
  vi.spyOn(element, 'requestFullscreen').mockImplementation(async () => void (shown = element))
  vi.spyOn(document, 'exitFullscreen').mockImplementation(async () => void (shown = null))

  // Without an id no element is found, and the flag stays false.
  await app.changeFullscreen()
  expect(app.FullScreenMode).toBe(false)
  await app.changeFullscreen('map')
  expect([app.FullScreenMode, shown]).toEqual([true, element])
  await app.changeFullscreen('map')
  expect([app.FullScreenMode, shown]).toEqual([false, null])

  await app.changeFullscreen('map')
  // The browser has left full screen without changeFullscreen, so only the event can tell the
  // store.
  shown = null
  document.dispatchEvent(new Event('fullscreenchange'))
  expect(app.FullScreenMode).toBe(false)
})

it('keeps the screen awake once, until it may sleep', async () => {
  const app = useAppStore()
  for (const awake of [true, true, false, false]) await app.KeepAwakeChange(awake)

  // Drops the questions isSupported and isKeptAwake, which precede each change. The second true
  // and the second false find the wanted state already there and change nothing.
  const changes = calls.map(([call]) => call).filter(call => !call.includes('.is'))
  expect(changes).toEqual(['KeepAwake.keepAwake', 'KeepAwake.allowSleep'])
})
