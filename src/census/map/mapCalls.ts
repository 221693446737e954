import type { DatasetType } from '@/census/fields/sourceTypes'
import { fetchFile } from '@/core/values/fetchFile'
import type { LayerKey } from './geoLayers'
import { openLayerFile } from './layerFile'
import { createPoints, type Bounds, type PointSet } from './points'

/** A feature of a layer on the map. */
export interface FeatureKey {
  layer: LayerKey
  id: number
}

/**
 * What the worker of a map can be asked. It holds the layers and the sources of one map, which would block the page
 * while they are indexed.
 */
export function createMapCalls() {
  const layers = new Map<LayerKey, ReturnType<typeof openLayerFile>>()
  const points = createPoints()
  /** The sources inside the feature that was asked about last, and whether only they show. */
  let isInFeature: ((lng: number, lat: number) => boolean) | undefined
  let inside: ReturnType<typeof points.pointsWhere> = []
  let isAlone = false

  function showAll() {
    isInFeature = undefined
    inside = []
    isAlone = false
    points.show()
  }
  /** How many of them there are, by type. */
  function countInside() {
    const counts = new Map<DatasetType, number>()
    for (const { sourceType } of inside) counts.set(sourceType, (counts.get(sourceType) ?? 0) + 1)
    return [...counts]
  }

  return {
    async openLayer({ layer, url }: { layer: LayerKey; url: string }) {
      const response = await fetchFile(url)
      if (!response.ok) throw new Error(`Layer file request failed: ${response.status}`)
      layers.set(layer, openLayerFile(await response.json()))
    },
    closeLayer: ({ layer }: { layer: LayerKey }) => void layers.delete(layer),
    tile: ({ layer, at: [zoom, column, row] }: { layer: LayerKey; at: [number, number, number] }) =>
      layers.get(layer)?.tile(zoom, column, row) ?? [],

    /** What the feature of a layer that holds a place tells in a property. Keeps nothing. */
    async valueAt({ url, lng, lat, property }: { url: string; lng: number; lat: number; property: string }) {
      const response = await fetchFile(url)
      if (!response.ok) throw new Error(`Layer file request failed: ${response.status}`)
      return openLayerFile(await response.json()).valueAt(lng, lat, property)
    },

    /** Takes these in place of those before. What was asked of a feature is true of them, too. */
    hold({ sets }: { sets: PointSet[] }) {
      const bounds = points.hold(sets)
      inside = isInFeature ? points.pointsWhere(isInFeature) : []
      if (isAlone) points.show(inside)
      return bounds
    },
    marks: ({ bounds, zoom }: { bounds: Bounds; zoom: number }) => points.marksIn(bounds, zoom),
    zoomInto: ({ id }: { id: number }) => points.zoomInto(id),

    /** The bounds of a feature, and how many of the held sources lie in it, by type. */
    inspect({ layer, id }: FeatureKey) {
      const file = layers.get(layer)
      isInFeature = file?.insideOf(id)
      inside = isInFeature ? points.pointsWhere(isInFeature) : []
      return { bounds: file?.boundsOf(id), counts: countInside() }
    },
    countInside,
    /** Lets go of everything, for the next map. */
    clear() {
      layers.clear()
      showAll()
      points.hold([])
    },
    showInside() {
      isAlone = true
      points.show(inside)
    },
    showAll,
  }
}

export type MapCalls = ReturnType<typeof createMapCalls>
