/*
 * Runs the follow mode without a component, on a real `View` at zoom 12, a mocked `flyTo` and a
 * faked clock. The helpers returned by `open` play the device and the user: `fix` stores a
 * position and raises the key that the code watches, `pan` raises the count of user moves. What
 * the map was told is then read from the calls of `flyTo`.
 */
import View from 'ol/View.js'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useAppStore } from '@/core/page/appStore'
import { toasts } from '@/core/page/toast'
import { locationRecord } from '@/field/position/location'
import { useLocationStore } from '@/field/position/locationStore'
import { useFollowMode } from './useFollowMode'

const rules = { leastZoom: 15, turningSpeed: 2, secondsHeld: 9 }
const place = { latitude: 36.3, longitude: 59.6 }

beforeEach(() => {
  // This fakes `Date` as well as the intervals. It must come before `useFollowMode` is called,
  // which picks up `Date.now` as its clock at that moment.
  vi.useFakeTimers()
  setActivePinia(createPinia())
  toasts.length = 0
})
afterEach(() => vi.useRealTimers())

function open() {
  const flyTo = vi.fn()
  const userMoves = ref(0)
  const awake = vi.spyOn(useAppStore(), 'KeepAwakeChange').mockResolvedValue()
  const location = useLocationStore()
  // Gives the watchers and `onScopeDispose` an owner, so that `screen.stop()` acts like closing
  // the screen.
  const screen = effectScope()
  const follow = screen.run(() => useFollowMode({ view: new View({ zoom: 12 }), userMoves, flyTo }, rules))
  if (!follow) throw new Error('The screen was closed already.')

  return {
    follow,
    flyTo,
    awake,
    screen,
    async fix(speed = 3) {
      location.Location = locationRecord(
        { ...place, speed, bearing: 90, accuracy: 8, altitude: null, timestamp: 5 },
        true,
      )
      location.LocationKey++
      await nextTick()
    },
    async pan() {
      userMoves.value++
      await nextTick()
    },
  }
}

it('takes the map along with every fix while it is on', async () => {
  const { follow, flyTo, fix, pan } = open()
  await fix()
  await pan()
  expect([flyTo.mock.calls, follow.secondsHeld.value]).toEqual([[], 0])

  follow.toggleFollowing()
  await fix(1.5)
  follow.toggleFollowing()
  await fix()
  // Switching on flies at once, as a fix is there, and raises zoom 12 to 15. At 1.5 m/s the
  // bearing is left out, switching off turns north up again, and the last fix adds nothing.
  expect(flyTo.mock.calls).toEqual([
    [{ place, zoom: 15, bearing: 270 }],
    [{ place, zoom: 15 }],
    [{ bearing: 0 }],
  ])
})

it('waits for the first fix before it takes the map anywhere', async () => {
  const { follow, flyTo, fix } = open()
  follow.toggleFollowing()
  expect(flyTo).not.toHaveBeenCalled()
  expect(toasts.map(({ text }) => text)).toEqual(['در حال جستجوی موقعیت مکانی...'])

  await fix()
  expect(flyTo).toHaveBeenCalledOnce()
})

it('leaves the map for nine seconds where the user moved it', async () => {
  const { follow, flyTo, fix, pan } = open()
  follow.toggleFollowing()
  flyTo.mockClear()

  await pan()
  expect(follow.secondsHeld.value).toBe(9)
  vi.advanceTimersByTime(3000)
  expect(follow.secondsHeld.value).toBe(6)
  // The second move at 3 s starts the nine seconds afresh: 8 s later 1 is left, though 11 s have
  // passed since the first move.
  await pan()
  vi.advanceTimersByTime(8000)
  expect(follow.secondsHeld.value).toBe(1)
  await fix()
  expect(flyTo).not.toHaveBeenCalled()

  vi.advanceTimersByTime(1000)
  expect([follow.secondsHeld.value, vi.getTimerCount()]).toEqual([0, 0])
  await fix()
  expect(flyTo).toHaveBeenCalledOnce()
})

it('keeps the phone awake until it is switched off or the map closes', async () => {
  const { follow, awake, screen, fix, pan } = open()
  await fix()
  follow.toggleFollowing()
  follow.toggleFollowing()
  follow.toggleFollowing()
  // Leaves a countdown running, so that the timer count at the end proves that closing the screen
  // stops it.
  await pan()
  screen.stop()
  expect(awake.mock.calls).toEqual([[true], [false], [true], [false]])
  expect(vi.getTimerCount()).toBe(0)
})
