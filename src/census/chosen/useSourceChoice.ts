import { computed, ref } from 'vue'
import { useRoute } from 'vue-router'
import type { CensusRow } from '@/census/fields/cells'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { useCensusStore } from './censusStore'

/**
 * Chooses the sources of the census record that the address names: one main source, and those that match it. Nothing is
 * added before `isRead`, or it would take the place of what was chosen already.
 */
export function useSourceChoice() {
  const { params, query } = useRoute()
  const type = params.type as CensusSourceType
  const census = useCensusStore()
  const selection = computed(() => census[type])

  const isRead = ref(false)
  census.turnTo(type, String(query.id ?? '')).then(() => (isRead.value = true))

  /** Whether the source was added. The user hears why not. */
  function addSource(role: 'main' | 'other', source: CensusRow) {
    if (!census.checkSource(selection.value, source)) return false
    if (role === 'main') selection.value.main = source
    else selection.value.other.push(source)
    return true
  }

  return {
    type,
    selection,
    isRead,
    addSource,
    hasAny: computed(() => Boolean(selection.value.main || selection.value.other.length)),
  }
}
