import { computed, ref, shallowRef, watch } from 'vue'
import type { FilterOptions } from '@/census/data/filterValues'
import type { RowFilter } from '@/census/data/rowFilter'
import { useDatasets } from '@/census/data/useDatasets'
import { cellText, type Cell, type CensusRow } from '@/census/fields/cells'
import { sourceDistinctions } from '@/census/fields/sourceTitle'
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
export const mostFound = 15

/**
 * Finds one source in the dataset of a type. It keeps the dataset loaded while its screen is open. `selected` hears
 * every pick by column, and null when it is taken back.
 */
export function useSourceSearch(
  type: DatasetType,
  ring: () => Ring,
  selected: (source: Record<string, Cell> | null) => void,
) {
  const datasets = useDatasets()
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

  function filter() {
    const { DistNum, ignoreDistance } = ring()
    const { latitude, longitude } = location.Location
    const distance: RowFilter = {
      distNum: DistNum && [DistNum[0], DistNum[1]],
      ignoreDistance,
      // Until the device has found itself, nothing may be cut off by a place where it isn't.
      location: location.hasFix && !ignoreDistance ? { latitude, longitude } : undefined,
    }
    return {
      key: datasetKey.value,
      filterKey: filterKey.value,
      filterValue: filterValue.value,
      ...distance,
    }
  }

  /** Runs a question to the worker. A failure shows, or it would look as if there were no such source. */
  async function ask(what: string, question: () => Promise<void>) {
    try {
      await question()
    } catch (error) {
      console.error(`[census] ${what} failed:`, error)
      state.value = 'failed'
      rows.value = []
    }
  }
  /** What is asked before the dataset is there is asked once it has come. */
  const askDataset: typeof ask = async (what, question) => {
    if (state.value === 'ready') await ask(what, question)
  }

  let searches = 0
  const searchSources = () =>
    askDataset('a search', async () => {
      const number = ++searches
      const sought = { searchKey: searchKey.value, query: query.value, limit: mostFound + 1 }
      const found = await datasets.search({ ...filter(), ...sought })
      if (number === searches) rows.value = found // a newer search, a pick or a clear has made it stale
    })

  let counts = 0
  const refreshCount = () =>
    askDataset('counting sources', async () => {
      const number = ++counts
      const answer = await datasets.filter(filter())
      if (number === counts) count.value = answer.count
    })

  const load = () =>
    ask('loading a dataset', async () => {
      state.value = 'loading'
      const dataset = await datasets.acquire(type)
      datasetKey.value = dataset.key
      keyIndex.value = dataset.keyIndex
      options.value = dataset.filterOptions
      state.value = 'ready'
      await Promise.all([refreshCount(), searchSources()])
    })

  const sourceOf = (cells: Cell[]): Record<string, Cell> =>
    Object.fromEntries(Object.entries(keyIndex.value).map(([column, at]) => [column, cells[at]]))
  const titleOf = (source: Record<string, Cell>) => cellText(source[searchKey.value])
  const found = computed(() => rows.value.map((cells): CensusRow => ({ ...sourceOf(cells), type })))

  /** Whatever is still sought is stale then. */
  function showText(text: string) {
    searches++
    rows.value = []
    query.value = text
  }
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
  watch(() => location.hasFix, refreshCount)
  watch(
    () => JSON.stringify(ring()),
    () => {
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
    found: computed(() => found.value.map(titleOf)),
    distinctions: computed(() => sourceDistinctions(found.value, titleOf)),
    searchSources,
    clearPicked,

    /** The field then no longer names what was picked. */
    typeQuery(text: string) {
      query.value = text
      if (picked.value) choose(null)
      searchSources()
    },
    /** Takes one of what was found, by its place there. */
    pickFound(place: number) {
      const cells = rows.value[place]
      if (!cells) return
      const source = sourceOf(cells)
      showText(titleOf(source))
      choose(source)
    },
    filterBy(field: string, value: string) {
      filterKey.value = field
      filterValue.value = value
      clearPicked()
      refreshCount()
    },
    searchBy(field: string) {
      searchKey.value = field
      clearPicked()
      searchSources()
    },
    loadAgain: load,
  }
}
