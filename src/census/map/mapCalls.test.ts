/*
 * Calls the functions of a map directly, without a worker, and lets a stubbed fetch serve the
 * layer file. openMap opens a layer of two neighbouring counties and a line, then holds five
 * sources of two types. The tests look at marks, at the sources inside a county, at values by
 * place and at tiles, mostly through what `marks` and `inspect` give back.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createMapCalls } from './mapCalls'
import type { PointSet } from './points'

/**
 * One closed ring: the last corner repeats the first, as GeoJSON asks of a polygon.
 */
const square = (west: number, south: number, size = 1) => [
  [
    [west, south],
    [west + size, south],
    [west + size, south + size],
    [west, south + size],
    [west, south],
  ],
]
const area = (coordinates: number[][][], properties: object = {}) => ({
  type: 'Feature',
  properties,
  geometry: { type: 'Polygon', coordinates },
})
/**
 * The position in this list becomes the id of a feature. 0 and 1 share the border at 60 degrees
 * east, and 2 is a line along the border of 0.
 */
const counties = [
  area(square(59, 36), { city: 'مشهد', city_code: '1101' }),
  area(square(60, 36), { city: 'سرخس', city_code: '1109' }),
  { type: 'Feature', properties: {}, geometry: { type: 'LineString', coordinates: square(59, 36)[0] } },
]

/**
 * Rows count from 10 but labels from 0, so mixing up row and position would show. Places come
 * latitude first here, unlike the bounds and the squares.
 */
const points = (sourceType: PointSet['sourceType'], places: [lat: number, lng: number][]): PointSet => ({
  datasetKey: `${sourceType}:11`,
  sourceType,
  rowIndex: Uint32Array.from(places, (_, row) => 10 + row),
  lat: Float64Array.from(places, ([lat]) => lat),
  lng: Float64Array.from(places, ([, lng]) => lng),
  labels: new TextEncoder().encode(places.map((_, row) => `${sourceType} ${row}`).join('\n')),
  total: places.length,
})
const iran = { bounds: [44, 25, 64, 40] as [number, number, number, number] }

const hold = (calls: ReturnType<typeof createMapCalls>) =>
  calls.hold({
    sets: [
      points('Well', [
        [36.5, 59.5],
        [36.5001, 59.5],
        [36.2, 60.9],
      ]),
      points('Aqueduct', [
        [36, 59],
        [38, 59],
      ]),
    ],
  })

async function openMap(features: object[] = counties) {
  vi.stubGlobal('fetch', async () => Response.json({ type: 'FeatureCollection', features }))
  const calls = createMapCalls()
  await calls.openLayer({ layer: 'city', url: '/layers/city/11.geojson' })
  const bounds = hold(calls)
  // Zoom 20 is beyond the last zoom that clusters, 16, so each source is its own mark and the
  // marks count the sources.
  const countShown = () => calls.marks({ ...iran, zoom: 20 }).length
  return { calls, bounds, countShown }
}
afterEach(() => void vi.unstubAllGlobals())

it('draws close sources as one mark, and single ones with what they are', async () => {
  const { calls, bounds } = await openMap()
  expect(bounds).toEqual([59, 36, 60.9, 38])

  const marks = calls.marks({ ...iran, zoom: 12 })
  // The two wells that lie 0.0001 degrees apart, about 11 metres, share a mark, so five sources
  // give four.
  expect(marks.map(({ count }) => count).sort()).toEqual([1, 1, 1, 2])
  expect(marks.find(({ lat }) => Math.abs(lat - 38) < 0.001)?.source).toEqual({
    datasetKey: 'Aqueduct:11',
    sourceType: 'Aqueduct',
    rowIndex: 11,
    label: 'Aqueduct 1',
  })
  const pair = marks.find(({ count }) => count === 2)
  expect(calls.zoomInto({ id: pair?.id ?? 0 })).toBeGreaterThan(12)
})

it('counts the sources in a county by type, its border included, and shows only those', async () => {
  const { calls, countShown } = await openMap()
  // The aqueduct at 59, 36 sits on a corner of the county and counts; the well at 60.9 lies in the
  // next one.
  expect(calls.inspect({ layer: 'city', id: 0 })).toEqual({
    bounds: [59, 36, 60, 37],
    counts: [
      ['Well', 2],
      ['Aqueduct', 1],
    ],
  })
  calls.showInside()
  expect(countShown()).toBe(3)

  // After a drive, or with a type that came late.
  calls.hold({
    sets: [
      points('Fount', [
        [36.5, 59.5],
        [36.5, 60.5],
      ]),
    ],
  })
  // `hold` puts the new sources to the test of the county asked about before: 59.5 lies in it,
  // 60.5 doesn't.
  expect([countShown(), calls.countInside()]).toEqual([1, [['Fount', 1]]])
  // Closing the layer drops its file, but the test of the county still has its feature, so three
  // of the five sources show again.
  calls.closeLayer({ layer: 'city' })
  hold(calls)
  expect(countShown()).toBe(3)
  calls.showAll()
  expect(countShown()).toBe(5)

  // Without the layer `inspect` would give empty counts anyway, and the line would prove nothing.
  await calls.openLayer({ layer: 'city', url: '/layers/city/11.geojson' })
  expect(calls.inspect({ layer: 'city', id: 2 }).counts).toEqual([]) // nothing lies in a line
})

it('tells which county a place lies in', async () => {
  // The first area covers the same square but has no code; the search has to pass over it to reach
  // '1101'.
  const { calls } = await openMap([area(square(59, 36)), ...counties])
  const codeAt = (lng: number, lat: number) =>
    calls.valueAt({ url: '/layers/city/11.geojson', lng, lat, property: 'city_code' })

  expect(await codeAt(59.5, 36.5)).toBe('1101')
  expect(await codeAt(60.5, 36.5)).toBe('1109')
  expect(await codeAt(51, 35)).toBeUndefined()
})

it('cuts a layer into tiles whose corners lie where the map has them', async () => {
  const { calls } = await openMap()
  const [part] = calls.tile({ layer: 'city', at: [0, 0, 0] })

  expect(part).toMatchObject({ id: 0, isArea: true, properties: { city: 'مشهد' } })
  const metresEast = (59 / 180) * 20_037_508
  // Even positions in `flat` are metres east. This tile spans the whole world in 4096 steps of
  // about 9,784 metres, so the tolerance is some two steps.
  expect(Math.abs(Math.min(...(part?.flat.filter((_, at) => at % 2 === 0) ?? [])) - metresEast)).toBeLessThan(
    20_000,
  )
})

it('fails on a layer without features', async () => {
  // The response itself is ok, so the error comes from reading the file and not from the status.
  vi.stubGlobal('fetch', async () => Response.json({ error: 'none' }))
  await expect(createMapCalls().openLayer({ layer: 'city', url: '/layers/city/11.geojson' })).rejects.toThrow(
    'The layer file holds no features.',
  )
})
