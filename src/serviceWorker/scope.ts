import type { WorkerSettings } from '@/core/page/siteSetting'

declare global {
  /** Changes with every build. */
  var SW_VERSION: string
  /** Lives as long as this run of the worker; pages send theirs when they start. */
  var WorkerSettings: WorkerSettings
}

/** The worker's global scope, under the type that it really has. */
export const worker = globalThis as unknown as ServiceWorkerGlobalScope
