import { computed, shallowRef } from 'vue'
import type { HearShare } from '@/census/data/datasetFiles'
import type { RowFilter } from '@/census/data/rowFilter'
import { useDatasets } from '@/census/data/useDatasets'
import type { CensusRow } from '@/census/fields/cells'
import { MapSourceTypes, type DatasetType } from '@/census/fields/sourceTypes'
import { Toast } from '@/core/page/toast'
import { attempt } from '@/core/values/attempt'
import { geoDistance } from '@/core/values/geometry'
import { sleep } from '@/core/values/sleep'
import type { Place } from '@/field/map/place'
import { useLocationStore } from '@/field/position/locationStore'
import type { PointSet, SourcePoint } from './points'

/** What a map is to show: the ticked types, within a distance of the device. */
export interface SourceChoice {
  types: DatasetType[]
  ignoreDistance: boolean
  /** In kilometres, as typed. */
  distance: [from: string, to: string]
}

/** The sources of one dataset that pass a filter, as the search box sends them. */
export interface FilteredSources {
  sourceType: DatasetType
  filterKey: string
  filterValue: string
}

/** An empty upper bound means as far as the country reaches. */
const farthest = 10_000

/** So much of the way to the farthest sources may lie behind the device before they are read anew around it. */
const shareBehind = 1 / 3

/** Fetches what a map shows out of the datasets, at most `most` sources of each. */
export function useMapSources(choice: SourceChoice, most: number) {
  const { acquire, arrived, getMapPoints, select } = useDatasets()
  const location = useLocationStore()

  /** In kilometres. */
  const ring = (): [from: number, to: number] => [
    Number(choice.distance[0]) || 0,
    Number(choice.distance[1]) || farthest,
  ]
  /** Where the device was when the sources around it were read; null where it had not found itself yet. */
  const readAt = shallowRef<Place | null>()
  /** What was read reaches too far, or too little of it lies ahead. */
  const isOutdated = computed(() => {
    if (readAt.value === undefined || !location.hasFix) return false
    if (!readAt.value) return true
    const { latitude, longitude } = location.Location
    const way = geoDistance(readAt.value.latitude, readAt.value.longitude, latitude, longitude)
    return way > shareBehind * ring()[1]
  })

  function distance(): RowFilter {
    const { ignoreDistance } = choice
    const { latitude, longitude } = location.Location
    // Until the device has found itself, nothing may be cut off by a place where it isn't.
    const place = location.hasFix ? { latitude, longitude } : undefined
    readAt.value = ignoreDistance ? undefined : (place ?? null)
    return { location: place, distNum: ring(), ignoreDistance }
  }

  async function readPoints(sourceType: DatasetType, key: string, filter: RowFilter): Promise<PointSet> {
    const points = await getMapPoints({ key, ...filter, maxResults: most })
    const count = points.rowIndex.length
    if (count < points.total) Toast.vesk('warning', `تعداد ${count} از ${points.total} افزوده شد`)
    return { ...points, datasetKey: key, sourceType }
  }
  /** Reads what was asked for last, as it lies around the device by now. */
  let readAgain = async (): Promise<PointSet[]> => []

  /** Tells again and again how much has been downloaded. */
  function tellShare(types: DatasetType[], hearShare: HearShare) {
    let isOver = false
    attempt('tell how far datasets are', async () => {
      while (!isOver) {
        await sleep(500)
        const share = await arrived(types)
        if (share !== null && !isOver) hearShare(share)
      }
    })
    return () => (isOver = true)
  }

  /**
   * The ticked types, and which of them failed: the others come all the same. `hearShare` hears how much has come
   * while they are downloaded.
   */
  async function fetchChosen(hearShare: HearShare = () => {}) {
    const types = [...choice.types]
    const failed: DatasetType[] = []
    const orTell = <Result>(type: DatasetType, step: Promise<Result>) =>
      step.catch(error => {
        console.error(`[census] The sources of ${type} failed:`, error)
        Toast.vesk('error', `دریافت ${MapSourceTypes[type].many} با خطا مواجه شد`)
        failed.push(type)
      })

    const stopTelling = tellShare(types, hearShare)
    const datasets = await Promise.all(types.map(type => orTell(type, acquire(type))))
    stopTelling()
    readAgain = async () => {
      // One distance for all of them: the device may find itself while some are read.
      const near = distance()
      const sets = await Promise.all(
        types.map((type, place) => {
          const dataset = datasets[place]
          return dataset && orTell(type, readPoints(type, dataset.key, near))
        }),
      )
      return sets.filter(set => set !== undefined)
    }
    return { sets: await readAgain(), failed }
  }

  async function fetchFiltered({ sourceType, filterKey, filterValue }: FilteredSources) {
    const { key } = await acquire(sourceType)
    readAgain = async () => [await readPoints(sourceType, key, { ...distance(), filterKey, filterValue })]
    return readAgain()
  }

  async function readSource({ datasetKey, rowIndex }: SourcePoint): Promise<CensusRow | undefined> {
    try {
      const source = await select({ key: datasetKey, rowIndex })
      if (source) return source
      Toast.vesk('error', 'اطلاعات منبع پیدا نشد')
    } catch (error) {
      console.error('[census] A source could not be read:', error)
      Toast.vesk('error', 'دریافت اطلاعات منبع با خطا مواجه شد')
    }
  }

  return { isOutdated, readAgain: () => readAgain(), fetchChosen, fetchFiltered, readSource }
}
