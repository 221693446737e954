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
  /** The sources inside the feature that was asked about last. */
  let inside: ReturnType<typeof points.pointsWhere> = []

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

    hold({ sets }: { sets: PointSet[] }) {
      inside = []
      return points.hold(sets)
    },
    marks: ({ bounds, zoom }: { bounds: Bounds; zoom: number }) => points.marksIn(bounds, zoom),
    zoomInto: ({ id }: { id: number }) => points.zoomInto(id),

    /** The bounds of a feature, and how many of the held sources lie in it, by type. */
    inspect({ layer, id }: FeatureKey) {
      const file = layers.get(layer)
      inside = file ? points.pointsWhere(file.insideOf(id)) : []
      const counts = new Map<DatasetType, number>()
      for (const { sourceType } of inside) counts.set(sourceType, (counts.get(sourceType) ?? 0) + 1)
      return { bounds: file?.boundsOf(id), counts: [...counts] }
    },
    /** Lets go of everything, for the next map. */
    clear() {
      layers.clear()
      inside = []
      points.hold([])
    },
    showInside: () => points.show(inside),
    showAll: () => points.show(),
  }
}

export type MapCalls = ReturnType<typeof createMapCalls>
