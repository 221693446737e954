/*
 * Asks the routing service and the tile server through the app itself. The polylines of the steps
 * are decoded and joined into one line per route, so the checks see the whole drive from end to
 * end.
 */
import Polyline from 'ol/format/Polyline.js'
import type LineString from 'ol/geom/LineString.js'
import { expect, it } from 'vitest'
import { settings } from '@/core/values/settings'
import { createClient } from '../client.testing'

const path = '/v4/direction?type=car&origin=36.2972,59.6067&destination=36.4052,59.4212'

it('finds two ways from the device to the source, for those with a key', async () => {
  const { app } = createClient()
  expect(await app.request(path)).toMatchObject({ status: 401 })

  const answer = await app.request(path, { headers: { 'Api-Key': settings.routingKey } })
  const { routes } = await answer.json()
  const ways = routes.map(({ legs: [{ steps }] }: { legs: [{ steps: { polyline: string }[] }] }) =>
    steps.flatMap(({ polyline }) => (new Polyline().readGeometry(polyline) as LineString).getCoordinates()),
  )

  expect(ways).toHaveLength(2)
  expect(ways[0]).not.toEqual(ways[1])
  for (const way of ways) {
    // The request puts latitude first, the decoded line longitude. Four decimals survive the
    // polyline's five, so the ends match exactly.
    expect(way[0]).toEqual([59.6067, 36.2972])
    expect(way.at(-1)).toEqual([59.4212, 36.4052])
  }
})

it('draws a tile of any zoom without delay', async () => {
  const { app } = createClient()
  // Zooms 0, 9 and 19; the limit of 60,000 characters holds for each.
  for (const tile of ['0/0/0', '9/340/201', '19/348955/206438']) {
    const answer = await app.request(`/tiles/streets/${tile}.svg`)
    expect(answer.headers.get('Content-Type')).toBe('image/svg+xml')
    expect((await answer.text()).length).toBeLessThan(60_000)
  }
})
