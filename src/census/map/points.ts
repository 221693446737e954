import Supercluster, { type PointFeature } from 'supercluster'
import type { MapPoints } from '@/census/data/mapPoints'
import type { DatasetType } from '@/census/fields/sourceTypes'

/** The sources of one dataset that a map shows. */
export interface PointSet extends MapPoints {
  datasetKey: string
  sourceType: DatasetType
}

export interface SourcePoint extends Pick<PointSet, 'datasetKey' | 'sourceType'> {
  rowIndex: number
  label: string
}

/** One source on the map, or several that lie too close to be told apart. */
export interface Mark {
  id: number
  lng: number
  lat: number
  count: number
  /** Where it is a single one. */
  source?: SourcePoint
}

/** West, south, east and north, in degrees. */
export type Bounds = [west: number, south: number, east: number, north: number]

/** The smallest frame around some places. */
export function boundsAround(places: Iterable<{ lng: number; lat: number }>): Bounds {
  const bounds: Bounds = [Infinity, Infinity, -Infinity, -Infinity]
  for (const { lng, lat } of places) {
    bounds[0] = Math.min(bounds[0], lng)
    bounds[1] = Math.min(bounds[1], lat)
    bounds[2] = Math.max(bounds[2], lng)
    bounds[3] = Math.max(bounds[3], lat)
  }
  return bounds
}

/** So that marks of 60 pixels don't touch; nearer than this zoom every source stands alone. */
const options = { radius: 60, extent: 256, maxZoom: 16 }

interface Point {
  id: number
  sourceType: DatasetType
  lng: number
  lat: number
}

/**
 * The library goes through the points twice and keeps none of them. So one object stands for each in turn: a hundred
 * thousand would take as long to make as the whole index.
 */
function createIndex(length: number, points: () => Iterable<Point>) {
  const coordinates = [0, 0]
  const feature = { type: 'Feature', id: 0, properties: null, geometry: { type: 'Point', coordinates } }
  function* features() {
    for (const { id, lng, lat } of points()) {
      feature.id = id
      coordinates[0] = lng
      coordinates[1] = lat
      yield feature
    }
  }
  const list = { length, [Symbol.iterator]: features }
  return new Supercluster<null, object>(options).load(list as unknown as PointFeature<null>[])
}

/** Reads single lines of a text in UTF-8. Few labels ever show, and a hundred thousand texts take long to make. */
function lineReader(text: Uint8Array) {
  const ends: number[] = []
  for (let end = text.indexOf(10); end >= 0; end = text.indexOf(10, end + 1)) ends.push(end)
  return (line: number) => new TextDecoder().decode(text.subarray((ends[line - 1] ?? -1) + 1, ends[line]))
}

/** The sources that a map holds, numbered through in the order in which they came. */
export function createPoints() {
  let sets: (PointSet & { labelOf: (at: number) => string })[] = []
  let all = createIndex(0, () => [])
  let shown = all

  /** Gives the same object again and again, with the next point in it. */
  function* eachPoint() {
    const point: Point = { id: -1, sourceType: 'Well', lng: 0, lat: 0 }
    for (const { rowIndex, lng, lat, sourceType } of sets) {
      point.sourceType = sourceType
      for (let at = 0; at < rowIndex.length; at++) {
        point.id++
        point.lng = lng[at] ?? 0
        point.lat = lat[at] ?? 0
        yield point
      }
    }
  }

  function pointsWhere(test: (lng: number, lat: number) => boolean) {
    const points: Point[] = []
    for (const point of eachPoint()) if (test(point.lng, point.lat)) points.push({ ...point })
    return points
  }

  function sourceOf(id: number): SourcePoint | undefined {
    let at = id
    for (const { rowIndex, labelOf, datasetKey, sourceType } of sets) {
      const row = rowIndex[at]
      if (row !== undefined) return { datasetKey, sourceType, rowIndex: row, label: labelOf(at) }
      at -= rowIndex.length
    }
  }

  return {
    pointsWhere,

    /** Takes these in place of those before. Gives the place that they take up. */
    hold(given: PointSet[]): Bounds | undefined {
      sets = given.map(set => ({ ...set, labelOf: lineReader(set.labels) }))
      const length = sets.reduce((sum, { rowIndex }) => sum + rowIndex.length, 0)
      shown = all = createIndex(length, eachPoint)
      return length ? boundsAround(eachPoint()) : undefined
    },
    /** Shows only some of them; without a list all of them again. */
    show(points?: ReturnType<typeof pointsWhere>) {
      shown = points ? createIndex(points.length, () => points) : all
    },

    marksIn: (bounds: Bounds, zoom: number) =>
      shown.getClusters(bounds, zoom).map(({ id, properties, geometry }): Mark => {
        const [lng = 0, lat = 0] = geometry.coordinates
        const count = properties && 'point_count' in properties ? Number(properties.point_count) : 1
        return { id: Number(id), lng, lat, count, source: count > 1 ? undefined : sourceOf(Number(id)) }
      }),
    /** From which zoom on a mark falls apart. */
    zoomInto: (id: number) => shown.getClusterExpansionZoom(id),
  }
}
