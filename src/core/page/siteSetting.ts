/** A notification as the server lists it. */
export interface NotificationRow {
  id: number | string
  created_at?: string
  updated_at?: string
  read_at?: string | null
  data?: { title?: string; body?: string; icon?: string; url?: string }
}

/** What pages set in the service worker, and the values that each setting takes. */
const settingValues = {
  MapCached: ['noCached', 'Cached'],
  PageCached: ['noCached', 'Cached'],
  BGSynced: ['noSynced', 'Synced'],
} as const

export type WorkerSettings = { [Name in keyof typeof settingValues]: (typeof settingValues)[Name][number] }

/** From a page to the service worker, over the channel "SiteSetting". "Install" greets and sets nothing. */
export interface SettingMessage extends Partial<Omit<WorkerSettings, 'BGSynced'>> {
  BGSynced?: WorkerSettings['BGSynced'] | 'Install'
  Reference?: 'Referenced' | 'noReferenced'
}

/** From the service worker to every open page, over the same channel. One message may carry several. */
export interface NoticeMessage {
  Notification?: NotificationRow
  NotificationDelete?: { id: NotificationRow['id']; url: string }
  NotificationRead?: { id: NotificationRow['id']; url: string }
}

/** How far a group of downloads is. The service worker posts it straight to the pages that it serves. */
export interface CacheProgress {
  type: 'CACHE_PROGRESS' | 'CACHE_FINISHED'
  /** Begins with "runtime" where the files are the app's own. */
  id: string
  done: number
  total: number
  finished: boolean
  /** What could not be fetched. */
  failed: string[]
}

/** From the service worker to a page, with a port for the answer: the address of the page's main script. */
export interface BuildQuestion {
  type: 'WHICH_BUILD'
}

/**
 * From a page to the service worker: fetch what the build lacks. The answer comes when that has ended, and is the number
 * of files that are still missing.
 */
export interface CompletionRequest {
  type: 'COMPLETE_BUILD'
}

/** Stands in the cache of a build that has all its files. */
export const wholeMark = '/whole-build'

/** Posts a question with a port for its answer. Who is stopped meanwhile never gives one. */
export function ask<Answer>(
  receiver: { postMessage(question: unknown, transfer: Transferable[]): void },
  question: BuildQuestion | CompletionRequest,
) {
  const { port1, port2 } = new MessageChannel()
  return new Promise<Answer>(resolve => {
    port1.onmessage = ({ data }) => resolve(data)
    receiver.postMessage(question, [port2])
  })
}

/** Where the census datasets are kept. The census worker looks after them, and the service worker hands them out. */
export const VeskCache = 'VeskCache-v1'

/** Posted straight to the service worker: files that it shall fetch in advance. */
export interface PrecacheRequest {
  type: 'PRECACHE'
  groupId: string
  urls: string[]
  cacheName?: string
  /** Before everything that waits. */
  priority?: boolean
}

/** The settings that a message carries, each only with a value of its own. */
export function settingsIn(message: unknown) {
  const given = Object(message) as Record<string, unknown>
  const valid = Object.entries(settingValues).filter(([name, values]) =>
    values.some(value => value === given[name]),
  )
  return Object.fromEntries(valid.map(([name]) => [name, given[name]])) as Partial<WorkerSettings>
}
