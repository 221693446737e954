import { computed, ref, shallowRef, watch } from 'vue'
import { lookUp } from '@/core/tables/codeTable'
import type { SourceRecord } from '@/reference/sourceRecord'
import {
  allValues,
  filtered,
  filterFields,
  filterOptions,
  type FilterField,
  type FilterOptions,
} from './filterFields'
import { findable, suggestions, type SearchField } from './sourceSearch'
import { useCandidates, type CandidateSettings } from './useCandidates'

/**
 * Picks one source out of the catalogue on this device, and begins with the one that the caller has. `selected`
 * hears every pick, and null when it is taken back.
 */
export function useStationPicker(
  settings: CandidateSettings,
  initial: () => SourceRecord | null | undefined,
  selected: (source: SourceRecord | null) => void,
) {
  const candidates = useCandidates(settings)
  const options = shallowRef<FilterOptions>({})
  const picked = shallowRef<SourceRecord | null>(null)

  const filterField = ref<FilterField>('study')
  const filterValue = ref(allValues)
  const searchField = ref<SearchField>('name')
  const searchText = ref('')

  const entries = computed(() =>
    findable(filtered(candidates.value, filterField.value, filterValue.value), searchField.value),
  )
  const found = computed(() => suggestions(entries.value, searchText.value))

  /** Once the user has picked or cleared something, a sync changes neither the pick nor the filter. */
  let isTouched = false
  function showInitial() {
    const source = initial()
    if (isTouched || !source?.id) return
    const value = filterFields[filterField.value].valueOf(source)
    filterValue.value = lookUp(options.value[filterField.value] ?? {}, value) ? value : allValues
    picked.value = source
  }

  watch(
    candidates,
    sources => {
      options.value = filterOptions(sources, options.value)
      showInitial()
    },
    { immediate: true },
  )

  function choose(source: SourceRecord | null, text = '') {
    isTouched = true
    searchText.value = text
    picked.value = source
    selected(source)
  }
  const clear = () => choose(null)

  return {
    options,
    filterField,
    filterValue,
    searchField,
    searchText,
    entries,
    found,
    picked,
    clear,

    /** Takes one of what was found, by its place there. */
    pick(place: number) {
      const entry = found.value[place]
      if (entry) choose(entry.source, entry.shown)
    },
    filterBy(field: FilterField, value: string) {
      filterField.value = field
      filterValue.value = value
      clear()
    },
    searchBy(field: SearchField) {
      searchField.value = field
      clear()
    },
  }
}
