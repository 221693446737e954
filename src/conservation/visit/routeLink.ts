import type { Place } from '@/field/map/place'

/** Opens a route planner with the way from one place to another. */
export function routeLink(planner: string, from: Place, to: Place) {
  const at = ({ latitude, longitude }: Place) => `${latitude},${longitude}`
  return `${planner}?api=1&origin=${at(from)}&destination=${at(to)}`
}
