/*
 * Takes a browser through the notify store from an undecided permission to a registered token and
 * back, with Firebase, the permission and the server replaced by fakes.
 */
import { deleteToken, getToken } from 'firebase/messaging'
import { expect, it, vi } from 'vitest'
import { useDeviceStore } from '@/core/device/deviceStore'
import { startFakeServer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { settings } from '@/core/values/settings'
import { useNotifyStore } from './notifyStore'

vi.mock('firebase/app', () => ({ initializeApp: (project: object) => project }))
// Both fakes hand their argument on, so `getToken` receives the parsed push project itself and the
// test can compare it.
vi.mock('firebase/messaging', () => ({
  isSupported: async () => true,
  getMessaging: (app: object) => app,
  getToken: vi.fn(async () => 'a-browser'),
  deleteToken: vi.fn(async () => true),
}))

it('registers a browser with its push project, and takes it back', async () => {
  const worker = {} as ServiceWorkerRegistration
  vi.spyOn(navigator.serviceWorker, 'ready', 'get').mockResolvedValue(worker)
  const permission = vi.spyOn(Notification, 'permission', 'get').mockReturnValue('default')
  const ask = vi.spyOn(Notification, 'requestPermission').mockResolvedValue('granted')
  // Without both values no push service is found, and the status would be 50.
  Object.assign(settings, { pushProject: '{"projectId":"vesk"}', pushKey: 'a key' })
  const sent = startFakeServer(() => ({ body: {} }))
  useDeviceStore().isNative = false
  useRequestStore().$patch({ Token: '7|secret', User: { id: 7 } })
  const notify = useNotifyStore()

  // Without `ask` the permission is only read: "default" gives 40, and the user isn't bothered.
  await notify.initNotify()
  expect([notify.NotifyStatus?.code, ask.mock.calls.length]).toEqual([40, 0])
  await notify.initNotify(true)
  expect(notify.NotifyStatus?.code).toBe(100)
  const options = { vapidKey: 'a key', serviceWorkerRegistration: worker }
  expect(getToken).toHaveBeenCalledWith({ projectId: 'vesk' }, options)

  // The faked property doesn't follow the answer of `requestPermission`, so it is changed by hand.
  permission.mockReturnValue('granted')
  await notify.unregisterNotifications()
  expect(deleteToken).toHaveBeenCalledOnce()
  expect(notify).toMatchObject({ Notify: null, NotifyStatus: { code: 48 }, NotifyLoading: false })
  expect(sent.map(({ path, fields }) => [path, fields])).toEqual([
    ['/subscribe', { token: 'a-browser' }],
    ['/subscribe', {}],
  ])
})
