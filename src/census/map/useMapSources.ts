import { computed, ref } from 'vue'
import type { HearShare } from '@/census/data/datasetFiles'
import type { RowFilter } from '@/census/data/rowFilter'
import { useDatasets } from '@/census/data/useDatasets'
import type { CensusRow } from '@/census/fields/cells'
import { MapSourceTypes, type DatasetType } from '@/census/fields/sourceTypes'
import { Toast } from '@/core/page/toast'
import { attempt } from '@/core/values/attempt'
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

/** Fetches what a map shows out of the datasets, at most `most` sources of each. */
export function useMapSources(choice: SourceChoice, most: number) {
  const { acquire, arrived, client } = useDatasets()
  const location = useLocationStore()

  const lacksPlace = ref(false)
  /** The device has found itself since: what was fetched reaches farther than it should. */
  const isTooWide = computed(() => lacksPlace.value && location.hasFix)

  function distance(): RowFilter {
    const [from, to] = choice.distance
    const { latitude, longitude } = location.Location
    lacksPlace.value = !location.hasFix && !choice.ignoreDistance
    return {
      // Until the device has found itself, nothing may be cut off by a place where it isn't.
      location: location.hasFix ? { latitude, longitude } : undefined,
      distNum: [Number(from) || 0, Number(to) || farthest],
      ignoreDistance: choice.ignoreDistance,
    }
  }

  async function readPoints(sourceType: DatasetType, key: string, filter: RowFilter): Promise<PointSet> {
    const points = await client.getMapPoints({ key, ...filter, maxResults: most })
    const count = points.rowIndex.length
    if (count < points.total) Toast.vesk('warning', `تعداد ${count} از ${points.total} افزوده شد`)
    return { ...points, datasetKey: key, sourceType }
  }

  /** Tells again and again how much has been downloaded. */
  function tellShare(types: DatasetType[], hearShare: HearShare) {
    let isOver = false
    const timer = setInterval(() => {
      attempt('ask how far datasets are', async () => {
        const share = await arrived(types)
        if (share !== null && !isOver) hearShare(share)
      })
    }, 500)
    return () => {
      isOver = true
      clearInterval(timer)
    }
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
    // One distance for all of them: the device may have found itself while some were still on their way.
    const near = distance()
    const sets = await Promise.all(
      types.map((type, place) => {
        const dataset = datasets[place]
        return dataset && orTell(type, readPoints(type, dataset.key, near))
      }),
    )
    return { sets: sets.filter(set => set !== undefined), failed }
  }

  async function fetchFiltered({ sourceType, filterKey, filterValue }: FilteredSources) {
    const near = distance()
    const { key } = await acquire(sourceType)
    return readPoints(sourceType, key, { ...near, filterKey, filterValue })
  }

  async function readSource({ datasetKey, rowIndex }: SourcePoint): Promise<CensusRow | undefined> {
    try {
      const source = await client.select({ key: datasetKey, rowIndex })
      if (source) return source
      Toast.vesk('error', 'اطلاعات منبع پیدا نشد')
    } catch (error) {
      console.error('[census] A source could not be read:', error)
      Toast.vesk('error', 'دریافت اطلاعات منبع با خطا مواجه شد')
    }
  }

  return { isTooWide, fetchChosen, fetchFiltered, readSource }
}
