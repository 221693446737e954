import { onBeforeUnmount } from 'vue'

/** Runs a step again and again for as long as the calling component stands. */
export function useInterval(step: () => unknown, milliseconds: number) {
  const timer = setInterval(step, milliseconds)
  onBeforeUnmount(() => clearInterval(timer))
}
