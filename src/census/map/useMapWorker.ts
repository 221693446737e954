import { onScopeDispose } from 'vue'
import { createWorkerClient } from '@/census/worker/workerClient'
import type { MapCalls } from './mapCalls'

/** A worker for the map of the calling screen, which ends with it. */
export function useMapWorker() {
  const worker = createWorkerClient<MapCalls>(
    () => new Worker(new URL('./mapWorker.ts', import.meta.url), { type: 'module', name: 'map' }),
  )
  onScopeDispose(worker.terminate)
  return worker.call
}

export type MapWorker = ReturnType<typeof useMapWorker>
