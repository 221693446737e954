import type { Tone } from '@/core/tables/tones'
import { geoDistance } from '@/core/values/geometry'

export type DistanceLevel = 'success' | 'warning' | 'danger'

/** How near, in kilometres, somebody stands to a source. */
export function distanceClass(kilometres: number): DistanceLevel {
  if (kilometres <= 0.05) return 'success'
  return kilometres <= 0.1 ? 'warning' : 'danger'
}

export const distanceTones: Record<DistanceLevel, Tone> = {
  success: 'green',
  warning: 'brown',
  danger: 'red',
}

interface Position {
  latitude: number
  longitude: number
}

/** Kilometres between two positions; null where one of them is missing or stands at 0, which means the same. */
export function distanceBetween(from?: Partial<Position> | null, to?: Partial<Position> | null) {
  if (!from?.latitude || !from.longitude || !to?.latitude || !to.longitude) return null
  return geoDistance(from.latitude, from.longitude, to.latitude, to.longitude)
}
