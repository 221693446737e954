/**
 * A land of its own for the stand-in server: a net of roads that the map tiles draw and the routes follow.
 * A point is a place as map tiles count it, by its share of the world's width and height from the north-west corner.
 */
export type Point = readonly [x: number, y: number]

export function pointOf(latitude: number, longitude: number): Point {
  const north = Math.asinh(Math.tan((latitude * Math.PI) / 180)) / Math.PI
  return [(longitude + 180) / 360, (1 - north) / 2]
}

export function placeOf([x, y]: Point) {
  const latitude = (Math.atan(Math.sinh(Math.PI * (1 - 2 * y))) * 180) / Math.PI
  return { latitude, longitude: x * 360 - 180 }
}

/** Roads, lanes and streets: how far they lie apart. */
export const gaps = { road: 2 ** -12, lane: 2 ** -15, street: 2 ** -17 }

/** How far east a road to the north runs at `y`; or how far south a road to the east runs at `x`. */
export const courseOf = (road: number, gap: number, at: number) =>
  gap * (road + 0.25 * Math.sin(at / gap / 1.3 + road * 2.4))

export function crossing(northward: number, eastward: number, gap: number): Point {
  let [x, y] = [northward * gap, eastward * gap]
  for (let round = 0; round < 9; round++) [x, y] = [courseOf(northward, gap, y), courseOf(eastward, gap, x)]
  return [x, y]
}
