/*
 * Times two things about a map with 100,000 made-up sources: how long the first marks take, and
 * how long the page is blocked while they load and the map zooms. Both figures open a real map
 * through `openMap`, which returns once an empty map is drawn, so that setup stays out of the
 * measurement. Its `show` then hands the points to the worker, asks for marks and draws them.
 */
import Supercluster from 'supercluster'
import { createPinia, setActivePinia } from 'pinia'
import { cleanup, render } from 'vitest-browser-vue'
import { defineComponent, h } from 'vue'
import { elapsed, figure, longestBlock, onSlowPhone } from '@/benchmark.testing'
import { sleep } from '@/core/values/sleep'
import MapBox from '@/field/map/MapBox.vue'
import { useMap } from '@/field/map/useMap'
import '@/ui/styles/index.css'
import type { PointSet } from './points'
import { useMapWorker } from './useMapWorker'
import { useSourceMarks } from './useSourceMarks'

const count = 100_000
/** Crowded around the towns, as sources are. */
const near = (middle: number, town: number) =>
  middle + (town % 7) * 0.3 + (Math.random() - Math.random()) ** 3
/**
 * The remainders by 30 and 31 share no factor, so latitude and longitude take their towns
 * independently: 49 centres, not a diagonal. Row 8 lies around 35 + 1 × 0.3 = 35.3.
 */
const lat = Float64Array.from({ length: count }, (_, at) => near(35, at % 30))
const lng = Float64Array.from({ length: count }, (_, at) => near(58, at % 31))
const labels = new TextEncoder().encode(Array.from(lat, (_, row) => `علی کریمی ${row}`).join('\n'))
/** They change hands, so each map needs its own. */
const wells = (): PointSet => ({
  datasetKey: 'Well:11',
  sourceType: 'Well',
  rowIndex: Uint32Array.from(lat, (_, row) => row),
  lat: lat.slice(),
  lng: lng.slice(),
  labels: labels.slice(),
  total: count,
})

/** A map that is open and drawn, and the first answer of its worker. */
async function openMap() {
  setActivePinia(createPinia())
  let parts: { street: ReturnType<typeof useMap>; worker: ReturnType<typeof useMapWorker> } | undefined
  let marks: ReturnType<typeof useSourceMarks> | undefined
  await render(
    defineComponent(() => {
      const street = useMap()
      const worker = useMapWorker()
      parts = { street, worker }
      marks = useSourceMarks(street, worker)
      return () =>
        h('div', { style: 'position: relative; block-size: 700px' }, h(MapBox, { map: street.map }))
    }),
  )
  if (!parts || !marks) throw new Error('The map did not open.')
  const { street, worker } = parts
  const { drawMarks } = marks
  street.map.getLayers().removeAt(0) // nobody serves the base map here
  street.view.setZoom(9)
  await drawMarks()
  street.map.renderSync()
  // Copied before any clock starts. The buffers go to the worker, so `show` can run only once for
  // each opened map.
  const sets = [wells()]
  return {
    street,
    async show() {
      await worker('hold', { sets })
      await drawMarks()
      // Draws right away, so the time includes the drawing and not a wait for the next frame.
      street.map.renderSync()
    },
  }
}

figure('100,000 sources to their first marks', {
  async reached() {
    const { show } = await openMap()
    const time = await elapsed(show)
    cleanup()
    return time
  },
  floor() {
    const features = Array.from(lat, (latitude, at) => ({
      type: 'Feature' as const,
      properties: {},
      geometry: { type: 'Point' as const, coordinates: [lng[at] ?? 0, latitude] },
    }))
    // Only the clustering is timed; the features were built before.
    return elapsed(() => new Supercluster({ radius: 60, extent: 256, maxZoom: 16 }).load(features))
  },
  limit: 1.5,
})

figure('longest block while they load and the map zooms, four times slowed', {
  async reached() {
    const { street, show } = await openMap()
    const longest = await onSlowPhone(() =>
      longestBlock(async () => {
        await show()
        for (const zoom of [10, 12, 14, 11, 8]) {
          street.flyTo({ zoom })
          // Leaves each flight time to move and redraw while blocks are still being measured.
          await sleep(700)
        }
      }),
    )
    cleanup()
    return longest
  },
  floor: 50,
  limit: 1,
})
