import { computed, ref } from 'vue'
import { attempt } from '@/core/values/attempt'
import { ProcessingText } from './listStatus'

/** The work on the rows of a list, and what stands in place of its cards. */
export function usePreparation() {
  /** How many pieces of work are under way, and how many of them a search has begun. */
  const running = ref({ all: 0, searches: 0 })
  /** Counts how often the rows were prepared. */
  const TabKey = ref(0)

  const emptyText = ref('موردی برای نمایش وجود ندارد')
  /** Screens set their own words for an empty list. */
  const NotFound = computed({
    get: () => (running.value.all ? ProcessingText : emptyText.value),
    set: text => (emptyText.value = text),
  })

  async function prepare(step: () => unknown, searching = false) {
    running.value.all++
    running.value.searches += Number(searching)
    await attempt('list of records', step)
    running.value.all--
    running.value.searches -= Number(searching)
    TabKey.value++
  }

  return { prepare, NotFound, TabKey, isSearching: computed(() => running.value.searches > 0) }
}
