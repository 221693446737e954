import type { ConnectionStatus, ConnectionType } from '@capacitor/network'
import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { attempt } from '@/core/values/attempt'

/** Whether the device is online, and whether the server works. */
export const useNetworkStore = defineStore('network', () => {
  const connected = ref(navigator.onLine)
  const connectionType = ref<ConnectionType>()
  /** The server answered that it is being updated; its next ordinary answer clears this. */
  const Maintenance = ref(false)
  const Connection = computed(() => connected.value)

  function acceptStatus(status: ConnectionStatus) {
    connected.value = status.connected
    connectionType.value = status.connectionType
  }

  /** Reads the connection and keeps it current for the rest of the page's life. */
  function initNetworkStatus() {
    return attempt('network status', async () => {
      const { Network } = await import('./plugins')
      await Network.addListener('networkStatusChange', acceptStatus)
      acceptStatus(await Network.getStatus())
    })
  }

  return { connected, connectionType, Maintenance, Connection, initNetworkStatus }
})
