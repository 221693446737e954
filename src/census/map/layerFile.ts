import booleanPointInPolygon from '@turf/boolean-point-in-polygon'
import type { Feature, FeatureCollection, MultiPolygon, Polygon } from 'geojson'
import GeoJSONVT from 'geojson-vt'
import type { FeatureProperties } from './geoLayers'
import { boundsAround, type Bounds } from './points'

/** What a tile of a layer holds of a feature: coordinates in metres as maps count them, and where each part ends. */
export interface TilePart {
  id: number
  isArea: boolean
  flat: number[]
  ends: number[]
  properties: FeatureProperties
}

const isArea = (feature: Feature): feature is Feature<Polygon | MultiPolygon> =>
  feature.geometry?.type === 'Polygon' || feature.geometry?.type === 'MultiPolygon'

/** Whether a place lies in a feature; its border counts. Nothing lies in a line. */
const holds = (feature: Feature, lng: number, lat: number) =>
  isArea(feature) && booleanPointInPolygon([lng, lat], feature)

function* placesIn(coordinates: unknown): Generator<{ lng: number; lat: number }> {
  if (!Array.isArray(coordinates)) return
  if (typeof coordinates[0] === 'number') yield { lng: coordinates[0], lat: coordinates[1] }
  else for (const part of coordinates) yield* placesIn(part)
}

/** Maps count in metres from the middle of the world to its edge. */
const worldEdge = 20_037_508.342789244
const extent = 4096

/** Reads a map file. Its features know their number and their bounds, which spares most tests of a place. */
export function openLayerFile(file: unknown) {
  const { features } = Object(file) as Partial<FeatureCollection>
  if (!Array.isArray(features)) throw new Error('The layer file holds no features.')
  features.forEach((feature, id) =>
    Object.assign(feature, { id, bbox: boundsAround(placesIn(Object(feature.geometry).coordinates)) }),
  )
  const tiles = new GeoJSONVT({ type: 'FeatureCollection', features }, { maxZoom: 16, extent })

  return {
    tile(zoom: number, column: number, row: number): TilePart[] {
      const size = (2 * worldEdge) / 2 ** zoom
      const [west, north] = [column * size - worldEdge, worldEdge - row * size]
      const parts = tiles.getTileRaw(zoom, column, row)?.features ?? []
      return parts.flatMap(part => {
        if (part.type !== 2 && part.type !== 3) return []
        const flat: number[] = []
        const ends: number[] = []
        for (const line of part.geometry) {
          for (let at = 0; at < line.length; at += 2)
            flat.push(west + ((line[at] ?? 0) / extent) * size, north - ((line[at + 1] ?? 0) / extent) * size)
          ends.push(flat.length)
        }
        return [{ id: Number(part.id), isArea: part.type === 3, flat, ends, properties: part.tags ?? {} }]
      })
    },

    boundsOf: (id: number) => features[id]?.bbox as Bounds | undefined,

    /** Tells of a place whether it lies in a feature. */
    insideOf(id: number) {
      const feature = features[id]
      return (lng: number, lat: number) => Boolean(feature) && holds(feature as Feature, lng, lat)
    },

    /** A property of the first feature that has it and holds the place. */
    valueAt(lng: number, lat: number, property: string) {
      const found = features.find(
        feature => (feature.properties?.[property] ?? '') !== '' && holds(feature, lng, lat),
      )
      return found && String(found.properties?.[property])
    },
  }
}
