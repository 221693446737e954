import { createWorkerClient } from '@/census/worker/workerClient'
import type { CensusCalls, Load } from './censusCalls'

/**
 * The page's only door to the datasets. It counts who holds each, and lets go of one with its last holder. Whoever has
 * acquired one releases it once, whatever has become of it.
 */
export function createCensusClient(start: () => Worker) {
  const worker = createWorkerClient<CensusCalls>(start)
  const holders = new Map<string, number>()
  const count = (key: string) => holders.get(key) ?? 0

  return {
    acquire(payload: Load) {
      holders.set(payload.key, count(payload.key) + 1)
      return worker.call('load', payload)
    },
    async release(key: string) {
      holders.set(key, count(key) - 1)
      if (count(key) > 0) return
      holders.delete(key)
      await worker.call('release', { key })
    },
    arrived: (payload: Parameters<CensusCalls['arrived']>[0]) => worker.call('arrived', payload),
    filter: (payload: Parameters<CensusCalls['filter']>[0]) => worker.call('filter', payload),
    search: (payload: Parameters<CensusCalls['search']>[0]) => worker.call('search', payload),
    select: (payload: Parameters<CensusCalls['select']>[0]) => worker.call('select', payload),
    getMapPoints: (payload: Parameters<CensusCalls['getMapPoints']>[0]) =>
      worker.call('getMapPoints', payload),
    terminate() {
      holders.clear()
      worker.terminate()
    },
  }
}

/** One worker for the whole page, which starts when the first dataset is asked for. */
export const CensusWorkerClient = createCensusClient(
  () => new Worker(new URL('./censusWorker.ts', import.meta.url), { type: 'module', name: 'census' }),
)
