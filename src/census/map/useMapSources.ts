import { computed } from 'vue'
import type { RowFilter } from '@/census/data/rowFilter'
import { useDatasets } from '@/census/data/useDatasets'
import type { CensusRow } from '@/census/fields/cells'
import { MapSourceTypes, type DatasetType } from '@/census/fields/sourceTypes'
import { Toast } from '@/core/page/toast'
import { useLocationStore } from '@/field/position/locationStore'
import type { PointSet, SourcePoint } from './points'

/** What a map is to show: the ticked types, within a distance of the device. */
export interface SourceChoice {
  types: DatasetType[]
  ignoreDistance: boolean
  /** In kilometres, as typed. */
  distance: [from: number | string, to: number | string]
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
  const { acquire, client } = useDatasets()
  const location = useLocationStore()
  /** Until the device has found itself, nothing may be cut off by a place where it isn't. */
  const hasFix = computed(() => location.LocationKey > 0)

  function distance(): RowFilter {
    const [from, to] = choice.distance
    const { latitude, longitude } = location.Location
    return {
      location: hasFix.value ? { latitude, longitude } : undefined,
      distNum: [Number(from) || 0, Number(to) || farthest],
      ignoreDistance: choice.ignoreDistance,
    }
  }

  async function fetchPoints(sourceType: DatasetType, filter: RowFilter = {}): Promise<PointSet> {
    const { key } = await acquire(sourceType)
    const points = await client.getMapPoints({ key, ...distance(), ...filter, maxResults: most })
    const count = points.rowIndex.length
    if (count < points.total) Toast.vesk('warning', `تعداد ${count} از ${points.total} افزوده شد`)
    return { ...points, datasetKey: key, sourceType }
  }

  /** The ticked types. One that fails is told, and the others come all the same. */
  async function fetchChosen() {
    const sets = await Promise.all(
      choice.types.map(type =>
        fetchPoints(type).catch(error => {
          console.error(`[census] The sources of ${type} failed:`, error)
          Toast.vesk('error', `دریافت ${MapSourceTypes[type].many} با خطا مواجه شد`)
        }),
      ),
    )
    return sets.filter(set => set !== undefined)
  }

  const fetchFiltered = ({ sourceType, filterKey, filterValue }: FilteredSources) =>
    fetchPoints(sourceType, { filterKey, filterValue })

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

  return { hasFix, fetchChosen, fetchFiltered, readSource }
}
