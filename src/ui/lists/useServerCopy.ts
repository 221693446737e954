import { onMounted, onScopeDispose, ref, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { TableName } from '@/core/database/schema'
import { useNetworkStore } from '@/core/device/networkStore'
import { useAppStore } from '@/core/page/appStore'
import type { RequestData } from '@/core/request/formData'
import { RequestBusy, useRequestStore } from '@/core/request/requestStore'
import { untilFree } from '@/core/request/usePolling'
import { attempt } from '@/core/values/attempt'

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

  /** Whether an answer is still to come, or the turn to ask for it. */
  const isWaiting = ref(false)

  /**
   * Shows what the device has, then asks the server, as soon as there is a connection and no other request is in the
   * way. The function that it gives does so once more, in place of what is still under way.
   */
  function start(load: () => Promise<unknown>, refresh: () => Promise<unknown>) {
    let calls = 0

    async function show() {
      const call = ++calls
      const isCurrent = () => call === calls
      await load()
      await attempt('request of the screen', () => untilFree(() => isCurrent() && ask()))
      if (isCurrent()) isWaiting.value = false
    }
    function ask() {
      isWaiting.value = network.connected
      return network.connected && !request.RequestLoading ? refresh() : RequestBusy
    }

    onMounted(async () => {
      await appStands
      await show()
    })
    onScopeDispose(() => calls++)
    return show
  }

  /** When the newest row changed, of all or of those whose key begins with a text. */
  async function newestUpdate(keyStart?: string) {
    if (!LocalTableName.value) return null
    const newest = await database.lastRecord(LocalTableName.value, LocalPrimaryKey.value, keyStart)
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

  return { LocalTableName, LocalPrimaryKey, appStands, start, isWaiting, newestUpdate, post }
}
