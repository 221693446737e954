import { onMounted, onScopeDispose, ref, watch, type Ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { TableName } from '@/core/database/schema'
import { useNetworkStore } from '@/core/device/networkStore'
import { useAppStore } from '@/core/page/appStore'
import { RequestBusy, useRequestStore } from '@/core/request/requestStore'
import { sendWhenFree } from '@/core/request/usePolling'
import { attempt } from '@/core/values/attempt'

/** How a screen says where this device keeps its records. */
export interface CopySettings {
  /** The local table that keeps the records. Without one they last as long as the screen. */
  LocalTableName: TableName | ''
  /** The key field of that table. */
  LocalPrimaryKey: string
}

/** The same for what works on them. */
export interface LocalCopy {
  table: Ref<TableName | ''>
  keyField: Ref<string>
}

export const localCopy = (settings: Partial<CopySettings>): LocalCopy => ({
  table: ref(settings.LocalTableName ?? ''),
  keyField: ref(settings.LocalPrimaryKey ?? 'id'),
})

/** What lists and single records have in common: rows on this device that follow the server's. */
export function useServerCopy({ table, keyField }: LocalCopy) {
  const app = useAppStore()
  const database = useDatabaseStore()
  const request = useRequestStore()
  const network = useNetworkStore()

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
  function loadOnOpening(load: () => Promise<unknown>, refresh: () => Promise<unknown>) {
    let calls = 0

    async function loadAndRefresh() {
      const call = ++calls
      const isCurrent = () => call === calls
      await attempt('rows of the screen', load)
      await attempt('request of the screen', () => sendWhenFree(() => isCurrent() && refreshIfFree()))
      if (isCurrent()) isWaiting.value = false
    }
    function refreshIfFree() {
      isWaiting.value = network.connected
      return network.connected && !request.RequestLoading ? refresh() : RequestBusy
    }

    onMounted(async () => {
      await appStands
      await loadAndRefresh()
    })
    onScopeDispose(() => calls++)
    return loadAndRefresh
  }

  /** When the newest row changed, of all or of those whose key begins with a text. */
  async function newestUpdate(keyStart?: string) {
    if (!table.value) return null
    const newest = await database.lastRecord(table.value, keyField.value, keyStart)
    return newest?.updated_at ? String(newest.updated_at) : null
  }

  return { appStands, loadOnOpening, isWaiting, newestUpdate }
}
