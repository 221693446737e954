import { computed, provide } from 'vue'
import { distanceText } from '@/core/values/geometry'
import type { SourceRecord } from '@/reference/sourceRecord'
import { distanceBetween, distanceClass } from './distance'
import * as keys from './injectionKeys'
import { useLocationStore } from './locationStore'

/**
 * How far the device is from the source of a record. The values follow both, and are handed to the parts inside the
 * calling frame.
 */
export function useDistance(source: () => Pick<SourceRecord, 'lat' | 'lng'> | null | undefined) {
  const location = useLocationStore()

  const Distance = computed(() => {
    const place = source()
    if (!location.hasFix || !place) return null
    return distanceBetween({ latitude: Number(place.lat), longitude: Number(place.lng) }, location.Location)
  })
  const DistanceClass = computed(() => (Distance.value === null ? '' : distanceClass(Distance.value)))
  const DistanceString = computed(() => (Distance.value === null ? '' : distanceText(Distance.value)))

  provide(keys.Distance, Distance)
  provide(keys.DistanceClass, DistanceClass)
  provide(keys.DistanceString, DistanceString)
  return { Distance, DistanceClass, DistanceString }
}
