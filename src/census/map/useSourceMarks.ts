import Feature, { type FeatureLike } from 'ol/Feature.js'
import Point from 'ol/geom/Point.js'
import VectorLayer from 'ol/layer/Vector.js'
import { fromLonLat, transformExtent } from 'ol/proj.js'
import VectorSource from 'ol/source/Vector.js'
import { Circle, Fill, Icon, Stroke, Style, Text } from 'ol/style.js'
import { watch } from 'vue'
import { SourceTypeIcons } from '@/census/fields/sourceTypes'
import { useThemeStore } from '@/core/page/themeStore'
import type { StreetMap } from '@/field/map/useMap'
import type { Bounds, Mark } from './points'
import type { MapWorker } from './useMapWorker'

const iconSize = 48
const labelHeight = 18

/** Draws the sources that the worker holds: those near the view, close ones as one mark with their number. */
export function useSourceMarks({ map, view }: StreetMap, worker: MapWorker) {
  const theme = useThemeStore()
  const source = new VectorSource()
  const layer = new VectorLayer({
    source,
    style: styleOf,
    declutter: true, // of labels that would cover each other one is shown
    updateWhileAnimating: true,
    updateWhileInteracting: true,
    zIndex: 2,
  })
  map.addLayer(layer)
  watch(
    () => theme.TempColor,
    () => layer.changed(),
  )

  const font = getComputedStyle(document.body).fontFamily
  document.fonts.load(`12px ${font}`).then(() => layer.changed())
  const ink = new Fill({ color: '#1f2933' })
  const halo = new Stroke({ color: '#ffffff', width: 4 })

  function styleOf(feature: FeatureLike) {
    const { count, source }: Mark = feature.get('mark')
    if (source)
      return new Style({
        image: new Icon({ src: SourceTypeIcons[source.sourceType], width: iconSize, declutterMode: 'none' }),
        text: new Text({
          text: source.label,
          font: `600 12px ${font}`,
          offsetY: -iconSize / 2 - labelHeight / 2,
          fill: ink,
          stroke: halo,
        }),
      })
    const { 80: dark, '00': light } = theme.TempColor
    return new Style({
      image: new Circle({
        radius: 13 + 3 * String(count).length,
        fill: new Fill({ color: dark }),
        stroke: new Stroke({ color: light, width: 3 }),
        declutterMode: 'none',
      }),
      text: new Text({
        text: String(count),
        font: `700 13px ${font}`,
        fill: new Fill({ color: light }),
        declutterMode: 'none',
      }),
    })
  }

  /** The view and half as much around it, so that a map that is pushed on is never empty. */
  function boundsAround() {
    const [width = 0, height = 0] = map.getSize() ?? []
    const extent = view.calculateExtent([2 * width, 2 * height])
    return transformExtent(extent, view.getProjection(), 'EPSG:4326') as Bounds
  }

  let requests = 0
  async function drawMarks() {
    const number = ++requests
    const marks = await worker('marks', { bounds: boundsAround(), zoom: Math.floor(view.getZoom() ?? 0) })
    if (number !== requests) return
    source.clear(true)
    source.addFeatures(
      marks.map(mark => new Feature({ geometry: new Point(fromLonLat([mark.lng, mark.lat])), mark })),
    )
  }
  map.on('moveend', drawMarks)

  /** The mark under a finger or the mouse. */
  function markAt(pixel: number[]): Mark | undefined {
    const layerFilter = (candidate: object) => candidate === layer
    return map.getFeaturesAtPixel(pixel, { hitTolerance: 4, layerFilter })[0]?.get('mark')
  }

  return { drawMarks, markAt }
}
