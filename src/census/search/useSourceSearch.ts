import { computed, ref, shallowRef, watch } from 'vue'
import type { FilterOptions } from '@/census/data/filterValues'
import type { RowFilter } from '@/census/data/rowFilter'
import { useDatasets } from '@/census/data/useDatasets'
import { cellText, type Cell } from '@/census/fields/cells'
import type { DatasetType } from '@/census/fields/sourceTypes'
import { useLocationStore } from '@/field/position/locationStore'
import { allValues } from '@/field/stationPicker/filterFields'

/** How far from the device sources may lie, in kilometres as they were typed. */
export interface Ring {
  DistNum?: [from: number | string, to: number | string]
  ignoreDistance?: boolean
}

/** The columns that a search begins with, where a dataset has any. */
const firstFilter: Partial<Record<DatasetType, string>> = { Well: 'study', Samab: 'county' }
const firstSearch = 'owner'
const mostFound = 15

/**
 * Finds one source in the dataset of a type. It keeps the dataset loaded while its screen is open. `selected` hears
 * every pick by column, and null when it is taken back.
 */
export function useSourceSearch(
  type: DatasetType,
  ring: () => Ring,
  selected: (source: Record<string, Cell> | null) => void,
) {
  const { acquire, client } = useDatasets()
  const location = useLocationStore()

  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  const datasetKey = ref('')
  const keyIndex = shallowRef<Record<string, number>>({})
  const options = shallowRef<FilterOptions>({})
  const count = ref(0)

  const filterKey = ref(firstFilter[type] ?? '')
  const filterValue = ref(allValues)
  const searchKey = ref(firstSearch)
  const query = ref('')
  const rows = shallowRef<Cell[][]>([])
  const picked = shallowRef<Record<string, Cell> | null>(null)

  function distance(): RowFilter {
    const { DistNum, ignoreDistance } = ring()
    const { latitude, longitude } = location.Location
    return {
      distNum: DistNum && [DistNum[0], DistNum[1]],
      ignoreDistance,
      // Until the device has found itself, nothing may be cut off by a place where it isn't.
      location: location.LocationKey > 0 && !ignoreDistance ? { latitude, longitude } : undefined,
    }
  }
  const filter = () => ({
    key: datasetKey.value,
    filterKey: filterKey.value,
    filterValue: filterValue.value,
    ...distance(),
  })

  /** Runs a question to the worker. A failure shows, or it would look as if there were no such source. */
  async function ask(what: string, question: () => Promise<void>) {
    try {
      await question()
    } catch (error) {
      console.error(`[census] ${what} failed:`, error)
      state.value = 'failed'
    }
  }

  const load = () =>
    ask('loading a dataset', async () => {
      state.value = 'loading'
      const dataset = await acquire(type, distance())
      datasetKey.value = dataset.key
      keyIndex.value = dataset.keyIndex
      options.value = dataset.filterOptions
      count.value = dataset.count
      state.value = 'ready'
    })

  let searches = 0
  const searchSources = () =>
    ask('a search', async () => {
      const number = ++searches
      const sought = { searchKey: searchKey.value, query: query.value, limit: mostFound }
      const found = await client.search({ ...filter(), ...sought })
      if (number === searches) rows.value = found // a newer search, a pick or a clear has made it stale
    })

  let counts = 0
  const refreshCount = () =>
    ask('counting sources', async () => {
      const number = ++counts
      const answer = await client.filter(filter())
      if (number === counts) count.value = answer.count
    })

  /** Whatever is still sought is stale then. */
  function showText(text: string) {
    searches++
    rows.value = []
    query.value = text
  }
  const textOf = (cells: Cell[]) => cellText(cells[keyIndex.value[searchKey.value] ?? -1])

  function choose(source: Record<string, Cell> | null) {
    picked.value = source
    selected(source)
  }
  function clearPicked() {
    showText('')
    choose(null)
  }

  load()
  // The first fix brings the distance into play. What was typed stays.
  watch(
    () => location.LocationKey > 0,
    () => state.value === 'ready' && refreshCount(),
  )
  watch(
    () => JSON.stringify(ring()),
    () => {
      if (state.value !== 'ready') return
      showText('')
      picked.value = null
      refreshCount()
    },
  )

  return {
    state,
    datasetKey,
    options,
    count,
    filterKey,
    filterValue,
    searchKey,
    query,
    picked,
    /** How the sources that were found read in the searched column. */
    found: computed(() => rows.value.map(textOf)),
    searchSources,
    clearPicked,

    typeQuery(text: string) {
      query.value = text
      searchSources()
    },
    /** Takes one of what was found, by its place there. */
    pickFound(place: number) {
      const cells = rows.value[place]
      if (!cells) return
      showText(textOf(cells))
      choose(Object.fromEntries(Object.entries(keyIndex.value).map(([column, at]) => [column, cells[at]])))
    },
    filterBy(field: string, value: string) {
      filterKey.value = field
      filterValue.value = value
      showText('')
      refreshCount()
    },
    searchBy(field: string) {
      searchKey.value = field
      showText('')
      searchSources()
    },
    async loadAgain() {
      await load()
      if (state.value === 'ready' && query.value) await searchSources()
    },
  }
}
