import { computed, ref, watch } from 'vue'
import { useInterval } from '@/core/page/useInterval'
import { timeNow } from '@/ui/forms/times/timeRange'

/** The day of the readings, "YYYY-MM-DD". It is today, unless the user has picked another one. */
export function useReadingDate() {
  const now = ref(timeNow())
  useInterval(() => (now.value = timeNow()), 1000)
  const today = computed(() => now.value.slice(0, 10))

  const date = ref(today.value)
  const isPicked = ref(false)

  function pickDate(picked: string) {
    date.value = picked
    isPicked.value = picked !== today.value
  }

  /** Goes on with the clock, but only while this holds: never under what was typed. */
  function followToday(mayFollow: () => boolean) {
    watch([today, isPicked, mayFollow], ([today, isPicked, mayFollow]) => {
      if (!isPicked && mayFollow) date.value = today
    })
  }
  return { now, today, date, pickDate, followToday }
}
