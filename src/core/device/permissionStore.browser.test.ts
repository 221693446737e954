/*
 * Checks how the permission store turns platform answers into its states, first through a faked
 * phone plugin, then through the browser's own permission and geolocation calls. The fake is
 * installed once, while the module loads, and reads `states` and `gps` at the moment of each call,
 * so a test steers it by assigning them first. Each test opens the store on a new Pinia, where
 * every permission starts as "error".
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { useDeviceStore } from './deviceStore'
import { startFakePhone } from './fakePhone.testing'
import { usePermissionStore } from './permissionStore'
import type { PermissionStates } from './plugins'

let states: PermissionStates | Error
let gps: boolean | Error
/**
 * A throw in here reaches the store as a rejected promise, because the fake phone calls its plugin
 * methods from an async function.
 */
const answer = (value: object | Error) => {
  if (value instanceof Error) throw value
  return value
}
const calls = startFakePhone({
  Permission: {
    checkPermissions: () => answer(states),
    requestPermission: () => answer(states),
    openSettings: () => undefined,
    isGpsEnabled: () => answer(gps instanceof Error ? gps : { enabled: gps }),
    enableGps: () => ({ enabled: true }),
    isAutoStartEnabled: () => ({ alreadyOpened: false }),
    enableAutoStart: () => ({ alreadyOpened: true }),
  },
})

function open({ native }: { native: boolean }) {
  setActivePinia(createPinia())
  useDeviceStore().isNative = native
  return usePermissionStore()
}
// Emptied in place: the fake keeps pushing to this same array, so a new one would stay empty.
beforeEach(() => calls.splice(0))
afterEach(() => vi.restoreAllMocks())

describe('on the phone', () => {
  it.each([
    ['location', { coarse: 'granted', fine: 'denied' }, 'FGeoPermission', 'denied'],
    ['location', { coarse: 'granted' }, 'FGeoPermission', 'error'],
    ['background', { background: 'prompt' }, 'BGeoPermission', 'prompt'],
    ['activity', { activity: 'granted' }, 'ActivityPermission', 'granted'],
    ['activity', new Error('no plugin'), 'ActivityPermission', 'error'],
  ] as const)('reads "%s" from %o', async (kind, answered, value, expected) => {
    const permission = open({ native: true })
    // All three are granted first, so that an expected "error" or "denied" can't be a leftover
    // starting value. In the second row only `coarse` is answered: the missing `fine` decides,
    // which gives "error".
    states = { fine: 'granted', background: 'granted', activity: 'granted' }
    await permission.CheckPermissions(['fine', 'background', 'activity'])
    states = answered
    await permission.CheckGeoPermission(kind)

    expect(permission[value]).toBe(expected)
  })

  it('asks for what is missing, and leaves a refusal to the system settings', async () => {
    const permission = open({ native: true })
    states = { fine: 'denied' }
    await permission.RequestGeoPermission('location')
    // This answer is never read: the state is "denied" by now, so the second request opens the
    // settings and leaves the state alone.
    states = { fine: 'granted' }
    await permission.RequestGeoPermission('location')

    expect(calls).toEqual([
      ['Permission.requestPermission', { permissions: ['coarse', 'fine'] }],
      ['Permission.openSettings', undefined],
    ])
    expect(permission.FGeoPermission).toBe('denied')
    expect(permission.FGeoPermissionMsg).toBe('دسترسی نرم افزار به مکان دستگاه رد شده است')
  })

  it('turns on the position service and the automatic start only when told to', async () => {
    const permission = open({ native: true })
    gps = false
    await permission.TurnOnGPS()
    await permission.AutoStartEnable()
    expect([permission.GpsEnabled, permission.AutoStart]).toEqual([false, false])

    expect(await permission.TurnOnGPS(true)).toBe(true)
    await permission.AutoStartEnable(true)
    expect([permission.GpsEnabled, permission.AutoStart]).toEqual([true, true])

    // The reading itself fails here, so `enableGps` isn't reached, and the true left by the call
    // before has to fall back to false.
    gps = new Error('no position service')
    expect(await permission.TurnOnGPS(true)).toBe(false)
    expect(permission.GpsEnabled).toBe(false)
  })
})

describe('in a browser', () => {
  // The store compares `code` with the error's own `PERMISSION_DENIED`, so each stub has to carry
  // both.
  const refusal = { code: 1, PERMISSION_DENIED: 1 } as GeolocationPositionError
  const timeout = { code: 3, PERMISSION_DENIED: 1 } as GeolocationPositionError
  const switchedOff = { code: 2, PERMISSION_DENIED: 1 } as GeolocationPositionError

  it('knows one permission for the position, whatever is asked', async () => {
    vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'granted' } as PermissionStatus)
    const permission = open({ native: false })
    // Asked for "background", yet the answer lands in the foreground state; the background one
    // keeps its starting "error".
    await permission.CheckGeoPermission('background')

    expect([permission.FGeoPermission, permission.BGeoPermission]).toEqual(['granted', 'error'])
  })

  it.each([
    { answered: undefined, state: 'granted', message: 'نرمافزار به مکان دستگاه دسترسی دارد' },
    { answered: refusal, state: 'denied', message: 'دسترسی نرم افزار به مکان دستگاه رد شده است' },
    { answered: switchedOff, state: 'error', message: 'موقعیت مکانی دستگاه روشن نیست' },
    { answered: timeout, state: 'granted', message: 'نرمافزار به مکان دستگاه دسترسی دارد' },
  ])('asks by taking a position: $state', async ({ answered, state, message }) => {
    vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found, failed) =>
      answered ? failed?.(answered) : found({} as GeolocationPosition),
    )
    const permission = open({ native: false })
    await permission.RequestGeoPermission('location')
    // No position is taken for this kind: in a browser the request goes straight to "error",
    // whatever the first one brought.
    await permission.RequestGeoPermission('background')

    expect(permission.FGeoPermission).toBe(state)
    expect(permission.FGeoPermissionMsg).toBe(message)
    expect(permission.BGeoPermission).toBe('error')
  })

  it('takes a search that lasts for no loss of the permission', async () => {
    vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'granted' } as PermissionStatus)
    const permission = open({ native: false })
    await permission.CheckGeoPermission('location')
    // Code 3 returns before anything is written, so "granted" stays; code 2 below is neither a
    // timeout nor a refusal and becomes "error".
    permission.webError(timeout)
    expect(permission.FGeoPermission).toBe('granted')
    permission.webError(switchedOff)
    expect(permission.FGeoPermission).toBe('error')
  })
})
