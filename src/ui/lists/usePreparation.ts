import { computed, ref } from 'vue'
import { whileGrowing } from '@/core/page/pageGrowth'
import { attempt } from '@/core/values/attempt'
import { ProcessingText } from './listStatus'

/** The work on the rows of a list, and what stands in place of its cards. */
export function usePreparation() {
  /** How many pieces of work are under way, and how many of them a search has begun. */
  const running = ref({ all: 0, searches: 0 })
  const timesPrepared = ref(0)

  const emptyText = ref('موردی برای نمایش وجود ندارد')
  /** Screens set their own words for an empty list. */
  const notice = computed({
    get: () => (running.value.all ? ProcessingText : emptyText.value),
    set: text => (emptyText.value = text),
  })

  async function prepare(step: () => unknown, isSearch = false) {
    running.value.all++
    running.value.searches += Number(isSearch)
    await whileGrowing(() => attempt('list of records', step))
    running.value.all--
    running.value.searches -= Number(isSearch)
    timesPrepared.value++
  }

  return { prepare, notice, timesPrepared, isSearching: computed(() => running.value.searches > 0) }
}
