import { noModifierKeys, primaryAction } from 'ol/events/condition.js'
import type { Extent } from 'ol/extent.js'
import { defaults, DragPan, MouseWheelZoom } from 'ol/interaction.js'
import Kinetic from 'ol/Kinetic.js'
import TileLayer from 'ol/layer/Tile.js'
import OlMap from 'ol/Map.js'
import type MapBrowserEvent from 'ol/MapBrowserEvent.js'
import { modulo, toDegrees, toRadians } from 'ol/math.js'
import { fromLonLat } from 'ol/proj.js'
import XYZ from 'ol/source/XYZ.js'
import View from 'ol/View.js'
import { onUnmounted, ref } from 'vue'
import { useAppStore } from '@/core/page/appStore'
import { settings } from '@/core/values/settings'
import type { Aim } from './follow'
import type { Place } from './place'

export const mapPointOf = ({ latitude, longitude }: Place) => fromLonLat([longitude, latitude])

const nearestZoom = 19
const flightTime = 500

export type BaseMap = keyof typeof settings.baseMaps

const tilesOf = (baseMap: BaseMap) =>
  new XYZ({
    url: settings.baseMaps[baseMap],
    maxZoom: nearestZoom,
    crossOrigin: 'anonymous', // or nobody could tell a kept tile from a kept failure
    transition: 0,
  })

/** Within a page one finger scrolls the page, and two move the map. Else that would hold the page still. */
function mayDrag(event: MapBrowserEvent) {
  const { pointerType } = event.originalEvent as PointerEvent
  const isWithinPage = !useAppStore().FullScreenMode && event.map.getTargetElement()?.closest('.map-frame')
  if (pointerType === 'touch' && isWithinPage) return event.activePointers?.length === 2
  return noModifierKeys(event) && primaryAction(event)
}

/**
 * A map for the calling component, which shows it with `MapBox`. The map library is large: use this only in
 * components that are loaded when their map is needed. With `hasWheel` the mouse wheel zooms.
 */
export function useMap({ hasWheel = true, start = settings.defaultPosition } = {}) {
  const view = new View({ center: mapPointOf(start), zoom: 15, maxZoom: nearestZoom })
  const tiles = new TileLayer({ className: 'map-streets', source: tilesOf('map') })
  const map = new OlMap({
    view,
    controls: [],
    interactions: defaults({ dragPan: false, mouseWheelZoom: false }).extend([
      new DragPan({ condition: mayDrag, kinetic: new Kinetic(-0.005, 0.05, 100) }), // glides as the library's own
      ...(hasWheel ? [new MouseWheelZoom({ onFocusOnly: true })] : []), // until then the wheel scrolls the page
    ]),
    layers: [tiles],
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

  /**
   * Shows what the user asked to see, which counts as a move of their own. `covered` is how much of the map lies under
   * something else at its upper edge, in pixels.
   */
  function showExtent(extent: Extent, maxZoom = nearestZoom, covered = 0) {
    view.cancelAnimations()
    view.fit(extent, { padding: [covered + 10, 10, 10, 10], maxZoom, duration: duration() })
    userMoves.value++
  }

  const chooseBaseMap = (baseMap: BaseMap) => tiles.setSource(tilesOf(baseMap))

  return { map, view, bearing, userMoves, flyTo, showExtent, chooseBaseMap }
}

export type StreetMap = ReturnType<typeof useMap>
