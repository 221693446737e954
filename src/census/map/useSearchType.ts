import { ref, watch } from 'vue'
import type { DatasetType } from '@/census/fields/sourceTypes'
import type { SourceChoice } from './useMapSources'

/** The type whose sources a map searches: one of the ticked ones, and the only one by itself. */
export function useSearchType(choice: SourceChoice) {
  const searchType = ref<DatasetType>()
  watch(
    () => [...choice.types],
    types => {
      if (types.length === 1) searchType.value = types[0]
      else if (!types.some(type => type === searchType.value)) searchType.value = undefined
    },
    { immediate: true },
  )
  return searchType
}
