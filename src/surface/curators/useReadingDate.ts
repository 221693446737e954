import { computed, onScopeDispose, ref } from 'vue'
import { useInterval } from '@/core/page/useInterval'
import { timeNow } from '@/ui/forms/times/timeRange'
import { isOpen, type Slot } from './slots'

/** In a field that only opens a picker nobody types. */
const isAtWork = () =>
  document.activeElement?.matches('input, textarea:not([role="combobox"])') ||
  document.querySelector('[role="dialog"][data-state="open"]')

/**
 * The day of the readings, "YYYY-MM-DD". It is today until the user picks another one. Every morning, once there is
 * something new to read, it follows the clock, but never under the user's hands.
 */
export function useReadingDate(slots: readonly Slot[], isSending: () => boolean) {
  const now = ref(timeNow())
  const today = computed(() => now.value.slice(0, 10))

  const date = ref(today.value)
  let setOn = today.value
  function setDate(day: string) {
    date.value = day
    setOn = today.value
  }

  useInterval(() => {
    now.value = timeNow()
    const isMorning = setOn !== today.value && slots.some(slot => isOpen(slot, today.value, now.value))
    if (isMorning && !isSending() && !isAtWork()) setDate(today.value)
  }, 1000)

  /** Whoever comes back on another day has long stopped typing, though the field still has the focus. */
  function endTyping() {
    if (setOn !== timeNow().slice(0, 10)) (document.activeElement as HTMLElement | null)?.blur()
  }
  document.addEventListener('visibilitychange', endTyping)
  onScopeDispose(() => document.removeEventListener('visibilitychange', endTyping))

  return { now, today, date, setDate }
}
