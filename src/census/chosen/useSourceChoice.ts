import { computed } from 'vue'
import type { CensusRow } from '@/census/fields/cells'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { useCensusStore } from './censusStore'

/** Chooses the sources of the census record of a type: one main source, and those that match it. */
export function useSourceChoice(type: CensusSourceType) {
  const census = useCensusStore()
  const selection = computed(() => census[type])

  /** Whether the source was added. The user hears why not. */
  function addSource(role: 'main' | 'other', source: CensusRow) {
    if (!census.checkSource(selection.value, source)) return false
    if (role === 'main') selection.value.main = source
    else selection.value.other.push(source)
    return true
  }

  return {
    selection,
    addSource,
    hasAny: computed(() => Boolean(selection.value.main || selection.value.other.length)),
  }
}
