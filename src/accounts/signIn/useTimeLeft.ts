import { computed, onScopeDispose, ref, watch } from 'vue'
import type { Activation } from '@/core/values/accountAnswer'
import { timeLeft } from './timeLeft'

/** The time that a code has left, worked out anew every second, so that a phone that slept shows it right. */
export function useTimeLeft(activation: () => Activation) {
  const opened = Date.now()
  const now = ref(opened)
  const tick = () => (now.value = Date.now())

  const timer = setInterval(tick, 1000)
  onScopeDispose(() => clearInterval(timer))
  watch(activation, tick, { deep: true })

  return computed(() => timeLeft(activation(), opened, now.value))
}
