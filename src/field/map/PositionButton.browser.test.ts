import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { nextTick, ref } from 'vue'
import { usePermissionStore } from '@/core/device/permissionStore'
import { toasts } from '@/core/page/toast'
import { useLocationStore } from '@/field/position/locationStore'
import PositionButton from './PositionButton.vue'
import type { StreetMap } from './useMap'

const flyTo = vi.fn()
const userMoves = ref(0)

beforeEach(() => {
  setActivePinia(createPinia())
  usePermissionStore().FGeoPermission = 'granted'
  toasts.length = 0
  flyTo.mockReset()
})

it.each([
  { meanwhile: 'nothing', flights: 1 },
  { meanwhile: 'the user has moved the map', flights: 0 },
])('waits for the first fix, and goes there $flights times when $meanwhile happened', async ({ flights }) => {
  const location = useLocationStore()
  await render(PositionButton, { props: { map: { flyTo, userMoves } as unknown as StreetMap } })
  const button = page.getByRole('button', { name: 'موقعیت من' })
  await button.click()
  expect(toasts.map(({ text }) => text)).toEqual(['در حال جستجوی موقعیت مکانی...'])
  await expect.element(button).toHaveAttribute('aria-busy', 'true')
  expect(flyTo).not.toHaveBeenCalled()

  if (!flights) userMoves.value++
  // Vue batches changes of one tick, so without this wait the move and the fix would arrive
  // together instead of one after the other.
  await nextTick()
  location.LocationKey++
  await expect.element(button).toHaveAttribute('aria-busy', 'false')
  expect(flyTo).toHaveBeenCalledTimes(flights)
})
