import VectorTileLayer from 'ol/layer/VectorTile.js'
import type Tile from 'ol/Tile.js'
import RenderFeature from 'ol/render/Feature.js'
import VectorTileSource from 'ol/source/VectorTile.js'
import { Fill, Stroke, Style } from 'ol/style.js'
import { createXYZ } from 'ol/tilegrid.js'
import type VectorTile from 'ol/VectorTile.js'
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
      zIndex: 1,
      properties: { key },
    })
    drawn.set(key, layer)
    map.addLayer(layer)
  }

  /** Draws these layers of a province and takes all others away. Gives those whose file could not be read. */
  async function showLayers(wanted: readonly LayerKey[], province: string) {
    const failed: LayerKey[] = []
    for (const key of layerKeys) {
      const layer = drawn.get(key)
      if (layer && !wanted.includes(key)) {
        map.removeLayer(layer)
        drawn.delete(key)
        await worker('closeLayer', { layer: key })
      }
      if (layer || !wanted.includes(key)) continue
      try {
        await worker('openLayer', { layer: key, url: layerAddress(key, province) })
        draw(key)
      } catch (error) {
        console.error(`[census] The layer ${key} failed:`, error)
        failed.push(key)
      }
    }
    return failed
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

  return { showLayers, featureAt, highlightFeature }
}
