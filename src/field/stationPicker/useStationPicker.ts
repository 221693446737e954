import { computed, ref, shallowRef, watch } from 'vue'
import type { SourceRecord } from '@/reference/sourceRecord'
import { allValues, filterOptions, filterSources, type FilterField, type FilterOptions } from './filterFields'
import { findableSources, suggestSources, type SearchField } from './sourceSearch'
import { useCandidates, type CandidateSettings } from './useCandidates'

/**
 * Picks one source out of the catalogue on this device, and begins with the one that the caller has. `onPick` hears
 * every pick, and null when it is taken back.
 */
export function useStationPicker(
  settings: CandidateSettings,
  initial: () => SourceRecord | null | undefined,
  onPick: (source: SourceRecord | null) => void,
) {
  const candidates = useCandidates(settings)
  const options = shallowRef<FilterOptions>({})
  const picked = shallowRef<SourceRecord | null>(null)

  const filterField = ref<FilterField>('study')
  const filterValue = ref(allValues)
  const searchField = ref<SearchField>('name')
  const searchText = ref('')

  const entries = computed(() =>
    findableSources(filterSources(candidates.value, filterField.value, filterValue.value), searchField.value),
  )
  const found = computed(() => suggestSources(entries.value, searchText.value))

  /** Once the user has picked or cleared something, a sync changes neither the pick nor the filter. */
  let isTouched = false
  function showInitial() {
    const source = initial()
    if (isTouched || !source?.id) return
    picked.value = source
    searchText.value = String(source[searchField.value] ?? '')
  }

  watch(
    candidates,
    sources => {
      options.value = filterOptions(sources, options.value)
      showInitial()
    },
    { immediate: true },
  )

  function setPicked(source: SourceRecord | null, text = '') {
    isTouched = true
    searchText.value = text
    picked.value = source
    onPick(source)
  }
  const clearPicked = () => setPicked(null)

  return {
    options,
    filterField,
    filterValue,
    searchField,
    searchText,
    entries,
    found,
    picked,
    clearPicked,

    /** The field then no longer names what was picked. */
    typeText(text: string) {
      if (picked.value) setPicked(null, text)
      else searchText.value = text
    },
    pickFound(place: number) {
      const entry = found.value[place]
      if (entry) setPicked(entry.source, entry.shown)
    },
    filterBy(field: FilterField, value: string) {
      filterField.value = field
      filterValue.value = value
      clearPicked()
    },
    searchBy(field: SearchField) {
      searchField.value = field
      clearPicked()
    },
  }
}
