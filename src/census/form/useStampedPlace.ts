import { computed } from 'vue'
import { useLocationStore } from '@/field/position/locationStore'

/** Where the device is now, as it is printed on a photo: only what the current fix tells. */
export function useStampedPlace() {
  const location = useLocationStore()
  return computed((): Partial<Record<'Z' | 'X' | 'Y' | 'H', string>> => {
    if (!location.hasFix) return {}
    const { zone, utm_x, utm_y, altitude } = location.Location
    const parts = { Z: zone, X: utm_x, Y: utm_y, H: altitude?.toFixed(0) }
    return Object.fromEntries(
      Object.entries(parts).flatMap(([part, value]) => (value ? [[part, String(value)]] : [])),
    )
  })
}
