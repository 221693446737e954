/*
 * Mounts the position components in a real browser and drives them through store state set by hand
 * in place of a device. `stand` writes a fix straight into the location store, `permission` and
 * the shared `verdict` are set by assignment, and what the components emit lands in `captured`,
 * `json` or `toasts`. `beforeEach` builds a new Pinia and ends with a valid fix 60 m from the
 * source, so a test changes just what it is about before it mounts a part with `show`.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { defineComponent, h, ref, type Component } from 'vue'
import { usePermissionStore } from '@/core/device/permissionStore'
import { toasts } from '@/core/page/toast'
import { DateTimeValid } from './injectionKeys'
import '@/ui/styles/index.css'
import DateTime from './DateTime.vue'
import DistanceAlert from './DistanceAlert.vue'
import GetGeoLocation from './GetGeoLocation.vue'
import { locationRecord } from './location'
import { useLocationStore } from './locationStore'
import { useDistance } from './useDistance'
import type { Verdict } from './verdict'

let permission: ReturnType<typeof usePermissionStore>
let location: ReturnType<typeof useLocationStore>
const verdict = ref<Verdict>(null)
const captured = vi.fn()
const json = vi.fn()

/** The device stands somewhere at the equator, `metres` east of the source at 10 degrees. */
function stand(metres: number, valid = true) {
  // A degree along the equator counts as 111,195 m, so 60 m becomes about 0.00054 degrees. The
  // latitude equals that of the sources used below, which leaves the longitude alone to make the
  // distance.
  const longitude = 10 + metres / 111_195
  const fix = { latitude: 0.0000001, longitude, accuracy: 60, altitude: null, speed: null, bearing: null }
  location.Location = locationRecord({ ...fix, timestamp: Date.now() }, valid)
  // Raised as `acceptFix` does it: 1 exceeds the 0 earlier fixes, so `hasFix` turns true and
  // distances are worked out.
  location.LocationKey++
}
const show = (part: Component, props = {}) =>
  render(part, { props, global: { provide: { [DateTimeValid as symbol]: verdict } } })

beforeEach(() => {
  // Has to come first, because the stores below attach to the Pinia that is active when they are
  // asked for.
  setActivePinia(createPinia())
  permission = usePermissionStore()
  location = useLocationStore()
  permission.FGeoPermission = 'granted'
  verdict.value = null
  toasts.length = 0
  vi.clearAllMocks()
  stand(60)
})

const capture = page.getByRole('button', { name: 'ثبت مختصات' })
const control = { Title: 'مختصات', 'onUpdate:modelValue': json, onLocationUpdated: captured }

it('tells the frame every second how things stand', async () => {
  // The clock is faked before mounting, or the component's timer would run on real time.
  vi.useFakeTimers()
  const heard = vi.fn()
  const screen = await show(DateTime, { onTimeValid: heard })
  vi.advanceTimersByTime(1000)
  permission.FGeoPermission = 'denied'
  vi.advanceTimersByTime(1000)
  await screen.unmount()
  vi.advanceTimersByTime(1000)
  vi.useRealTimers()

  // Two calls with null precede the withdrawn permission, and one follows it. The second that
  // passes after unmounting adds none, so the timer must end with the component.
  expect(heard.mock.calls).toEqual([[null], [null], ['permission']])
})

it('asks for a missing permission at a tap on its message', async () => {
  permission.FGeoPermission = 'prompt'
  const ask = vi.spyOn(permission, 'RequestGeoPermission').mockResolvedValue()
  await show(DateTime)
  await page.getByRole('button', { name: 'مجوز دسترسی به مکان داده نشده است' }).click()
  expect(ask).toHaveBeenCalledWith('location')
})

it('captures the position with its distance to the source, until it is cleared', async () => {
  await show(GetGeoLocation, { ...control, Source: { latitude: 0.0000001, longitude: 10 } })
  await capture.click()

  const snapshot = { ...location.Location, flow: '', depth: '' }
  expect(captured).toHaveBeenCalledWith(snapshot)
  expect(json).toHaveBeenCalledWith(JSON.stringify(snapshot))
  await expect.element(page.getByRole('row', { name: 'فاصله تا منبع' })).toHaveTextContent('60 متر')
  await expect.element(page.getByRole('row', { name: 'آبدهی' })).not.toBeInTheDocument()

  await page.getByRole('button', { name: 'حذف مختصات' }).click()
  await expect.element(capture).toBeVisible()
  expect([json.mock.lastCall, captured.mock.lastCall]).toEqual([[''], [null]])
})

// Either reason is enough to refuse: in the first case the fix is valid and the verdict alone
// stops it, in the third the verdict is null and the invalid fix does.
it.each([
  { says: 'time', valid: true, message: 'زمان دستگاه تنظیم نیست' },
  { says: 'location', valid: false, message: 'در حال جستجوی موقعیت مکانی...' },
  { says: null, valid: false, message: 'در حال جستجوی موقعیت مکانی...' },
] as const)('refuses when the clock card says $says and the fix is valid: $valid', async standing => {
  verdict.value = standing.says
  stand(0, standing.valid)
  await show(GetGeoLocation, control)
  await capture.click()

  expect(toasts.map(({ text }) => text)).toEqual([standing.message])
  expect(captured).not.toHaveBeenCalled()
})

it('asks for flow and depth of a well first', async () => {
  await show(GetGeoLocation, { ...control, ModalId: 'Well', ShowTable: false })
  await capture.click()
  const dialog = page.getByRole('dialog', { name: 'دبی چاه' })
  const save = dialog.getByRole('button', { name: 'ثبت اطلاعات' })
  await expect.element(save).toHaveAttribute('aria-disabled', 'true')

  await dialog.getByRole('textbox', { name: 'آبدهی چاه' }).fill('12.55')
  await userEvent.keyboard('{Tab}')
  // `force` skips the wait for an enabled button. This one carries `aria-disabled`, but must still
  // answer a click by naming the wrong value, here the missing depth.
  await save.click({ force: true })
  expect(toasts.map(({ text }) => text)).toEqual(['عمق چاه به صورت صحیح وارد نشده است'])

  await dialog.getByRole('textbox', { name: 'عمق چاه' }).fill('120.5')
  await save.click({ force: true })
  expect(captured).toHaveBeenCalledWith(expect.objectContaining({ flow: '12.55', depth: '120.5' }))
  await expect.element(dialog).not.toBeInTheDocument()
  // With `ShowTable: false` the capture button is still there after a capture.
  await expect.element(capture).toBeVisible()
})

it('shows the distance that its frame hands down, for a new fix as for another source', async () => {
  const source = ref<{ lat: string; lng: string } | null>(null)
  const Frame = defineComponent(() => {
    // `useDistance` provides its values from the setup of `Frame`, so `DistanceAlert` has to be
    // rendered as a child to receive them.
    useDistance(() => source.value)
    return () => h(DistanceAlert)
  })
  const screen = await show(Frame)
  const text = () => screen.container.textContent?.trim()
  expect(text()).toBe('')

  source.value = { lat: '0.0000001', lng: '10' }
  await expect.poll(text).toBe('فاصله از منبع : 60 متر')
  stand(40)
  await expect.poll(text).toBe('فاصله از منبع : 40 متر')
  expect(screen.container.querySelector('.tone-green')).not.toBeNull()

  permission.FGeoPermission = 'error'
  await expect.poll(text).toBe('موقعیت مکانی دستگاه روشن نیست')
})
