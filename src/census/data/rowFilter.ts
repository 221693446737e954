import { cellText } from '@/census/fields/cells'
import { geoDistance } from '@/core/values/geometry'
import { testByRow, valuesByRow } from './column'
import type { Dataset } from './dataset'
import { filterValues } from './filterValues'

/** Which sources of a dataset are meant. What is left out filters nothing. */
export interface RowFilter {
  filterKey?: string
  /** "all" filters nothing either. */
  filterValue?: string | null
  /** Codes of study areas. */
  studyFilters?: string[]
  /** The middle of the ring in which sources must lie. */
  location?: { latitude: number; longitude: number }
  /** The ring's bounds in kilometres; no upper one for 0. */
  distNum?: [from: number | string, to: number | string]
  ignoreDistance?: boolean
}

type RowTest = (row: number) => boolean | undefined
const never: RowTest = () => false

function valueTest(dataset: Dataset, { filterKey, filterValue }: RowFilter): RowTest | undefined {
  if (!filterKey || !filterValue || filterValue === 'all') return
  const values = filterValues(dataset, filterKey)
  return values ? testByRow(values, value => value === filterValue) : never
}

function studyTest(dataset: Dataset, { studyFilters = [] }: RowFilter): RowTest | undefined {
  if (!studyFilters.length) return
  const areas = new Set(studyFilters.filter(Boolean))
  const cells = dataset.map('study', cellText)
  return cells ? testByRow(cells, area => areas.has(area)) : never
}

/** Latitude and longitude of each row, under whichever name the dataset has them. */
export function positions(dataset: Dataset) {
  const latitudes = dataset.numbers('lat') ?? dataset.numbers('latitude')
  const longitudes = dataset.numbers('lng') ?? dataset.numbers('longitude')
  return latitudes && longitudes && { latitude: valuesByRow(latitudes), longitude: valuesByRow(longitudes) }
}

/** A degree of latitude is longer than so many kilometres. */
const degree = 111

function ringTest(dataset: Dataset, { location, distNum, ignoreDistance }: RowFilter): RowTest | undefined {
  const middle = location && { latitude: Number(location.latitude), longitude: Number(location.longitude) }
  if (ignoreDistance || !distNum || !middle) return
  if (!Number.isFinite(middle.latitude + middle.longitude)) return
  const place = positions(dataset)
  if (!place) return never

  const from = Number(distNum[0]) || 0
  const to = Number(distNum[1]) || Infinity
  return row => {
    const latitude = place.latitude(row) ?? NaN
    if (!(Math.abs(latitude - middle.latitude) * degree <= to)) return false // spares most of them the rest
    const distance = geoDistance(middle.latitude, middle.longitude, latitude, place.longitude(row) ?? NaN)
    return distance >= from && distance <= to
  }
}

/** Tells of each row whether it passes the filter. */
export function rowFilter(dataset: Dataset, filter: RowFilter): RowTest {
  const tests = [valueTest, studyTest, ringTest].flatMap(make => make(dataset, filter) ?? [])
  return row => tests.every(test => test(row))
}

export function countRows({ count }: Dataset, passes: RowTest) {
  let passing = 0
  for (let row = 0; row < count; row++) if (passes(row)) passing++
  return passing
}
