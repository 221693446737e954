/*
 * Holds the ways found for the current source and the one chosen among them. A new source empties
 * them at once, while a failed search leaves the last ones standing and only sets `hasFailed`.
 */
import { ref, shallowRef, watch } from 'vue'
import { placeOfSource } from '@/field/map/place'
import { useLocationStore } from '@/field/position/locationStore'
import type { SourceRecord } from '@/reference/sourceRecord'
import { directionsQuery, readRoutes, type Directions, type Route } from './directions'
import { useRoutingClient } from './useRoutingClient'

/** The ways by car from the device to a source. */
export function useCarRoutes(source: () => SourceRecord | null | undefined) {
  const location = useLocationStore()
  const { isBusy, askRoutingService } = useRoutingClient()

  const routes = shallowRef<Route[]>([])
  /** The route that the user drives, and what else goes the same way. */
  const chosen = shallowRef<Route[]>([])
  const hasFailed = ref(false)

  function setRoutes(found: Route[]) {
    routes.value = found
    // Ways with the same title as the first are chosen together; with none found, the list is
    // empty.
    chosen.value = found.filter(({ title }) => title === found[0]?.title)
    hasFailed.value = false
  }
  watch(source, () => setRoutes([]))

  function findRoutes() {
    const goal = source()
    const place = placeOfSource(goal)
    if (!place) return
    // The source may change while the request is out; an answer or a failure for the former one
    // must then change nothing.
    const isCurrent = () => goal === source()
    askRoutingService<Directions>(
      '/v4/direction',
      directionsQuery(location.Location, place),
      answer => {
        const found = readRoutes(answer)
        // Thrown inside the success callback, this ends as 'error', just like a failed request.
        if (!found.length) throw new Error('The routing service knows no way.')
        if (isCurrent()) setRoutes(found)
      },
      state => (hasFailed.value = state === 'error' && isCurrent()),
    )
  }

  return { routes, chosen, hasFailed, isBusy, findRoutes }
}
