/*
 * Drives the location store through both of its sources: the browser's geolocation, replaced by
 * spies, and a fake phone plugin that keeps its listeners in a map. Tests start and stop it with
 * `setLocation`, deliver fixes by hand, and look at the stored position, its validity and what is
 * still listening. The phone tests also let starts and stops overlap, where the latest wish must
 * win.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useDeviceStore } from '@/core/device/deviceStore'
import { startFakePhone } from '@/core/device/fakePhone.testing'
import type { PermissionStates } from '@/core/device/plugins'
import { toasts } from '@/core/page/toast'
import { sleep } from '@/core/values/sleep'
import { useLocationStore } from './locationStore'

const place = { latitude: 35.7, longitude: 51.4, accuracy: 500, altitude: 1200, speed: 0 }

/**
 * May be a promise, so that a test can hold back the answer about the permission while other calls
 * go on.
 */
let states: PermissionStates | Promise<PermissionStates>
const listeners = new Map<string, (fix: unknown) => void>()
let lastListener = 0
const calls = startFakePhone({
  Permission: { checkPermissions: () => states, requestPermission: () => states },
  VeskLocation: {
    addListener(_, callback) {
      const id = String(++lastListener)
      if (callback) listeners.set(id, callback)
      return id
    },
    removeListener: options => void listeners.delete((options as { callbackId: string }).callbackId),
    start: () => undefined,
    stop: () => undefined,
  },
})

/**
 * The kind of device is set before the location store is created, so the store finds it from its
 * very beginning.
 */
function open({ native }: { native: boolean }) {
  setActivePinia(createPinia())
  useDeviceStore().isNative = native
  return useLocationStore()
}

beforeEach(() => {
  vi.restoreAllMocks()
  states = { fine: 'granted' }
  listeners.clear()
  // Emptied in place, because `calls` and `toasts` are the very arrays that the fake phone and the
  // page go on filling.
  calls.length = toasts.length = 0
})

describe('in a browser', () => {
  let deliver: () => void
  const cleared = vi.fn()
  beforeEach(() => {
    vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'granted' } as PermissionStatus)
    vi.spyOn(navigator.geolocation, 'clearWatch').mockImplementation(cleared)
    // Keeps the callback instead of calling it, so each `deliver()` is exactly one fix. The 7
    // returned is the watch id that `clearWatch` must get back.
    vi.spyOn(navigator.geolocation, 'watchPosition').mockImplementation(found => {
      deliver = () =>
        found({
          coords: { ...place, altitudeAccuracy: null, heading: 90 },
          timestamp: 5,
        } as GeolocationPosition)
      return 7
    })
  })

  it('trusts the seventh fix, and after a pause only a new one', async () => {
    const location = open({ native: false })
    await location.setLocation(true)
    // The first six fixes of a browser count as guesses: they are stored and raise the key, but
    // stay invalid. The seventh is the first with a count above 6.
    for (let count = 1; count <= 6; count++) deliver()
    expect([location.LocationKey, location.Location.valid]).toEqual([6, false])

    deliver()
    // The browser's `heading` arrives as `bearing`. Longitude 51.4 lies in UTM zone 39.
    expect(location.Location).toEqual({
      ...place,
      altitudeAccuracy: null,
      bearing: 90,
      type: 'web',
      timestamp: 5,
      utm_x: 536187,
      utm_y: 3950748,
      zone: 39,
      valid: true,
    })

    await location.setLocation(false)
    expect(cleared).toHaveBeenCalledWith(7)
    await location.setLocation(true)
    // After the pause the old place is still there to show, but no longer proves anything. The
    // count of fixes isn't begun again, so one new fix is enough to be valid.
    expect(location.Location).toMatchObject({ latitude: 35.7, valid: false })
    expect(location.hasFix).toBe(false)
    deliver()
    expect([location.Location.valid, location.hasFix]).toEqual([true, true])

    await location.setLocation(true) // begun anew on the same screen
    expect(location.hasFix).toBe(true)
  })

  it('tells of a refusal and leaves a running watch alone', async () => {
    const location = open({ native: false })
    await location.setLocation(true)
    vi.spyOn(navigator.permissions, 'query').mockResolvedValue({ state: 'denied' } as PermissionStatus)
    vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_, failed) =>
      failed?.({ code: 1, PERMISSION_DENIED: 1 } as GeolocationPositionError),
    )
    // The mock is shared and may hold earlier calls; just those of the refused start matter here.
    cleared.mockClear()
    await location.setLocation(true)

    expect(toasts.map(({ text }) => text)).toEqual(['دسترسی به مکان دستگاه مسدود است'])
    expect(cleared).not.toHaveBeenCalled()
  })
})

describe('on the phone', () => {
  it('keeps one listener, and none once it has stopped', async () => {
    const location = open({ native: true })
    await location.setLocation(true)
    await location.setLocation(true)
    expect(listeners.size).toBe(1)

    // A `vesk` fix is valid unless it is marked as a mock. Its additional field `satellites` has
    // to survive into the stored record.
    for (const deliver of listeners.values()) deliver({ ...place, type: 'vesk', timestamp: 5, satellites: 9 })
    expect(location.Location).toMatchObject({ satellites: 9, zone: 39, valid: true })

    await location.setLocation(false)
    expect(listeners.size).toBe(0)
    expect(calls.at(-1)).toEqual(['VeskLocation.stop', undefined])
  })

  it('stays stopped when the screen closes before the permission is there', async () => {
    const location = open({ native: true })
    // The permission comes after 50 ms, so the stop is asked for while the start is still waiting.
    states = sleep(50).then(() => ({ fine: 'granted' }))
    const start = location.setLocation(true)
    const stop = location.setLocation(false)
    await Promise.all([start, stop])

    expect(listeners.size).toBe(0)
    expect(calls.map(([call]) => call)).not.toContain('VeskLocation.start')
  })

  it('ends with the latest wish when starts and stops overtake each other', async () => {
    const location = open({ native: true })
    // None of these calls waits for the one before. Five wishes end with a start and must leave
    // one listener, not three; the four below end with a stop and must leave none.
    await Promise.all([true, false, true, false, true].map(location.setLocation))
    expect(listeners.size).toBe(1)
    await Promise.all([true, false, true, false].map(location.setLocation))
    expect(listeners.size).toBe(0)
  })
})
