import type { Extent } from 'ol/extent.js'
import { defaults, MouseWheelZoom } from 'ol/interaction.js'
import TileLayer from 'ol/layer/Tile.js'
import OlMap from 'ol/Map.js'
import { modulo, toDegrees, toRadians } from 'ol/math.js'
import { fromLonLat } from 'ol/proj.js'
import XYZ from 'ol/source/XYZ.js'
import View from 'ol/View.js'
import { onUnmounted, ref } from 'vue'
import { settings } from '@/core/values/settings'
import type { Aim } from './follow'
import type { Place } from './place'

export const mapPointOf = ({ latitude, longitude }: Place) => fromLonLat([longitude, latitude])

const nearestZoom = 19
const flightTime = 500

/**
 * A street map for the calling component, which shows it with `MapBox`. The map library is large: use this only in
 * components that are loaded when their map is needed. With `hasWheel` the mouse wheel zooms.
 */
export function useMap({ hasWheel = true } = {}) {
  const view = new View({ center: mapPointOf(settings.defaultPosition), zoom: 15, maxZoom: nearestZoom })
  const map = new OlMap({
    view,
    controls: [],
    interactions: defaults({ mouseWheelZoom: false }).extend(
      hasWheel ? [new MouseWheelZoom({ onFocusOnly: true })] : [], // until then the wheel scrolls the page
    ),
    layers: [
      new TileLayer({
        className: 'map-streets',
        source: new XYZ({
          url: settings.tileAddress,
          maxZoom: nearestZoom,
          crossOrigin: 'anonymous', // or nobody could tell a kept tile from a kept failure
          transition: 0,
        }),
      }),
    ],
  })
  onUnmounted(() => map.dispose())

  /** How far the map is turned clockwise, in degrees. */
  const bearing = ref(0)
  view.on('change:rotation', () => (bearing.value = modulo(toDegrees(view.getRotation()), 360)))

  const userMoves = ref(0)
  let flights = 0
  view.on('change:center', () => void (flights || userMoves.value++))

  const calm = matchMedia('(prefers-reduced-motion: reduce)')
  const duration = () => (calm.matches ? 0 : flightTime)
  let goal: Aim = {}

  /** Takes the map somewhere, together with what a flight under way hasn't reached yet. */
  function flyTo(aim: Aim) {
    goal = { ...goal, ...aim }
    const { place, zoom, bearing } = goal
    view.cancelAnimations()
    flights++
    view.animate(
      {
        center: place && mapPointOf(place),
        zoom,
        rotation: bearing === undefined ? undefined : toRadians(bearing),
        duration: duration(),
      },
      () => {
        if (--flights === 0) goal = {}
      },
    )
  }

  /** Shows what the user asked to see, which counts as a move of their own. */
  function showExtent(extent: Extent, maxZoom = nearestZoom) {
    view.cancelAnimations()
    view.fit(extent, { padding: [10, 10, 10, 10], maxZoom, duration: duration() })
    userMoves.value++
  }

  return { map, view, bearing, userMoves, flyTo, showExtent }
}

export type StreetMap = ReturnType<typeof useMap>
