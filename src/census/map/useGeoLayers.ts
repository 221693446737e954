import VectorTileLayer from 'ol/layer/VectorTile.js'
import type Tile from 'ol/Tile.js'
import RenderFeature from 'ol/render/Feature.js'
import VectorTileSource from 'ol/source/VectorTile.js'
import { Fill, Stroke, Style } from 'ol/style.js'
import { createXYZ } from 'ol/tilegrid.js'
import type VectorTile from 'ol/VectorTile.js'
import { shallowReactive } from 'vue'
import type { StreetMap } from '@/field/map/useMap'
import { GeoLayerTable, layerAddress, layerKeys, type FeatureProperties, type LayerKey } from './geoLayers'
import type { FeatureKey } from './mapCalls'
import type { MapWorker } from './useMapWorker'

export interface TouchedFeature extends FeatureKey {
  properties: FeatureProperties
}

const tileGrid = createXYZ({ tileSize: 512, maxZoom: 16 })

const styleWith = (colour: string, opacity: string) =>
  new Style({ stroke: new Stroke({ color: colour, width: 1 }), fill: new Fill({ color: colour + opacity }) })

/** Draws the layers of a province over a map. The worker reads their files and cuts them into tiles. */
export function useGeoLayers({ map }: StreetMap, worker: MapWorker) {
  const drawn = new Map<LayerKey, VectorTileLayer>()
  let wanted: readonly LayerKey[] = []
  /** Those whose file is on its way. */
  const coming = shallowReactive(new Set<LayerKey>())
  /** The feature that stands out. */
  let chosen: FeatureKey | null = null

  async function fillTile(layer: LayerKey, tile: VectorTile<RenderFeature>) {
    const [zoom = 0, column = 0, row = 0] = tile.getTileCoord()
    const parts = await worker('tile', { layer, at: [zoom, column, row] })
    tile.setFeatures(
      parts.map(
        ({ id, isArea, flat, ends, properties }) =>
          new RenderFeature(isArea ? 'Polygon' : 'MultiLineString', flat, ends, 2, properties, id),
      ),
    )
  }

  function draw(key: LayerKey) {
    const { colour } = GeoLayerTable[key]
    const [plain, bold] = [styleWith(colour, '1a'), styleWith(colour, '80')]
    const layer = new VectorTileLayer({
      source: new VectorTileSource({
        tileGrid,
        tileUrlFunction: at => at.join('/'),
        tileLoadFunction: (tile: Tile) => {
          const vectorTile = tile as VectorTile<RenderFeature>
          vectorTile.setLoader(() => void fillTile(key, vectorTile))
        },
      }),
      style: feature => (chosen?.layer === key && chosen.id === feature.getId() ? bold : plain),
      zIndex: 1 + layerKeys.indexOf(key) / layerKeys.length, // whichever comes first
      properties: { key },
    })
    drawn.set(key, layer)
    map.addLayer(layer)
  }

  /** Draws a layer once its file is here, if that is still wanted. */
  async function bring(key: LayerKey, province: string, hearFailure: (key: LayerKey) => unknown) {
    coming.add(key)
    try {
      await worker('openLayer', { layer: key, url: layerAddress(key, province) })
      if (wanted.includes(key)) draw(key)
      else worker('closeLayer', { layer: key })
    } catch (error) {
      console.error(`[census] The layer ${key} failed:`, error)
      if (wanted.includes(key)) hearFailure(key)
    } finally {
      coming.delete(key)
    }
  }

  /** Draws these layers of a province and takes all others away. `hearFailure` hears of each that could not be read. */
  function showLayers(
    chosenKeys: readonly LayerKey[],
    province: string,
    hearFailure: (key: LayerKey) => unknown,
  ) {
    wanted = [...chosenKeys]
    for (const [key, layer] of drawn) {
      if (wanted.includes(key)) continue
      map.removeLayer(layer)
      drawn.delete(key)
      worker('closeLayer', { layer: key })
    }
    for (const key of wanted) if (!drawn.has(key) && !coming.has(key)) bring(key, province, hearFailure)
  }

  /** The feature under a finger or the mouse. */
  function featureAt(pixel: number[]): TouchedFeature | undefined {
    return map.forEachFeatureAtPixel(
      pixel,
      (feature, layer) => ({
        layer: layer.get('key'),
        id: Number(feature.getId()),
        properties: feature.getProperties(),
      }),
      { layerFilter: layer => layer.get('key') !== undefined, hitTolerance: 4 },
    )
  }

  /** Makes one feature stand out; without one, none does. */
  function highlightFeature(feature: FeatureKey | null) {
    chosen = feature
    drawn.forEach(layer => layer.changed())
  }

  return { coming, showLayers, featureAt, highlightFeature }
}
