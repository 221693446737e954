import Feature from 'ol/Feature.js'
import Point from 'ol/geom/Point.js'
import VectorLayer from 'ol/layer/Vector.js'
import { fromLonLat, transformExtent } from 'ol/proj.js'
import VectorSource from 'ol/source/Vector.js'
import { Fill, Icon, Stroke, Style, Text } from 'ol/style.js'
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
  watch(
    () => theme.TempColor,
    () => layer.changed(),
  )

  /** A disc with a number in it. Drawn by hand, since texts take the map longer than all else. */
  const discStyle = new Style({
    renderer(place, { context, feature, pixelRatio }) {
      const [x = 0, y = 0] = place as number[]
      const { count }: Mark = feature.get('mark')
      const radius = 13 + 3 * String(count).length
      for (const [colour, size] of [
        ['#ffffff', radius],
        [theme.TempColor[80], radius - 3],
      ] as const) {
        context.fillStyle = colour
        context.beginPath()
        context.arc(x, y, size * pixelRatio, 0, 2 * Math.PI)
        context.fill()
      }
      context.font = `700 ${13 * pixelRatio}px ${font}`
      context.textAlign = 'center'
      context.textBaseline = 'middle'
      context.fillStyle = '#ffffff'
      context.fillText(String(count), x, y + pixelRatio)
    },
  })

  const styleOf = ({ source }: Mark) =>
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
      : discStyle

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

  /** The marks under a finger or the mouse, the uppermost first. */
  function marksAt(pixel: number[]): Mark[] {
    const layerFilter = (candidate: object) => candidate === layer
    return map.getFeaturesAtPixel(pixel, { hitTolerance: 4, layerFilter }).map(touched => touched.get('mark'))
  }

  return { drawMarks, marksAt }
}
