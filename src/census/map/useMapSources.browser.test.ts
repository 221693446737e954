/*
 * Checks how the sources of a map are fetched, read again and reported, with a mocked dataset
 * client in place of real downloads. `openMap` runs `useMapSources` in an effect scope and notes
 * the types of each read in `shown`, so a case can follow what a map would have drawn and in which
 * order. Cases hold a dataset back by keeping the `resolve` of a promise as `deliver`, then change
 * the choice, the device's place or the screen before letting it through. The client, the location
 * store and `toasts` are shared, hence the preparation before each case.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { client, loadedDataset, openPage } from '@/census/data/testDatasets.testing'
import { toasts } from '@/core/page/toast'
import { useLocationStore } from '@/field/position/locationStore'
import { useMapSources, type SourceChoice } from './useMapSources'

/**
 * Without a `total` nothing counts as left out, so no warning appears.
 */
const pointsOf = (count: number, total = count) => ({
  rowIndex: new Uint32Array(count),
  lat: new Float64Array(count),
  lng: new Float64Array(count),
  labels: new Uint8Array(),
  total,
})
beforeEach(() => {
  openPage()
  // Emptied in place, because the module under test pushes to this same array.
  toasts.splice(0)
})

/** A map that shows what it can, each time it hears of something new. */
function openMap(given: Partial<SourceChoice>) {
  // Both bounds fall back here: '' becomes 0, and '0' counts as no upper bound, which gives
  // 10,000.
  const choice: SourceChoice = { types: ['Well'], ignoreDistance: false, distance: ['', '0'], ...given }
  // The watcher and computed values need a scope to belong to. At most 2 sources are asked for of
  // each dataset.
  const sources = effectScope().run(() => useMapSources(choice, 2))
  if (!sources) throw new Error('The screen was closed already.')
  const shown: string[] = []
  const show = async () => {
    const sets = await sources.readSources()
    shown.push(sets.map(({ sourceType }) => sourceType).join())
  }
  return { ...sources, choice, shown, show, fetchChosen: () => sources.fetchChosen(show) }
}

it('tells how many sources a full map leaves out', async () => {
  client.getMapPoints.mockResolvedValue(pointsOf(2, 5))
  const map = openMap({})
  await map.fetchChosen()

  expect((await map.readSources())[0]).toMatchObject({ datasetKey: 'Well:11', sourceType: 'Well' })
  expect(toasts.map(({ kind, text }) => [kind, text])).toEqual([['warning', 'تعداد 2 از 5 افزوده شد']])
})

it('shows the other types when one fails, and says which', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Datasets are acquired in the order of the types, so the one failure hits Aqueduct.
  client.acquire.mockRejectedValueOnce(new Error('Census file request failed: 404'))
  client.getMapPoints.mockResolvedValue(pointsOf(1))
  const map = openMap({ types: ['Aqueduct', 'Fount', 'Dam'] })
  await map.fetchChosen()

  // The names follow the order of the ticked types, not that of arrival.
  expect([map.shown.at(-1), map.missing.value]).toEqual(['Fount,Dam', ['Aqueduct']])
  expect(toasts.map(({ text }) => text)).toEqual(['دریافت قنات با خطا مواجه شد'])
  // The second round acquires Aqueduct alone, as the keys of the other two are kept.
  await map.fetchChosen()
  expect([map.shown.at(-1), map.missing.value]).toEqual(['Aqueduct,Fount,Dam', []])
})

it('misses nothing that a search has brought', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  client.acquire.mockRejectedValueOnce(new Error('Census file request failed: 404'))
  const map = openMap({})
  await map.fetchChosen()
  expect(map.missing.value).toEqual(['Well'])
  // Loading the dataset takes its type off the failed ones, and the search wants no other type.
  await map.fetchFiltered({ sourceType: 'Well', filterKey: 'study', filterValue: '6001' })
  expect(map.missing.value).toEqual([])
})

function findDevice(latitude: number) {
  const location = useLocationStore()
  location.Location = { ...location.Location, latitude, longitude: 59.6 }
  location.LocationKey++
}

it('asks for sources near the device only once it is known where that is', async () => {
  client.getMapPoints.mockResolvedValue(pointsOf(1))
  const map = openMap({})
  await map.fetchChosen()

  expect(client.getMapPoints.mock.calls[0]?.[0]).toMatchObject({
    key: 'Well:11',
    location: undefined,
    distNum: [0, 10_000],
    maxResults: 2,
  })
  // A read without a place is outdated only once there is a place to read around.
  expect(map.isOutdated.value).toBe(false)
  findDevice(36.3)
  expect(map.isOutdated.value).toBe(true)
  await map.readSources()
  expect(map.isOutdated.value).toBe(false)
})

it.each<[way: string, latitude: number, choice: Partial<SourceChoice>, isOutdated: boolean]>([
  ['a short way', 36.35, {}, false],
  ['a good part of the distance', 36.4, {}, true],
  ['a long way, where the distance does not count', 37, { ignoreDistance: true }, false],
])('after %s the sources around the device: %s', async (_, latitude, choice, isOutdated) => {
  client.getMapPoints.mockResolvedValue(pointsOf(1))
  findDevice(36.3)
  const map = openMap({ distance: ['0', '20'], ...choice })
  await map.fetchFiltered({ sourceType: 'Well', filterKey: 'study', filterValue: '6001' })
  await map.readSources()
  findDevice(latitude)
  expect(map.isOutdated.value).toBe(isOutdated)
  await map.readSources()

  expect(map.isOutdated.value).toBe(false)
  expect(client.getMapPoints.mock.lastCall?.[0]).toMatchObject({
    filterValue: '6001',
    location: { latitude, longitude: 59.6 },
  })
  // Reading again around a new place uses the dataset that is already here.
  expect(client.acquire).toHaveBeenCalledOnce()
})

it('says and asks nothing once its screen has closed', async () => {
  let deliver: (dataset: typeof loadedDataset) => void = () => {}
  client.acquire.mockReturnValueOnce(new Promise(resolve => (deliver = resolve)))
  const screen = effectScope()
  // The scope made in `openMap` becomes a child of this one, so stopping the screen stops it too.
  screen.run(() => openMap({}).fetchChosen())
  await vi.waitFor(() => expect(client.acquire).toHaveBeenCalledOnce(), 5000)
  screen.stop()
  expect(client.release.mock.calls).toEqual([['Well:11']])

  deliver(loadedDataset)
  // Nothing signals that a call was not made, so a late one gets 50 ms to show up.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect([client.getMapPoints.mock.calls, toasts]).toEqual([[], []])
})

it('limits all types alike, though the device finds itself while one is still on its way', async () => {
  client.getMapPoints.mockResolvedValue(pointsOf(1))
  let deliver: (dataset: typeof loadedDataset) => void = () => {}
  client.acquire
    .mockResolvedValueOnce(loadedDataset)
    .mockReturnValueOnce(new Promise(resolve => (deliver = resolve)))
  const fetching = openMap({ types: ['Samab', 'Well'] }).fetchChosen()
  // Both requests must be out before the device moves, or the place would be known from the start.
  await vi.waitFor(() => expect(client.acquire).toHaveBeenCalledTimes(2), 5000)
  findDevice(36.3)
  deliver(loadedDataset)
  await fetching

  // Once Well arrives, both types are read again with one shared filter; these are the two calls
  // of that read.
  const lastCalls = client.getMapPoints.mock.calls.slice(-2)
  expect(lastCalls.map(([{ location }]) => Boolean(location))).toEqual([true, true])
})

it.each<
  [change: string, step: (map: ReturnType<typeof openMap>) => unknown, then: string[], released: number]
>([
  ['is still ticked', () => {}, ['Well', 'Samab,Well'], 0],
  [
    'was unticked',
    map => {
      // Fetching again without Samab releases its pending request, which accounts for the one
      // release, and shows Well a second time at once.
      map.choice.types = ['Well']
      return map.fetchChosen()
    },
    ['Well', 'Well'],
    1,
  ],
  [
    'gave way to a search',
    async map => {
      // Well is here already, so the search only replaces what is wanted. Samab then belongs to an
      // older choice and is not shown when it comes.
      await map.fetchFiltered({ sourceType: 'Well', filterKey: 'study', filterValue: '6001' })
      return map.show()
    },
    ['Well', 'Well'],
    0,
  ],
])('shows a type at once, and a late one only if it %s', async (_, step, shown, released) => {
  client.getMapPoints.mockResolvedValue(pointsOf(1))
  let deliver: (dataset: typeof loadedDataset) => void = () => {}
  // Samab comes first among the types and gets this pending promise; Well gets the usual answer.
  client.acquire.mockReturnValueOnce(new Promise(resolve => (deliver = resolve)))
  const map = openMap({ types: ['Samab', 'Well'] })
  const fetching = map.fetchChosen()
  await expect.poll(() => map.shown.at(-1)).toBe('Well')
  expect(map.coming.value).toEqual(['Samab'])

  await step(map)
  deliver(loadedDataset)
  await fetching
  // The first `show` runs before any dataset is here and notes an empty string, which is dropped.
  expect(map.shown.filter(Boolean)).toEqual(shown)
  expect(map.coming.value).toEqual([])
  expect(client.release).toHaveBeenCalledTimes(released)
})
