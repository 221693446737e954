import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { client, openPage } from '@/census/data/testDatasets.testing'
import { toasts } from '@/core/page/toast'
import { useMapSources, type SourceChoice } from './useMapSources'

const pointsOf = (count: number, total = count) => ({
  rowIndex: new Uint32Array(count),
  lat: new Float64Array(count),
  lng: new Float64Array(count),
  labels: new Uint8Array(),
  total,
})
beforeEach(() => {
  openPage()
  toasts.splice(0)
})

function openMap(choice: Partial<SourceChoice>) {
  const sources = effectScope().run(() =>
    useMapSources({ types: ['Well'], ignoreDistance: false, distance: ['', '0'], ...choice }, 2),
  )
  if (!sources) throw new Error('The screen was closed already.')
  return sources
}

it('tells how many sources a full map leaves out', async () => {
  client.getMapPoints.mockResolvedValue(pointsOf(2, 5))
  const [wells] = await openMap({}).fetchChosen()

  expect(wells).toMatchObject({ datasetKey: 'Well:11', sourceType: 'Well' })
  expect(toasts.map(({ kind, text }) => [kind, text])).toEqual([['warning', 'تعداد 2 از 5 افزوده شد']])
})

it('shows the other types when one fails, and says which', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  client.acquire.mockRejectedValueOnce(new Error('Census file request failed: 404'))
  client.getMapPoints.mockResolvedValue(pointsOf(1))
  const sets = await openMap({ types: ['Aqueduct', 'Fount', 'Dam'] }).fetchChosen()

  expect(sets).toHaveLength(2)
  expect(toasts.map(({ text }) => text)).toEqual(['دریافت قنات با خطا مواجه شد'])
})

it('asks for sources near the device only once it is known where that is', async () => {
  client.getMapPoints.mockResolvedValue(pointsOf(1))
  await openMap({}).fetchChosen()

  expect(client.getMapPoints.mock.calls[0]?.[0]).toMatchObject({
    key: 'Well:11',
    location: undefined,
    distNum: [0, 10_000],
    maxResults: 2,
  })
})
