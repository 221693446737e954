import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { roundText, toNumber } from '@/core/values/numbers'
import { getSpeed, type RatingRange } from '@/core/values/propellerRating'
import { noFlow, textOf, type RiverFlow } from './riverFlow'
import { atSurface, estimated, heights, onePoint, twoPoints, type VerticalRecord } from './verticalQuestions'

/** The points at which each method holds the propeller, by the ends of their field names. */
const points: CodeTable<readonly (readonly [name: '00' | '02' | '06' | '08', height: number])[]> = {
  [atSurface]: [['00', 0]],
  [onePoint]: [['06', heights['0.6']]],
  [twoPoints]: [
    ['02', heights['0.2']],
    ['08', heights['0.8']],
  ],
}

/** How fast the water runs at a vertical, from what the propeller told at its points. */
function calcSpeed(vertical: VerticalRecord, ranges: readonly RatingRange[]) {
  const depth = toNumber(vertical.depth)
  const factor = vertical.method === atSurface ? toNumber(vertical.factor) : 1
  const readings = (lookUp(points, vertical.method) ?? []).map(([point, height]) => {
    const revolutions = vertical[`n${point}`]
    const { speed, number, isOutside } = getSpeed(revolutions, vertical.time, ranges)
    const texts = {
      [`n${point}`]: roundText(toNumber(revolutions)),
      [`m${point}`]: number,
      [`h${point}`]: textOf(height * depth),
      [`v${point}`]: roundText(speed * factor),
    }
    return { speed: speed * factor, isOutside, texts }
  })
  return {
    speed: readings.reduce((sum, { speed }) => sum + speed / readings.length, 0),
    /** Whether the propeller turned in a way of which its rating says nothing. */
    isOutside: readings.some(({ isOutside }) => isOutside),
    texts: Object.assign({}, ...readings.map(({ texts }) => texts)) as Record<string, string>,
  }
}
type Reading = ReturnType<typeof calcSpeed>

/** A place across the river: how far from the one before it, how deep, and how fast the water runs there. */
interface Place {
  distance: number
  depth: number
  speed: number
}

/** Where the water begins and ends. Between it and the edge stands the wetted bank. */
const dryLand = { distance: 0, depth: 0, speed: 0, width: 0 }

/** The edge at which the gauging has ended, once its last vertical tells of it. */
function farEdge(verticals: readonly VerticalRecord[]): Place | undefined {
  const last = verticals.at(-1)
  const isReached = verticals.length > 2 && (last?.method === estimated || last?.last_section === 'بلی')
  if (!last || !isReached) return undefined
  return { distance: toNumber(last.last_distance), depth: toNumber(last.last_depth), speed: 0 }
}

/** Each place with the water between it and the one before it. `width` is that of the river so far. */
function crossRiver<Each extends Place>(places: readonly Each[], from: Place & { width: number } = dryLand) {
  let before = from
  return places.map(place => {
    const area = (place.distance / 2) * (before.depth + place.depth)
    const meanSpeed = (before.speed + place.speed) / 2
    const perimeter = Math.hypot(place.depth - before.depth, place.distance)
    const width = before.width + place.distance
    before = { ...place, width }
    return { ...place, width, area, meanSpeed, flow: area * meanSpeed, perimeter }
  })
}
type Segment = ReturnType<typeof crossRiver>[number]

function riverOf(segments: readonly Segment[]): RiverFlow {
  const sumOf = (part: 'flow' | 'area' | 'perimeter') =>
    segments.reduce((sum, segment) => sum + segment[part], 0)
  const width = segments.at(-1)?.width ?? 0
  return width ? { width, flow: sumOf('flow'), area: sumOf('area'), perimeter: sumOf('perimeter') } : noFlow
}

/** What the list shows of a vertical and of the water before it. */
const segmentTexts = (segment: Segment) => ({
  distance: textOf(segment.distance),
  water_width: textOf(segment.width),
  depth: roundText(segment.depth),
  v: textOf(segment.speed),
  vm: textOf(segment.meanSpeed),
  a: textOf(segment.area, 4),
  f: textOf(segment.flow, 4),
  p: textOf(segment.perimeter),
})

/** The same of the far edge, with the bank behind it. */
const endTexts = (segment: Segment) => ({
  last_distance: textOf(segment.distance),
  last_depth: roundText(segment.depth),
  water_width: textOf(segment.width),
  vl: textOf(segment.meanSpeed),
  al: textOf(segment.area, 4),
  fl: textOf(segment.flow, 4),
  pl: textOf(segment.perimeter + segment.depth),
})

/** The speed at each vertical. Where none could be measured, it is a share of that at the one beside it. */
function speedsOf(verticals: readonly VerticalRecord[], readings: readonly Reading[]) {
  const measuredAt = (index: number) => readings[index]?.speed ?? 0
  return verticals.map(({ method, start_factor, end_factor }, index) => {
    if (method !== estimated) return measuredAt(index)
    return index === 1 ? toNumber(start_factor) * measuredAt(2) : toNumber(end_factor) * measuredAt(index - 1)
  })
}

/** Adds up a river from its verticals, from edge to edge. */
export function gaugeRiver(verticals: readonly VerticalRecord[], ranges: readonly RatingRange[]) {
  const readings = verticals.map(vertical => calcSpeed(vertical, ranges))
  const speeds = speedsOf(verticals, readings)
  const places = verticals.map((vertical, index) => ({
    texts: { ...vertical, ...readings[index]?.texts },
    isOutside: readings[index]?.isOutside ?? false,
    distance: toNumber(vertical.distance),
    depth: toNumber(vertical.depth),
    speed: speeds[index] ?? 0,
  }))
  const crossed = crossRiver(places)
  const edge = farEdge(verticals)
  const ending = edge ? crossRiver([edge, dryLand], crossed.at(-1)) : []
  const segments = [...crossed, ...ending]

  return {
    rows: crossed.map(({ texts, isOutside, ...segment }) => ({
      texts: { ...texts, ...segmentTexts(segment) },
      isOutside,
    })),
    /** Of the far edge, once the gauging has reached it. */
    end: ending[0] && endTexts(ending[0]),
    river: riverOf(segments),
    /** From edge to edge the distance from the start, and the depth there. */
    profile: [dryLand, ...segments].map(({ width, depth }) => [width, depth] as const),
  }
}

export type Gauging = ReturnType<typeof gaugeRiver>
