import type { WorkerSettings } from '@/core/page/siteSetting'

declare global {
  /** Changes with every build. */
  var SW_VERSION: string
  /** What pages have set. Ask `AppMessage` for it, which knows what the last run of the worker has heard. */
  var WorkerSettings: WorkerSettings
}

/** The worker's global scope, under the type that it really has. */
export const worker = globalThis as unknown as ServiceWorkerGlobalScope
