import { defineStore } from 'pinia'
import { computed, ref } from 'vue'

export type ConnectionType = 'wifi' | 'cellular' | 'none' | 'unknown'

export const useNetworkStore = defineStore('network', () => {
  const connected = ref(navigator.onLine)
  const connectionType = ref<ConnectionType>()
  /** The server answered that it is being updated; its next ordinary answer clears this. */
  const Maintenance = ref(false)
  const Connection = computed(() => connected.value)

  async function initNetworkStatus() {}

  return { connected, connectionType, Maintenance, Connection, initNetworkStatus }
})
