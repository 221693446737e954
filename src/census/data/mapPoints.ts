import { cellText } from '@/census/fields/cells'
import { isValidSourceCoordinate } from '@/census/fields/position'
import { valuesByRow } from './column'
import type { Dataset } from './dataset'
import { positions, rowFilter, type RowFilter } from './rowFilter'

export interface PointsWanted extends RowFilter {
  /** Most points to give; all of them if it isn't told. */
  maxResults?: number
}

/** Sources on a map, each with its row. All of it are arrays of numbers, which cross to another thread at once. */
export interface MapPoints {
  rowIndex: Uint32Array<ArrayBuffer>
  lat: Float64Array<ArrayBuffer>
  lng: Float64Array<ArrayBuffer>
  /** A text with one line for each source, in UTF-8. */
  labels: Uint8Array<ArrayBuffer>
  /** How many sources there are to show, should `maxResults` have cut the list. */
  total: number
}

const labelColumns = ['name', 'owner', 'class', 'village']

/** What a source is called on a map. */
function labelsOf(dataset: Dataset) {
  const columns = labelColumns.flatMap(column => {
    const texts = dataset.map(column, cell => cellText(cell).replace(/\s+/g, ' '))
    return texts ? [valuesByRow(texts)] : []
  })
  return (row: number) => {
    for (const column of columns) if (column(row)) return column(row)
  }
}

/** The sources that pass the filter and lie somewhere. */
export function mapPoints(dataset: Dataset, { maxResults = 0, ...filter }: PointsWanted): MapPoints {
  const place = positions(dataset)
  const passes = rowFilter(dataset, filter)
  const most = maxResults > 0 ? Math.min(maxResults, dataset.count) : dataset.count
  const [rowIndex, lat, lng] = [new Uint32Array(most), new Float64Array(most), new Float64Array(most)]
  const labels: string[] = []
  const labelOf = labelsOf(dataset)

  let total = 0
  for (let row = 0; place && row < dataset.count; row++) {
    const [latitude, longitude] = [place.latitude(row) ?? NaN, place.longitude(row) ?? NaN]
    if (!isValidSourceCoordinate(latitude, longitude) || !passes(row)) continue
    if (total < most) {
      rowIndex[total] = row
      lat[total] = latitude
      lng[total] = longitude
      labels.push(labelOf(row) ?? '')
    }
    total++
  }
  const found = labels.length
  return {
    rowIndex: rowIndex.slice(0, found),
    lat: lat.slice(0, found),
    lng: lng.slice(0, found),
    labels: new TextEncoder().encode(labels.join('\n')),
    total,
  }
}
