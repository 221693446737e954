import { computed, onScopeDispose, ref, watch } from 'vue'
import type { Activation } from '@/core/values/accountAnswer'
import { timeLeft } from './timeLeft'

/**
 * The time that a code has left, worked out anew every second, so that a phone that slept shows it right. After a reload
 * nobody knows how old the code is: it counts from the opening of its screen.
 */
export function useTimeLeft(activation: () => Activation) {
  const opened = performance.now()
  const readClocks = () => ({ now: Date.now(), sinceLoad: performance.now() })
  const clocks = ref(readClocks())
  const tick = () => (clocks.value = readClocks())

  const timer = setInterval(tick, 1000)
  onScopeDispose(() => clearInterval(timer))
  watch(activation, tick, { deep: true })

  return computed(() => {
    const { now, sinceLoad } = clocks.value
    const { came_at = opened } = activation()
    return timeLeft(activation(), (sinceLoad - came_at) / 1000, now)
  })
}
