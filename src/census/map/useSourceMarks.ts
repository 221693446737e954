import Feature from 'ol/Feature.js'
import Point from 'ol/geom/Point.js'
import VectorLayer from 'ol/layer/Vector.js'
import { fromLonLat, transformExtent } from 'ol/proj.js'
import VectorSource from 'ol/source/Vector.js'
import { Circle, Fill, Icon, Stroke, Style, Text } from 'ol/style.js'
import { watch } from 'vue'
import { SourceTypeIcons, type DatasetType } from '@/census/fields/sourceTypes'
import { useThemeStore } from '@/core/page/themeStore'
import { mapTable } from '@/core/tables/codeTable'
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
    declutter: true, // of labels that would cover each other one is shown
    renderBuffer: 250, // as far around the view as there are marks
    zIndex: 2,
  })
  map.addLayer(layer)

  const font = getComputedStyle(document.body).fontFamily
  document.fonts.load(`12px ${font}`).then(() => layer.changed())

  // Pictures are made once: the map draws its marks anew in every frame of a flight.
  const icons = mapTable(
    SourceTypeIcons,
    src => new Icon({ src, width: iconSize, declutterMode: 'none' }),
  ) as Record<DatasetType, Icon>
  const ink = new Fill({ color: '#1f2933' })
  const halo = new Stroke({ color: '#ffffff', width: 4 })
  const light = new Fill({ color: '#ffffff' })
  let circles: Circle[] = []
  watch(
    () => theme.TempColor,
    () => {
      circles = []
      drawMarks()
    },
  )

  function circleFor(digits: number) {
    circles[digits] ??= new Circle({
      radius: 13 + 3 * digits,
      fill: new Fill({ color: theme.TempColor[80] }),
      stroke: new Stroke({ color: '#ffffff', width: 3 }),
      declutterMode: 'none',
    })
    return circles[digits]
  }

  const styleOf = ({ count, source }: Mark) =>
    source
      ? new Style({
          image: icons[source.sourceType],
          text: new Text({
            text: source.label,
            font: `600 12px ${font}`,
            offsetY: -iconSize / 2 - labelHeight / 2,
            fill: ink,
            stroke: halo,
          }),
        })
      : new Style({
          image: circleFor(String(count).length),
          text: new Text({
            text: String(count),
            font: `700 13px ${font}`,
            fill: light,
            declutterMode: 'none',
          }),
        })

  function featureOf(mark: Mark) {
    const feature = new Feature({ geometry: new Point(fromLonLat([mark.lng, mark.lat])), mark })
    feature.setStyle(styleOf(mark))
    return feature
  }

  /** The view and a little around it, so that a map that is pushed on is not empty at once. */
  function boundsAround() {
    const [width = 0, height = 0] = map.getSize() ?? []
    const extent = view.calculateExtent([1.5 * width, 1.5 * height])
    return transformExtent(extent, view.getProjection(), 'EPSG:4326') as Bounds
  }

  let requests = 0
  async function drawMarks() {
    const number = ++requests
    const marks = await worker('marks', { bounds: boundsAround(), zoom: Math.floor(view.getZoom() ?? 0) })
    if (number !== requests) return
    source.clear(true)
    source.addFeatures(marks.map(featureOf))
  }
  map.on('moveend', drawMarks)

  /** The mark under a finger or the mouse. */
  function markAt(pixel: number[]): Mark | undefined {
    const layerFilter = (candidate: object) => candidate === layer
    return map.getFeaturesAtPixel(pixel, { hitTolerance: 4, layerFilter })[0]?.get('mark')
  }

  return { drawMarks, markAt }
}
