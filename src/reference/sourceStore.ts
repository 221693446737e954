import { defineStore } from 'pinia'
import { computed, watch } from 'vue'
import { useTableSync } from '@/core/database/useTableSync'
import { useNetworkStore } from '@/core/device/networkStore'
import { askBeside, isForbidden } from '@/core/request/askServer'
import { useRequestStore } from '@/core/request/requestStore'

const shortestPause = 5_000
const longestPause = 5 * 60_000

/** Whether this device has a catalogue. Counts as "here", too, as long as nobody has looked. */
export type SourceState = 'here' | 'coming' | 'missing'

/** The local catalogue of stations and water sources. The first one is asked for until it is here. */
export const useSourceStore = defineStore('source', () => {
  const request = useRequestStore()
  const network = useNetworkStore()
  let isRefused = false

  const {
    loading: SourceLoading,
    updatedAt: SourceUpdatedAt,
    hadRows,
    startSync,
  } = useTableSync(
    'Sources',
    '/sources',
    source => 'type' in source,
    undefined,
    async (path, fields) => {
      const reply = await askBeside(path, fields)
      isRefused = isForbidden(reply)
      return reply
    },
  )

  const SourceState = computed<SourceState>(() => {
    if (SourceUpdatedAt.value || hadRows.value !== false) return 'here'
    return SourceLoading.value ? 'coming' : 'missing'
  })

  let pause = shortestPause
  function get_sources() {
    pause = shortestPause
    startSync()
  }

  /** Without a session, or the right to the catalogue, it waits until somebody needs it. */
  const triesAgain = () => !SourceUpdatedAt.value && !hadRows.value && Boolean(request.Token) && !isRefused

  let nextTry: ReturnType<typeof setTimeout> | undefined
  watch(
    SourceLoading,
    isLoading => {
      clearTimeout(nextTry)
      if (isLoading || !triesAgain()) return
      nextTry = setTimeout(startSync, pause)
      pause = Math.min(2 * pause, longestPause)
    },
    { flush: 'sync' },
  )
  watch(
    () => network.connected,
    isConnected => isConnected && triesAgain() && get_sources(),
  )

  return { SourceLoading, SourceUpdatedAt, SourceState, get_sources }
})
