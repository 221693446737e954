import { onScopeDispose } from 'vue'
import { createWorkerClient } from '@/census/worker/workerClient'
import type { MapCalls } from './mapCalls'

/** One for the whole page: a worker that has drawn a map before is several times faster with the next. */
const worker = createWorkerClient<MapCalls>(
  () => new Worker(new URL('./mapWorker.ts', import.meta.url), { type: 'module', name: 'map' }),
)

/** The worker that holds what lies on the map of the calling screen, until the screen closes. */
export function useMapWorker() {
  onScopeDispose(() => worker.call('clear'))
  return worker.call
}

export type MapWorker = ReturnType<typeof useMapWorker>
