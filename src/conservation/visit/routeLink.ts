import type { Place } from '@/field/map/place'

/** Opens a route planner with the way to a place. Where nobody says from where, it begins at the device. */
export function routeLink(planner: string, from: Place | null, to: Place) {
  const at = ({ latitude, longitude }: Place) => `${latitude},${longitude}`
  return `${planner}?api=1${from ? `&origin=${at(from)}` : ''}&destination=${at(to)}`
}
