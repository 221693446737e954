import { attempt } from '@/core/values/attempt'
import { worker } from './scope'

/** The worker's scripts at the root of the site. */
const modules = ['AppCaches', 'AppPushNotification', 'AppMessage'] as const

globalThis.SW_VERSION = BUILD_STAMP
globalThis.WorkerSettings = { MapCached: 'noCached', PageCached: 'Cached', BGSynced: 'noSynced' }

// One that can't be loaded stops the start here, and the browser keeps the worker that it has.
worker.importScripts(...modules.map(name => `/${name}.js?v=${BUILD_STAMP}`))

for (const name of modules) attempt(name, () => globalThis[name].init())
