/*
 * Draws map tiles as SVG by arithmetic alone. The route takes look, zoom, column and row from the
 * address, and `drawTile` works out which fields, lines and villages may touch that square.
 * Positions are shares of the world's width until `pixel` turns them into pixels of the tile.
 * Colours and names are seeded by the numbers of their cell, so neighbouring tiles and other zooms
 * agree without any stored state.
 */
import { Hono } from 'hono'
import { createRandom } from '../random'
import { refuse } from '../refusals'
import { villageName } from './places'
import { courseOf, crossing, gaps, type Point } from './roads'

const size = 256

interface Look {
  ground: string
  fields: string[]
  river: string
  street: string
  road: string
  edge: string
}
const looks = {
  streets: {
    ground: '#f2efe6',
    fields: ['#f2efe6', '#f2efe6', '#ece8d8', '#e3ebd3', '#d6e6c6'],
    river: '#a5cfe3',
    street: '#ffffff',
    road: '#f8d48a',
    edge: '#cfc8b8',
  },
  towns: {
    ground: '#e9eef3',
    fields: ['#e9eef3', '#e9eef3', '#e0e7ee'],
    river: '#8fb9dd',
    street: '#ffffff',
    road: '#ffffff',
    edge: '#b4c0cd',
  },
  satellite: {
    ground: '#5b6a45',
    fields: ['#5b6a45', '#6f7a4c', '#4a5f40', '#84794f', '#42573c'],
    river: '#2d5468',
    street: '#a39c84',
    road: '#b9b29a',
    edge: '#5b5a48',
  },
  terrain: {
    ground: '#e4e8cd',
    fields: ['#e4e8cd', '#dbe0bb', '#e6d9ae', '#dcc48f', '#cfdca8'],
    river: '#7fb4d6',
    street: '#f7f4e6',
    road: '#e8c98b',
    edge: '#b9a77c',
  },
} satisfies Record<string, Look>

/** `from` is the zoom from which on something is drawn. In the order in which they lie over each other. */
const nets = [
  { gap: 2 ** -10.3, from: 7, part: 'river', widest: 26 },
  { gap: gaps.street, from: 15, part: 'street', widest: 9 },
  { gap: gaps.lane, from: 12, part: 'street', widest: 13 },
  { gap: gaps.road, from: 9, part: 'road', widest: 18 },
] as const
/**
 * At this zoom a field is about 64 pixels wide, four to a side of the tile, and so is a village's
 * cell at zoom 11. One zoom less would halve that and multiply what has to be drawn.
 */
const fieldsFrom = 13
const villagesFrom = 11

/** A map of a land that doesn't exist, the same at every request. */
function drawTile(look: Look, zoom: number, column: number, row: number) {
  const share = 2 ** -zoom
  // At zoom 1 and column 1, an x of 0.75 gives 0.75 / 0.5 - 1 = 0.5, which is pixel 128. Points
  // outside the tile fall below 0 or above 256 and are cut off by the picture's edge.
  const pixel = ([x, y]: Point) =>
    [x / share - column, y / share - row].map(part => (part * size).toFixed(1)).join(' ')
  const path = (points: Point[]) => `M${points.map(pixel).join('L')}`

  /** The numbers of what lies `gap` apart and may touch the tile. */
  function numbers(tile: number, gap: number) {
    // One more on either side, because a course swings up to a quarter of its gap away from its
    // number. At zoom 12 the tile is one road gap wide, so column 5 gets the roads 4 to 7.
    const first = Math.floor((tile * share) / gap) - 1
    const last = Math.ceil(((tile + 1) * share) / gap) + 1
    return Array.from({ length: last - first + 1 }, (_, index) => first + index)
  }
  const cells = (gap: number) =>
    numbers(column, gap).flatMap(x => numbers(row, gap).map(y => [x, y] as const))

  /** Places along the tile and a little beyond, so that a line ends outside. */
  const along = (tile: number) => Array.from({ length: 11 }, (_, step) => (tile + (step - 1) / 8) * share)

  // Puts a whole net into one path and strokes it twice, first wider in the edge colour, then in
  // its own. So the edges of one road never cut across another of the same net. A road is 1.5 wide
  // at zoom 9, about 3.7 at zoom 12 and at most 18.
  function lines({ gap, from, part, widest }: (typeof nets)[number]) {
    const eastward = numbers(row, gap).map(road => path(along(column).map(x => [x, courseOf(road, gap, x)])))
    const northward = numbers(column, gap).map(road => path(along(row).map(y => [courseOf(road, gap, y), y])))
    const course = [...eastward, ...(part === 'river' ? [] : northward)].join('')
    const width = Math.min(widest, 1.5 * 1.35 ** (zoom - from))
    return `<path d="${course}" stroke="${look.edge}" stroke-width="${width + 1.5}"/>
<path d="${course}" stroke="${look[part]}" stroke-width="${width}"/>`
  }

  // The corners are crossings of lanes, so fields meet without gaps. The seed comes from the cell,
  // not the tile, which keeps the colour when a field spans two tiles.
  function field(x: number, y: number) {
    const corners = [[x, y], [x + 1, y], [x + 1, y + 1], [x, y + 1]] as const // prettier-ignore
    const color = createRandom(x * 7 + y * 1013).pick(look.fields)
    return `<path d="${path(corners.map(([x, y]) => crossing(x, y, gaps.lane)))}" fill="${color}"/>`
  }

  function village(x: number, y: number) {
    const random = createRandom(x * 31 + y * 7919)
    // Stays in the middle three fifths of the cell, to hold neighbouring names apart. The place is
    // drawn before the name; swapping them would change both.
    const place = [x, y].map(cell => (cell + random.between(0.2, 0.8)) * (gaps.road / 2))
    return `<text transform="translate(${pixel(place as [number, number])})">${villageName(random)}</text>`
  }

  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}">
<rect width="100%" height="100%" fill="${look.ground}"/>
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

/**
 * Asks for own keys, so that an inherited name such as `toString` is not taken for a look.
 */
const isLook = (name: string): name is keyof typeof looks => Object.hasOwn(looks, name)

export const tiles = new Hono().get('/:look/:zoom{\\d+}/:column{\\d+}/:row{\\d+\\.svg}', c => {
  // `row` still carries its ending; `parseInt` stops at the dot and makes 12 of `12.svg`.
  const { look, zoom, column, row } = c.req.param()
  if (!isLook(look)) refuse(404)
  return c.body(drawTile(looks[look], Number(zoom), Number(column), parseInt(row)), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'max-age=86400',
  })
})
