import { Hono } from 'hono'
import { createRandom } from '../random'
import { villageName } from './places'
import { courseOf, crossing, gaps, type Point } from './roads'

const size = 256
const ground = '#f2efe6'
const fieldColors = [ground, ground, '#ece8d8', '#e3ebd3', '#d6e6c6']

/** `from` is the zoom from which on something is drawn. In the order in which they lie over each other. */
const nets = [
  { gap: 2 ** -10.3, from: 7, color: '#a5cfe3', widest: 26, isRiver: true },
  { gap: gaps.street, from: 15, color: '#ffffff', widest: 9 },
  { gap: gaps.lane, from: 12, color: '#ffffff', widest: 13 },
  { gap: gaps.road, from: 9, color: '#f8d48a', widest: 18 },
]
const fieldsFrom = 13
const villagesFrom = 11

/** A street map of a land that doesn't exist, the same at every request. */
function drawTile(zoom: number, column: number, row: number) {
  const share = 2 ** -zoom
  const pixel = ([x, y]: Point) =>
    [x / share - column, y / share - row].map(part => (part * size).toFixed(1)).join(' ')
  const path = (points: Point[]) => `M${points.map(pixel).join('L')}`

  /** The numbers of what lies `gap` apart and may touch the tile. */
  function numbers(tile: number, gap: number) {
    const first = Math.floor((tile * share) / gap) - 1
    const last = Math.ceil(((tile + 1) * share) / gap) + 1
    return Array.from({ length: last - first + 1 }, (_, index) => first + index)
  }
  const cells = (gap: number) =>
    numbers(column, gap).flatMap(x => numbers(row, gap).map(y => [x, y] as const))

  /** Places along the tile and a little beyond, so that a line ends outside. */
  const along = (tile: number) => Array.from({ length: 11 }, (_, step) => (tile + (step - 1) / 8) * share)

  function lines({ gap, from, color, widest, isRiver }: (typeof nets)[number]) {
    const eastward = numbers(row, gap).map(road => path(along(column).map(x => [x, courseOf(road, gap, x)])))
    const northward = numbers(column, gap).map(road => path(along(row).map(y => [courseOf(road, gap, y), y])))
    const course = [...eastward, ...(isRiver ? [] : northward)].join('')
    const width = Math.min(widest, 1.5 * 1.35 ** (zoom - from))
    return `<path d="${course}" stroke="#cfc8b8" stroke-width="${width + 1.5}"/>
<path d="${course}" stroke="${color}" stroke-width="${width}"/>`
  }

  function field(x: number, y: number) {
    const corners = [[x, y], [x + 1, y], [x + 1, y + 1], [x, y + 1]] as const // prettier-ignore
    const color = createRandom(x * 7 + y * 1013).pick(fieldColors)
    return `<path d="${path(corners.map(([x, y]) => crossing(x, y, gaps.lane)))}" fill="${color}"/>`
  }

  function village(x: number, y: number) {
    const random = createRandom(x * 31 + y * 7919)
    const place = [x, y].map(cell => (cell + random.between(0.2, 0.8)) * (gaps.road / 2))
    return `<text transform="translate(${pixel(place as [number, number])})">${villageName(random)}</text>`
  }

  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}">
<rect width="100%" height="100%" fill="${ground}"/>
${
  zoom < fieldsFrom
    ? ''
    : cells(gaps.lane)
        .map(([x, y]) => field(x, y))
        .join('')
}
<g fill="none">${nets
    .filter(({ from }) => zoom >= from)
    .map(lines)
    .join('')}</g>
<g font-family="sans-serif" font-size="13" text-anchor="middle" fill="#4a4438" stroke="#ffffff" stroke-width="3"
 paint-order="stroke">${
   zoom < villagesFrom
     ? ''
     : cells(gaps.road / 2)
         .map(([x, y]) => village(x, y))
         .join('')
 }</g>
</svg>`
}

export const tiles = new Hono().get('/:zoom{\\d+}/:column{\\d+}/:row{\\d+\\.svg}', c => {
  const { zoom, column, row } = c.req.param()
  return c.body(drawTile(Number(zoom), Number(column), parseInt(row)), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'max-age=86400',
  })
})
