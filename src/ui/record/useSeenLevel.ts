import { computed, ref, watch } from 'vue'

/** How long a new level stands on the screen before it can be decided on, in milliseconds. */
const toBeSeen = 1000

/** Whether a level is on the screen long enough for its buttons: a tap may still mean the one before. */
export function useSeenLevel(level: () => unknown) {
  const seen = ref(level())
  watch(level, (shown, _, onCleanup) => {
    const timer = setTimeout(() => (seen.value = shown), toBeSeen)
    onCleanup(() => clearTimeout(timer))
  })
  return computed(() => seen.value === level())
}
