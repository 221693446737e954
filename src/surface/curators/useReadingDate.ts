import { computed, ref, watch } from 'vue'
import { useInterval } from '@/core/page/useInterval'
import { timeNow } from '@/ui/forms/times/timeRange'

/**
 * The day of the readings, "YYYY-MM-DD". It is today and follows the clock, but never under what was typed; another
 * day that the user has picked stays.
 */
export function useReadingDate(isTyped: () => boolean) {
  const now = ref(timeNow())
  useInterval(() => (now.value = timeNow()), 1000)
  const today = computed(() => now.value.slice(0, 10))

  const date = ref(today.value)
  const isPicked = ref(false)
  watch([today, isPicked, isTyped], ([today, isPicked, isTyped]) => {
    if (!isPicked && !isTyped) date.value = today
  })

  function pickDate(picked: string) {
    date.value = picked
    isPicked.value = picked !== today.value
  }
  return { now, date, pickDate }
}
