import { Hono } from 'hono'
import { distanceText, geoDistance } from '@/core/values/geometry'
import { createRandom } from '../random'
import { refuse } from '../refusals'
import { villageName } from './places'
import { courseOf, crossing, gaps, placeOf, pointOf, type Point } from './roads'

const kilometresPerHour = 45

interface Stretch {
  name: string
  instruction: string
  points: Point[]
}

/** Five decimals, each number as its step from the one before, in letters of five bits. */
function polyline(points: Point[]) {
  const last = [0, 0]
  return points
    .flatMap(point => {
      const { latitude, longitude } = placeOf(point)
      return [latitude, longitude].map((degrees, axis) => {
        const value = Math.round(degrees * 1e5)
        const step = value - (last[axis] ?? 0)
        last[axis] = value
        return letters(step < 0 ? ~(step << 1) : step << 1)
      })
    })
    .join('')
}
function letters(bits: number): string {
  return bits < 32
    ? String.fromCharCode(bits + 63)
    : String.fromCharCode((bits & 31) + 95) + letters(bits >> 5)
}

function stepsBetween(from: number, to: number) {
  return Array.from({ length: 25 }, (_, step) => from + ((to - from) * step) / 24)
}

/** North or south on the road next to the start, then east or west on the one next to the goal. */
function drive(from: Point, to: Point, gap: number): Stretch[] {
  const northward = Math.round(from[0] / gap)
  const eastward = Math.round(to[1] / gap)
  const [x, y] = crossing(northward, eastward, gap)
  const [first, second] = [northward, eastward].map(road => `جاده ${villageName(createRandom(road))}`) as [
    string,
    string,
  ]

  return [
    {
      name: first,
      instruction: `در ${first} حرکت کنید`,
      points: [from, ...stepsBetween(from[1], y).map((at): Point => [courseOf(northward, gap, at), at])],
    },
    {
      name: second,
      instruction: `وارد ${second} شوید`,
      points: stepsBetween(x, to[0]).map((at): Point => [at, courseOf(eastward, gap, at)]),
    },
    { name: '', instruction: 'به مقصد رسیدید', points: [[to[0], courseOf(eastward, gap, to[0])], to] },
  ]
}

const mirrored = ([x, y]: Point): Point => [y, x]

/** The net of roads looks the same from both sides, so the other way round is the same drive in a mirror. */
function driveOtherWay(from: Point, to: Point, gap: number) {
  const stretches = drive(mirrored(from), mirrored(to), gap)
  return stretches.map(stretch => ({ ...stretch, points: stretch.points.map(mirrored) }))
}

function kilometresAlong(points: Point[]) {
  const places = points.map(placeOf)
  return places.slice(1).reduce((sum, to, index) => {
    const from = places[index] ?? to
    return sum + geoDistance(from.latitude, from.longitude, to.latitude, to.longitude)
  }, 0)
}

function cost(kilometres: number) {
  const minutes = Math.ceil((kilometres / kilometresPerHour) * 60)
  return {
    distance: { value: Math.round(kilometres * 1000), text: distanceText(kilometres) },
    duration: { value: minutes * 60, text: `${minutes} دقیقه` },
  }
}

function route(stretches: Stretch[]) {
  const steps = stretches.map(({ name, instruction, points }) => {
    const start = placeOf(points[0] as Point)
    return {
      name,
      instruction,
      polyline: polyline(points),
      start_location: [start.longitude, start.latitude],
      ...cost(kilometresAlong(points)),
    }
  })
  const summary = stretches
    .map(({ name }) => name)
    .filter(Boolean)
    .join(' - ')
  return { legs: [{ summary, steps, ...cost(kilometresAlong(stretches.flatMap(({ points }) => points))) }] }
}

function readPoint(place = '') {
  const [latitude = NaN, longitude = NaN] = place.split(',').map(Number)
  if (Number.isNaN(latitude + longitude)) refuse(400)
  return pointOf(latitude, longitude)
}

/** The outside routing service: two ways from here to there, along the roads of the map tiles. */
export const directions = new Hono().get('/direction', c => {
  if (!/^\w{7}\.[\da-f]{32}$/.test(c.req.header('Api-Key') ?? '')) refuse(401)
  const from = readPoint(c.req.query('origin'))
  const to = readPoint(c.req.query('destination'))

  const distance = kilometresAlong([from, to]) / 32_000 // of the way around the world
  const gap = Object.values(gaps).find(gap => gap < distance) ?? gaps.street
  return c.json({ routes: [drive(from, to, gap), driveOtherWay(from, to, gap)].map(route) })
})
