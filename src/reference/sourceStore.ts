import { defineStore } from 'pinia'
import { ref, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { randomId } from '@/core/ids'
import { RequestBusy, useRequestStore } from '@/core/session/requestStore'
import { useUserStore } from '@/core/session/userStore'
import { poll } from '@/core/usePolling'
import type { SourceRecord } from './sourceRecord'

/** A row that the catalogue can hold: the database takes numbers and texts as keys. */
const isSource = (row: Partial<SourceRecord> | null) =>
  Boolean(row?.id) && typeof row?.id !== 'object' && row?.type !== undefined

/** The sources of an answer, the newest version of each last; none when the answer is no list. */
function sourcesOf(answer: unknown): SourceRecord[] {
  if (!Array.isArray(answer)) return []
  const time = ({ updated_at }: SourceRecord) => updated_at ?? ''
  return answer.filter(isSource).sort((a, b) => (time(a) < time(b) ? -1 : Number(time(a) > time(b))))
}

/** Keeps the local catalogue of sources in step with the server: only what changed comes over the line. */
export const useSourceStore = defineStore('source', () => {
  const request = useRequestStore()
  const database = useDatabaseStore()

  /** A sync is under way, or waits for another request to end. */
  const SourceLoading = ref(false)
  /** Changes with every sync that succeeded; null until the first one. */
  const SourceUpdatedAt = ref<string | null>(null)
  let underWay = false

  // The next user of the device finds its catalogue empty.
  watch(
    () => useUserStore().LastUserId,
    () => (SourceUpdatedAt.value = null),
    { flush: 'sync' },
  )

  /** Starts a sync, tried until no other request is in its way. While one is under way, that one will do. */
  function get_sources() {
    if (underWay) return
    underWay = true
    poll(async () => {
      let answer
      try {
        answer = await sync()
        return answer
      } finally {
        underWay = SourceLoading.value = answer === RequestBusy
      }
    })
  }

  async function sync() {
    if (!request.User || !request.Token) return
    SourceLoading.value = true
    if (request.RequestLoading) return RequestBusy

    await database.createDatabase()
    if (!database.DBCreated) return

    const mark = (await database.lastRecord('Sources'))?.updated_at ?? null
    const received: { sources?: SourceRecord[] } = {}
    const answer = await request.apiRequest('/sources', 'post', { LastUpdated: mark }, false, ({ data }) => {
      received.sources = sourcesOf(data)
    })
    if (!received.sources) return answer

    await save(received.sources)
    SourceUpdatedAt.value = mark ?? randomId(10)
  }

  /** In one batch: the next sync asks for what is newer than the newest row, so no older one may be missing. */
  async function save(sources: SourceRecord[]) {
    if (sources.length) await database.saveBulk('Sources', sources, undefined, sources.length)
  }

  return { SourceLoading, SourceUpdatedAt, get_sources }
})
