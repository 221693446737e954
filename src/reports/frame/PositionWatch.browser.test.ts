/*
 * Renders the position watcher against mocked browser and phone permissions and follows its
 * dialog. The first two tests steer `navigator.permissions.query`, the third the permission store.
 * A fresh Pinia before each test and restored mocks after it keep a refusal in one from reaching
 * the next.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { useDeviceStore } from '@/core/device/deviceStore'
import { usePermissionStore } from '@/core/device/permissionStore'
import '@/ui/styles/index.css'
import PositionWatch from './PositionWatch.vue'

const dialog = page.getByRole('dialog', { name: 'عدم دسترسی به موقعیت مکانی' })
const settings = dialog.getByRole('button', { name: 'تنظیمات' })

beforeEach(() => setActivePinia(createPinia()))
afterEach(() => vi.restoreAllMocks())

it('asks for the permission, follows the device once it is given, and stops with its screen', async () => {
  const state = vi.spyOn(navigator.permissions, 'query')
  state.mockResolvedValue({ state: 'denied' } as PermissionStatus)
  // The id 7 is what `clearWatch` has to receive at the end.
  const watched = vi.spyOn(navigator.geolocation, 'watchPosition').mockReturnValue(7)
  const cleared = vi.spyOn(navigator.geolocation, 'clearWatch').mockReturnValue()

  const screen = await render(PositionWatch)
  await expect.element(dialog).toHaveTextContent('دسترسی نرم افزار به مکان دستگاه رد شده است')
  expect(watched).not.toHaveBeenCalled()

  state.mockResolvedValue({ state: 'granted' } as PermissionStatus)
  // The mocked status is a plain object without change events, so the new state is seen only
  // through another query; the timeout leaves room for that.
  await expect.element(dialog, { timeout: 4000 }).not.toBeInTheDocument()
  await expect.poll(() => watched.mock.calls.length).toBe(1)

  await screen.unmount()
  await expect.poll(() => cleared.mock.calls).toEqual([[7]])
})

it('tells how to allow it where a browser has refused, and asks no more', async () => {
  const state = vi.spyOn(navigator.permissions, 'query')
  state.mockResolvedValue({ state: 'prompt' } as PermissionStatus)
  const refusal = { code: 1, PERMISSION_DENIED: 1 } as GeolocationPositionError
  // The state turns to denied before the callback runs, so a query made from the callback already
  // sees the refusal.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_, failed) => {
    state.mockResolvedValue({ state: 'denied' } as PermissionStatus)
    failed?.(refusal)
  })

  await render(PositionWatch)
  await settings.click()

  await expect.element(dialog).toHaveTextContent('نماد کنار نشانی سایت را بزنید')
  expect(settings.query()).toBeNull()
  await dialog.getByRole('button', { name: 'متوجه شدم' }).click()
  // After the dialog is dismissed, the refusal remains as a button that opens it again.
  await page.getByRole('button', { name: 'دسترسی نرم افزار به مکان دستگاه رد شده است' }).click()
  await expect.element(dialog).toBeVisible()
})

it('leaves a refusal on the phone to its settings', async () => {
  useDeviceStore().isNative = true
  const permission = usePermissionStore()
  // With the check stubbed, the state set by hand below isn't replaced by a real answer.
  vi.spyOn(permission, 'CheckGeoPermission').mockResolvedValue()
  const request = vi.spyOn(permission, 'RequestGeoPermission').mockResolvedValue()
  permission.FGeoPermission = 'denied'

  await render(PositionWatch)
  await settings.click()
  expect(request).toHaveBeenCalledExactlyOnceWith('location')
  // The stubs leave the permission denied, so the dialog closes because of the press and not
  // because access was given.
  await expect.element(dialog).not.toBeInTheDocument()
})
