import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'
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

/** What a map is to show, and how far from the device. */
interface Wanted {
  types: readonly DatasetType[]
  ignoreDistance: boolean
  distNum: [from: number, to: number]
  /** For a search. */
  filter?: Pick<FilteredSources, 'filterKey' | 'filterValue'>
}

/** Fetches what a map shows out of the datasets, at most `most` sources of each. */
export function useMapSources(choice: SourceChoice, most: number) {
  const { acquire, arrived, getMapPoints, release, select } = useDatasets()
  const location = useLocationStore()

  function want(types: readonly DatasetType[], filter?: Wanted['filter']): Wanted {
    const { ignoreDistance, distance } = choice
    const distNum: Wanted['distNum'] = [Number(distance[0]) || 0, Number(distance[1]) || farthest]
    return { types: [...types], ignoreDistance, distNum, filter }
  }
  /** What was asked for last. */
  const wanted = shallowRef(want([]))
  /** The datasets that have come, by type, and the types whose dataset has not. */
  const keys = shallowReactive(new Map<DatasetType, string>())
  const failed = shallowReactive(new Set<DatasetType>())
  const missing = computed(() => wanted.value.types.filter(type => failed.has(type)))
  const coming = computed(() => wanted.value.types.filter(type => !keys.has(type) && !failed.has(type)))

  /** How much of what is coming has been downloaded, from 0 to 1, where that is known. */
  const share = ref<number | null>(null)
  watch(
    () => coming.value.length > 0,
    isAny =>
      isAny &&
      attempt('tell how far datasets are', async () => {
        for (share.value = null; coming.value.length; await sleep(500))
          share.value = (await arrived(coming.value)) ?? share.value
      }),
  )

  /** Where the device was when the sources around it were read; null where it had not found itself yet. */
  const readAt = shallowRef<Place | null>()
  /** What was read reaches too far, or too little of it lies ahead. */
  const isOutdated = computed(() => {
    if (readAt.value === undefined || !location.hasFix) return false
    if (!readAt.value) return true
    const { latitude, longitude } = location.Location
    const way = geoDistance(readAt.value.latitude, readAt.value.longitude, latitude, longitude)
    return way > shareBehind * wanted.value.distNum[1]
  })

  /** So many kilometres from the device lie the sources that were read, if that limits them. */
  const ring = computed(() => (readAt.value && wanted.value.types.length ? wanted.value.distNum : null))

  function distance(): RowFilter {
    const { ignoreDistance, distNum } = wanted.value
    const { latitude, longitude } = location.Location
    // Until the device has found itself, nothing may be cut off by a place where it isn't.
    const place = location.hasFix ? { latitude, longitude } : undefined
    readAt.value = ignoreDistance ? undefined : (place ?? null)
    return { location: place, distNum, ignoreDistance }
  }

  /** One that fails doesn't hold up the others. Nobody hears of what they don't want any more. */
  async function orTell<Result>(type: DatasetType, step: () => Promise<Result>) {
    const own = wanted.value
    try {
      return await step()
    } catch (error) {
      console.error(`[census] The sources of ${type} failed:`, error)
      if (own !== wanted.value) return
      keys.delete(type)
      failed.add(type)
      Toast.vesk('error', `دریافت ${MapSourceTypes[type].many} با خطا مواجه شد`)
    }
  }

  async function readPoints(sourceType: DatasetType, key: string, filter: RowFilter): Promise<PointSet> {
    const points = await getMapPoints({ key, ...filter, maxResults: most })
    const count = points.rowIndex.length
    if (count < points.total) Toast.vesk('warning', `تعداد ${count} از ${points.total} افزوده شد`)
    return { ...points, datasetKey: key, sourceType }
  }
  /** Reads what has come of the wanted sources, as it lies around the device by now. */
  async function readSources(): Promise<PointSet[]> {
    const { types, filter } = wanted.value
    // One distance for all of them: the device may find itself while some are read.
    const near = { ...distance(), ...filter }
    const sets = await Promise.all(
      types.map(type => {
        const key = keys.get(type)
        return key && orTell(type, () => readPoints(type, key, near))
      }),
    )
    return sets.filter(set => typeof set === 'object')
  }

  async function load(type: DatasetType) {
    const { key } = await acquire(type)
    failed.delete(type)
    return keys.set(type, key)
  }

  /** Calls `show` at once for what is here of the ticked types, and for each of the others when it has come. */
  async function fetchChosen(show: () => unknown) {
    const own = want(choice.types)
    for (const type of coming.value) if (!own.types.includes(type)) release(type) // the line is for the others
    wanted.value = own
    failed.clear()
    const others = [...coming.value]
    show()
    await Promise.all(
      others.map(async type => {
        const isHere = await orTell(type, () => load(type))
        if (isHere && own === wanted.value) await show()
      }),
    )
  }

  /** Asks for the sources of a search alone, once their dataset is here. */
  async function fetchFiltered({ sourceType, ...filter }: FilteredSources) {
    if (!keys.has(sourceType)) await load(sourceType)
    wanted.value = want([sourceType], filter)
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

  return {
    wanted,
    missing,
    coming,
    share,
    ring,
    isOutdated,
    readSources,
    fetchChosen,
    fetchFiltered,
    readSource,
  }
}
