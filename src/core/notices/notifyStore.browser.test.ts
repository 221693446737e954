/*
 * Runs the notify store against a fake phone and a fake server, and checks the requests sent as
 * well as what the store and the database hold afterwards. A test steers the outside through
 * `permission`, `registers` and `answers`, which the fakes read at each call, and finds what
 * happened in `calls` and `sent`. Before each test these are set back to a signed-in phone that
 * allows notifications. The first group follows a device from the permission to its token, the
 * second follows stored messages and their unread mark.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useAppStore } from '@/core/page/appStore'
import type { NotificationRow } from '@/core/page/siteSetting'
import { Toast } from '@/core/page/toast'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { settings } from '@/core/values/settings'
import { useNotifyStore } from './notifyStore'

let permission = 'granted'
let registers = true
const heard: Record<string, (event: unknown) => void> = {}
const calls = startFakePhone({
  PushNotifications: {
    checkPermissions: () => ({ receive: permission }),
    requestPermissions: () => ({ receive: permission }),
    createChannel: () => {},
    removeAllListeners: () => {},
    addListener: (options, callback) => {
      heard[(options as { eventName: string }).eventName] = event => callback?.(event)
      return 'a listener'
    },
    // Like the phone, it answers through a listener and not by its result. One payload serves both
    // events: the first reads `value`, the other `error`.
    register: () =>
      heard[registers ? 'registration' : 'registrationError']?.({ value: 'a-phone', error: 'none' }),
    unregister: () => {},
  },
  Permission: { openSettings: () => {} },
  Device: { getId: () => ({ identifier: 'phone-1' }) },
})
const called = (name: string) => calls.filter(([call]) => call === name).length

// Issued to the device "phone-1".
const DeviceSecret = 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8='

vi.spyOn(console, 'error').mockImplementation(() => {})
const tell = vi.spyOn(Toast, 'vesk')

let answers: Record<string, FakeAnswer>
let sent: ReturnType<typeof startFakeServer>
const posted = (path: string) => sent.filter(request => request.path === path).map(({ fields }) => fields)

beforeEach(() => {
  localStorage.clear()
  tell.mockClear()
  // Emptied in place, as the fake phone goes on writing to this same array.
  calls.length = 0
  permission = 'granted'
  registers = true
  settings.phonePush = true
  answers = {}
  sent = startFakeServer(({ path }) => answers[path] ?? { body: {} })
  useAppStore().Mounted = true
  useDeviceStore().isNative = true
  useRequestStore().$patch({ Token: '7|secret', User: { id: 7 }, DeviceSecret })
})
/**
 * `initNotify` doesn't wait for the token to be sent, since the listener drops that promise. The
 * final status may therefore come after the call has ended.
 */
const soon = (expectation: () => unknown) => vi.waitFor(expectation, 5000)
const code = () => useNotifyStore().NotifyStatus?.code

describe('the registration of a device', () => {
  it('waits for its turn, and is not repeated', async () => {
    // Left running on purpose, so that `/subscribe` meets another request under way.
    const other = useRequestStore().apiRequest('/sources')
    await Promise.all([other, useNotifyStore().initNotify()])
    await soon(() => expect(code()).toBe(100))
    expect(posted('/subscribe')).toEqual([{ token: 'a-phone' }])
    expect(calls).toContainEqual([
      'PushNotifications.createChannel',
      expect.objectContaining({ sound: 'm1.wav' }),
    ])

    // The phone registers again and gives the same token. As it equals the acknowledged `Notify`,
    // the status becomes 100 without a second request.
    await useNotifyStore().initNotify()
    await soon(() => expect(called('PushNotifications.register')).toBe(2))
    expect(code()).toBe(100)
    expect(posted('/subscribe')).toHaveLength(1)

    // The token is now null, which leaves the fields empty. The acknowledged null also sets
    // `Available` to false, so the next `initNotify` stops at 48 before it looks at the
    // permission.
    await useNotifyStore().unregisterNotifications()
    expect(sent.at(-1)).toMatchObject({ path: '/subscribe', fields: {} })
    await useNotifyStore().initNotify()
    expect(code()).toBe(48)
  })

  it('is made anew for the next session, whose server knows nothing of the last one', async () => {
    useNotifyStore().NotifySound = '/sound/m3.wav'
    await useNotifyStore().initNotify()
    await soon(() => expect(code()).toBe(100))

    // `beginSession` clears the acknowledged token, so the unchanged "a-phone" is sent once more.
    // The chosen sound lies outside of what is cleared.
    useRequestStore().Token = '8|secret'
    await useNotifyStore().beginSession()
    await soon(() => expect(posted('/subscribe')).toHaveLength(2))
    expect(sent.at(-1)?.token).toBe('Bearer 8|secret')
    expect(useNotifyStore().NotifySound).toBe('/sound/m3.wav')
  })

  it('sends a user to the settings only while the permission is refused there', async () => {
    permission = 'denied'
    // The first call asks and gets "denied", and leaves it at that. The second already starts from
    // 42, checks again, finds it unchanged and only then opens the settings: two calls, one
    // opening.
    await useNotifyStore().initNotify(true)
    await useNotifyStore().initNotify(true)
    expect([code(), called('Permission.openSettings')]).toEqual([42, 1])

    // Allowed in the meantime: the status 42 is checked anew and turns to 41, so the settings stay
    // closed and registration goes ahead, here to fail with 49.
    permission = 'granted'
    registers = false
    await useNotifyStore().initNotify(true)
    await soon(() => expect(code()).toBe(49))
    expect(called('Permission.openSettings')).toBe(1)

    // 49 is no dead end either. The permission is read again, and 41 leads to another
    // registration.
    registers = true
    await useNotifyStore().initNotify(true)
    await soon(() => expect(code()).toBe(100))
  })

  it.each([true, false])(
    'never calls a service that this build has not been given; phone: %s',
    async isNative => {
      settings.phonePush = false
      useDeviceStore().isNative = isNative
      await useNotifyStore().initNotify(true)
      await useNotifyStore().unregisterNotifications()
      expect([code(), calls]).toEqual([50, []])
    },
  )
})

describe('the list of messages', () => {
  const data = { title: 'پیمان دهقان', body: 'گزارش برگشت داده شد', icon: '/storage/profile-photos/11.svg' }
  const unread = { id: 'a', created_at: '2026-05-01T08:00:00Z', updated_at: '2026-05-01T08:00:00Z', data }
  const stored = async (id: string) => useDatabaseStore().getRecord('Notifications', id)

  beforeEach(async () => {
    await useDatabaseStore().createDatabase()
    await useDatabaseStore().clearTable('Notifications')
  })
  async function sync(rows: object[]) {
    answers['/notifications'] = { body: rows }
    // A sync ends by giving `LastNotification` a new random id, so a changed value shows that it
    // is through.
    const before = useNotifyStore().LastNotification
    useNotifyStore().setNotifications()
    await soon(() => expect(useNotifyStore().LastNotification).not.toBe(before))
  }

  it('shows that an old message is still unread, until it is read', async () => {
    // The second row has no `created_at`, and a row is kept only with both times.
    await sync([unread, { id: 'b', updated_at: '2026-05-02T08:00:00Z' }])
    expect(await stored('b')).toBeUndefined()
    // Set to false by hand, so that only a search through the stored rows can make it true again,
    // as the server sends nothing new.
    useNotifyStore().HasNotification = false
    await sync([])
    expect(useNotifyStore()).toMatchObject({ HasNotification: true, LastUpdated: unread.updated_at })

    const read_at = '2026-05-03T08:00:00Z'
    answers['/readNotify'] = { body: { NotificationRead: 'a', read_at } }
    await useNotifyStore().readNotification({ id: 'a' })
    expect(await stored('a')).toEqual({ ...unread, read_at })
    await sync([])
    expect(useNotifyStore().HasNotification).toBe(false)

    // After a failure the row stays and the answer is false. Only the confirmed deletion removes
    // it.
    answers['/deleteNotify'] = { status: 500 }
    expect(await useNotifyStore().deleteNotification({ id: 'a' })).toBe(false)
    answers['/deleteNotify'] = { body: { NotificationDeleted: 'a' } }
    expect(await useNotifyStore().deleteNotification({ id: 'a' })).toBe(true)
    expect(await stored('a')).toBeUndefined()
  })

  it.each(['readNotification', 'deleteNotification'] as const)(
    'drops a message without a red word that %s finds deleted elsewhere',
    async change => {
      await sync([unread])
      // A 404 counts as deleted: the row goes from the database and the unread mark is worked out
      // anew.
      answers['/readNotify'] = answers['/deleteNotify'] = { status: 404 }
      await useNotifyStore()[change]({ id: 'a' })
      expect(await stored('a')).toBeUndefined()
      expect(useNotifyStore().HasNotification).toBe(false)
      expect(tell).not.toHaveBeenCalled()

      // Any other failure must still be shown, which proves that the silence before came from the
      // 404.
      answers['/readNotify'] = answers['/deleteNotify'] = { status: 500 }
      await useNotifyStore()[change]({ id: 'b' })
      expect(tell).toHaveBeenCalledOnce()
    },
  )

  it('takes in a message that has just come, although the page may make no sound', async () => {
    vi.spyOn(Audio.prototype, 'play').mockRejectedValue(new Error('The page was never touched.'))
    const { id, created_at } = unread
    const message: NotificationRow = { id, created_at, read_at: null, data }
    await useNotifyStore().setNewNotification(message)
    // The second call ends at once, because the first left "a" in `LastNotification`. Hence one
    // toast, not two.
    await useNotifyStore().setNewNotification(message)

    expect(tell.mock.calls).toEqual([['notify', data.title, data.body, data.icon]])
    // No sync has set `LastUpdated` yet, so the row gets the very old time in its place.
    expect(await stored('a')).toEqual({ ...message, updated_at: '2020-01-01T00:00:00.000000Z' })
    expect(useNotifyStore()).toMatchObject({ HasNotification: true, LastNotification: 'a' })
  })

  it('leaves a message as it is that comes once more after it was read', async () => {
    const read = { ...unread, read_at: '2026-05-01T09:00:00Z' }
    await sync([read])
    // The sync left a random id in `LastNotification`, so this message gets past the check for
    // repeats. The stored row then decides: it isn't overwritten, and its `read_at` outweighs the
    // null that came.
    await useNotifyStore().setNewNotification({ id: 'a', read_at: null, data })
    await nextTick()

    expect(await stored('a')).toEqual(read)
    expect(useNotifyStore().HasNotification).toBe(false)
  })
})
