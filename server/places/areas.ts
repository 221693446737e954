import { CountyNames } from '@/core/tables/counties'
import { ProvinceCentres } from '@/census/fields/provinceCentres'
import { crossing, placeOf, pointOf } from './roads'

/** A field of the net of borders: how many lie west and north of it. */
export type Cell = readonly [x: number, y: number]
/** As map files have it. */
export type Position = [longitude: number, latitude: number]

/** How far the borders of a county lie apart, by share of the world's width. */
export const countySize = 2 ** -10

function cellAt(latitude: number, longitude: number, size = countySize): Cell {
  const [x, y] = pointOf(latitude, longitude)
  return [Math.floor(x / size), Math.floor(y / size)]
}

/** The border around a block of so many cells each way. Neighbours share theirs. */
export function borderOf([west, north]: Cell, size = countySize, count = 1): Position[] {
  const steps = Array.from({ length: count }, (_, step) => step)
  const corners: Cell[] = [
    ...steps.map((step): Cell => [west + step, north]),
    ...steps.map((step): Cell => [west + count, north + step]),
    ...steps.map((step): Cell => [west + count - step, north + count]),
    ...steps.map((step): Cell => [west, north + count - step]),
    [west, north],
  ]
  return corners.map(([x, y]) => {
    const { latitude, longitude } = placeOf(crossing(x, y, size))
    return [Number(longitude.toFixed(5)), Number(latitude.toFixed(5))]
  })
}

const centreOf = (province: string) => ProvinceCentres[province] ?? { latitude: 36.3, longitude: 59.6 }

/** So many cells on each side of the one with the province's centre. */
export const reach = 3

/** The cells of a province, the one with its centre first. */
export function cellsOf(province: string): Cell[] {
  const { latitude, longitude } = centreOf(province)
  const [x, y] = cellAt(latitude, longitude)
  const offsets = Array.from({ length: 2 * reach + 1 }, (_, step) => step - reach)
  return offsets
    .flatMap(east => offsets.map(south => [east, south] as const))
    .toSorted((one, other) => Math.hypot(...one) - Math.hypot(...other))
    .map(([east, south]) => [x + east, y + south])
}

/** The counties of a province with their cells; the remote ones have several. */
export function countiesOf(province: string) {
  const codes = Object.keys(CountyNames).filter(code => code.startsWith(province))
  return cellsOf(province).map((cell, place) => ({
    cell,
    code: codes[Math.min(place, codes.length - 1)] ?? '',
  }))
}

/** The middle of a county; that of the first is the province's own. */
export function townOf(province: string, place: number, cell: Cell) {
  const [x, y] = cell
  return place ? placeOf([(x + 0.5) * countySize, (y + 0.5) * countySize]) : centreOf(province)
}
