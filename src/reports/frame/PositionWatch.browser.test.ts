import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import '@/ui/styles/index.css'
import PositionWatch from './PositionWatch.vue'

it('asks for the permission, follows the device once it is given, and stops with its screen', async () => {
  setActivePinia(createPinia())
  const state = vi.spyOn(navigator.permissions, 'query')
  state.mockResolvedValue({ state: 'denied' } as PermissionStatus)
  const watched = vi.spyOn(navigator.geolocation, 'watchPosition').mockReturnValue(7)
  const cleared = vi.spyOn(navigator.geolocation, 'clearWatch').mockReturnValue()

  const screen = await render(PositionWatch)
  const dialog = page.getByRole('dialog', { name: 'عدم دسترسی به موقعیت مکانی' })
  await expect.element(dialog).toHaveTextContent('دسترسی نرم افزار به مکان دستگاه رد شده است')
  expect(watched).not.toHaveBeenCalled()

  state.mockResolvedValue({ state: 'granted' } as PermissionStatus)
  await expect.element(dialog, { timeout: 4000 }).not.toBeInTheDocument()
  await expect.poll(() => watched.mock.calls.length).toBe(1)

  await screen.unmount()
  await expect.poll(() => cleared.mock.calls).toEqual([[7]])
})
