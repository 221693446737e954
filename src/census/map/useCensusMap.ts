import { transformExtent } from 'ol/proj.js'
import { computed, ref, shallowRef } from 'vue'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { Toast } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import type { StreetMap } from '@/field/map/useMap'
import { hasOpenDialog, openDialog } from '@/ui/dialogs/useDialogs'
import { GeoLayerTable, type LayerKey } from './geoLayers'
import { layerFeatureInfo, type FeatureInfo } from './layerFeatureInfo'
import { addingSources, readingSource, type MapStatus } from './mapStatus'
import type { Bounds, Mark } from './points'
import { useGeoLayers, type TouchedFeature } from './useGeoLayers'
import { useMapSources, type FilteredSources, type SourceChoice } from './useMapSources'
import { useMapWorker } from './useMapWorker'
import { useSourceMarks } from './useSourceMarks'
import { useTouchedSources } from './useTouchedSources'

interface InspectedFeature {
  info: FeatureInfo
  bounds?: Bounds
  /** Of the sources in it, by type. */
  counts: [type: DatasetType, count: number][]
}

/** What lies on a census map: sources and layers, and what a tap on them tells. */
export function useCensusMap(street: StreetMap, choice: SourceChoice, most: number) {
  const request = useRequestStore()
  const worker = useMapWorker()
  const marks = useSourceMarks(street, worker)
  const layers = useGeoLayers(street, worker)
  const sources = useMapSources(choice, most)

  const status = shallowRef<MapStatus | null>(null)
  /** The sources are brought one time after the other, each time all that are here by then. */
  let renewal: Promise<unknown> | undefined
  let renewals = 0
  /** What keeps everybody from the next step until it is done. What is downloaded doesn't. */
  async function busy(doing: MapStatus, step: () => Promise<unknown>) {
    status.value = doing
    try {
      await renewal
      await step()
    } finally {
      status.value = null
    }
  }

  /** Whether the map shows the ticked types or what a search left of one. */
  const shown = ref<'source' | 'search' | null>(null)
  let chosen: TouchedFeature | null = null
  const feature = shallowRef<InspectedFeature>()

  const showBounds = (bounds: Bounds) =>
    street.showExtent(transformExtent(bounds, 'EPSG:4326', street.view.getProjection()))

  async function holdSources() {
    const sets = await sources.readSources()
    const bounds = await worker('hold', { sets })
    shown.value = sources.wanted.value.filter ? 'search' : bounds ? 'source' : null
    const counts = await worker('countInside')
    if (feature.value) feature.value = { ...feature.value, counts }
    await marks.drawMarks()
    return bounds
  }

  /** Brings the wanted sources that are here, around the device. The map stays as it is meanwhile, and where it is. */
  function renew() {
    const [former, number] = [renewal, ++renewals]
    renewal = attempt('renew the sources of a map', async () => {
      await former
      if (number === renewals) await holdSources()
    })
    return renewal
  }

  function showChosen() {
    leaveFeature()
    return sources.fetchChosen(renew)
  }

  /** One that fails leaves the map as it is. */
  const showFiltered = (filter: FilteredSources) =>
    busy(addingSources, async () => {
      try {
        await sources.fetchFiltered(filter)
        leaveFeature()
        await renewal
        const bounds = await holdSources()
        if (bounds) showBounds(bounds)
      } catch (error) {
        console.error('[census] The sources of a search failed:', error)
        Toast.vesk('error', 'دریافت منابع با خطا مواجه شد')
      }
    })

  /** The device has found itself since the map was filled, or gone on. Nobody looks at something that would go. */
  const isOutdated = computed(() => sources.isOutdated.value && !status.value && !hasOpenDialog())

  /** `untick` hears of each that could not be read. */
  function showLayers(wanted: readonly LayerKey[], untick: (key: LayerKey) => unknown) {
    if (chosen && !wanted.includes(chosen.layer)) leaveFeature() // nothing would tell why sources are left out
    layers.showLayers(wanted, request.State, key => {
      Toast.vesk('error', `دریافت لایه ${GeoLayerTable[key].title} با خطا مواجه شد`)
      untick(key)
    })
  }

  const { touchSources, ...touched } = useTouchedSources(sources.readSource)

  async function openFeature(touched: TouchedFeature) {
    const { layer, id, properties } = touched
    await leaveFeature()
    await renewal // it may have waited for that
    chosen = touched
    layers.highlightFeature(touched)
    const inspected = await worker('inspect', { layer, id })
    feature.value = { info: layerFeatureInfo(layer, properties), ...inspected }
    openDialog('LayerInfoModal')
  }

  const showInside = () =>
    busy(addingSources, async () => {
      await worker('showInside')
      await marks.drawMarks()
      if (feature.value?.bounds) showBounds(feature.value.bounds)
    })

  /** Brings back the sources outside it. */
  async function leaveFeature() {
    if (!chosen) return
    chosen = null
    layers.highlightFeature(null)
    await worker('showAll')
    await marks.drawMarks()
  }

  async function comeNear({ id, lng, lat }: Mark) {
    const zoom = await worker('zoomInto', { id })
    street.flyTo({ place: { latitude: lat, longitude: lng }, zoom })
  }

  async function touchMap(pixel: number[]) {
    if (status.value) return
    await renewal
    const [top, ...below] = marks.marksAt(pixel)
    if (top?.source) {
      const points = [top, ...below].flatMap(({ source }) => source ?? [])
      return busy(readingSource, () => touchSources(points))
    }
    if (top) return comeNear(top)
    const touched = layers.featureAt(pixel)
    return touched ? openFeature(touched) : leaveFeature()
  }

  return {
    layers,
    sources,
    status,
    shown,
    isOutdated,
    renew,
    ...touched,
    feature,
    showChosen,
    showFiltered,
    showLayers,
    showInside,
    touchMap,
  }
}
