import { ref, watch } from 'vue'
import { askServer, type ServerReply } from '@/core/request/askServer'
import type { RequestData } from '@/core/request/formData'
import { RequestBusy, useRequestStore } from '@/core/request/requestStore'
import { usePolling } from '@/core/request/usePolling'
import { randomId } from '@/core/values/ids'
import { useDatabaseStore } from './databaseStore'
import type { Row, TableName } from './schema'

/** How long another tab may take: a browser puts hidden ones to sleep, with their locks. */
export const longestTurn = 6 * 60_000

/** The database takes texts and numbers as keys. */
const hasKey = (row: Row | null): row is Row => ['string', 'number'].includes(typeof row?.id) && !!row?.id

/** The rows of an answer, the newest version of each last; none when the answer is no list. */
function receivedRows(answer: unknown): Row[] {
  if (!Array.isArray(answer)) return []
  const time = ({ updated_at }: Row) => String(updated_at ?? '')
  return answer.filter(hasKey).sort((a, b) => (time(a) < time(b) ? -1 : Number(time(a) > time(b))))
}

const askQuietly = (path: string, fields: RequestData): Promise<ServerReply> =>
  askServer(path, fields, { showError: false })

const earlier = (one: string | null, other: string | null) =>
  one && other ? (one < other ? one : other) : (one ?? other)

/**
 * Keeps a local table in step with a list of the server: only what changed comes over the line. `onSynced` hears when
 * the newest row had changed before.
 */
export function useTableSync(
  table: TableName,
  path: string,
  isUsable: (row: Row) => boolean,
  onSynced: (newestBefore: string | null) => unknown = () => {},
  ask = askQuietly,
) {
  const request = useRequestStore()
  const database = useDatabaseStore()

  /** A sync is under way, or waits for another request to end. */
  const loading = ref(false)
  /** Changes with every sync that succeeded; null until the first one. */
  const updatedAt = ref<string | null>(null)
  /** Whether a sync has last found rows here, and they were not dropped; unknown until one has looked. */
  const hadRows = ref<boolean>()
  let underWay = false
  /** How often the rows were dropped, for another user or another key. All that was fetched goes with them. */
  let losses = 0
  /** Since when another tab has the turn. */
  let waitsSince = Infinity

  watch(
    () => database.DBCreated,
    isCreated => {
      if (isCreated) return
      updatedAt.value = null
      hadRows.value = false
      losses++
    },
    { flush: 'sync' },
  )

  const { setFetch } = usePolling(async () => {
    let result
    try {
      result = await sync()
      return result
    } finally {
      underWay = loading.value = result === RequestBusy
    }
  })

  /** Since when rows are to be asked for once more, though newer ones are here. */
  let asksSince: string | null = null

  /** Starts a sync, tried until no other request is in its way. While one is under way, that one will do. */
  function startSync(since: string | null = null) {
    asksSince = earlier(since, asksSince)
    if (underWay) return
    underWay = loading.value = true
    setFetch()
  }

  /** An answer counts only for the user and the key that have asked, and only continues the rows of then. */
  const asker = () => [losses, request.User?.id, request.DeviceSecret].join()

  async function sync() {
    if (!request.User || !request.Token) return
    await database.createDatabase()
    if (!database.DBCreated) return
    return navigator.locks.request(`sync of ${table}`, { ifAvailable: true }, fetchChanges)
  }

  /** From when the newest row here is. */
  async function readMark() {
    const newest = await database.lastRecord(table)
    hadRows.value = Boolean(newest)
    return newest?.updated_at ? String(newest.updated_at) : null
  }

  /** One tab at a time: two would fetch the same, and the older answer could cover newer rows for good. */
  async function fetchChanges(turn: Lock | null) {
    const askedBy = asker()
    const newest = await readMark()
    waitsSince = turn ? Infinity : Math.min(waitsSince, Date.now())
    if (!turn && Date.now() - waitsSince < longestTurn) return RequestBusy

    const since = asksSince
    const mark = newest && earlier(newest, since)
    const reply = await ask(path, { LastUpdated: mark })
    if (reply.end === 'busy') return RequestBusy
    if (reply.end !== 'success') return

    if ((await readMark()) !== newest) return RequestBusy // another tab was quicker
    if (asker() === askedBy) await saveRows(receivedRows(reply.data).filter(isUsable))
    if (asker() !== askedBy) return RequestBusy
    updatedAt.value = mark ?? randomId(10)
    await onSynced(mark)
    if (asksSince !== since) return RequestBusy // somebody has asked for older ones meanwhile
    asksSince = null
  }

  /** In one batch: the next sync asks for what is newer than the newest row, so no older one may be missing. */
  async function saveRows(rows: Row[]) {
    if (rows.length) await database.saveBulk(table, rows, undefined, rows.length)
  }

  return { loading, updatedAt, hadRows, startSync }
}
