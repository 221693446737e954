import { onMounted, ref, watch } from 'vue'
import { useAppStore } from '@/core/appStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { TableName } from '@/core/database/schema'
import { useNetworkStore } from '@/core/device/networkStore'
import type { RequestData } from '@/core/session/formData'
import { RequestBusy, useRequestStore } from '@/core/session/requestStore'
import { usePolling } from '@/core/usePolling'

export interface CopySettings {
  /** The local table that keeps the records. Without one they last as long as the screen. */
  LocalTableName: TableName | ''
  /** The key field of that table. */
  LocalPrimaryKey: string
}

/** What lists and single records have in common: rows on this device that follow the server's. */
export function useServerCopy(settings: Partial<CopySettings>) {
  const app = useAppStore()
  const database = useDatabaseStore()
  const request = useRequestStore()
  const network = useNetworkStore()

  const LocalTableName = ref(settings.LocalTableName ?? '')
  const LocalPrimaryKey = ref(settings.LocalPrimaryKey ?? 'id')

  /** Settles once the app stands with its database; never for a screen that was closed before. */
  const appStands = new Promise<void>(resolve => {
    watch(
      () => app.Mounted,
      isMounted => isMounted && resolve(),
      { immediate: true },
    )
  })

  /**
   * Shows what the device has, then asks the server, as soon as there is a connection and no other request is in the
   * way. The function that it gives does so once more; of several calls the last counts.
   */
  function start(load: () => Promise<unknown>, refresh: () => Promise<unknown>) {
    const ask = async () => (network.connected ? refresh() : RequestBusy)
    const { setFetch } = usePolling(ask)
    let calls = 0

    async function show() {
      const call = ++calls
      await load()
      if (call === calls && (await ask()) === RequestBusy) setFetch()
    }
    onMounted(async () => {
      await appStands
      await show()
    })
    return show
  }

  /** When the newest row changed, of all or of those whose key begins with a text. */
  async function newestUpdate(keyStart?: unknown) {
    if (!LocalTableName.value) return null
    const beginning = keyStart ? String(keyStart) : null
    const newest = await database.lastRecord(LocalTableName.value, LocalPrimaryKey.value, beginning)
    return newest?.updated_at ? String(newest.updated_at) : null
  }

  /** Posts and gives what came back: the data of an answer or the status of a refusal. */
  async function post(path: string, fields: RequestData) {
    const reply: { data?: unknown; status?: number } = {}
    const result = await request.apiRequest(
      path,
      'post',
      fields,
      true,
      ({ data }) => (reply.data = data),
      ({ response }) => (reply.status = response?.status),
    )
    return { ...reply, result }
  }

  return { LocalTableName, LocalPrimaryKey, appStands, start, newestUpdate, post }
}
