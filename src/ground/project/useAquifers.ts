import { shallowRef, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { attempt } from '@/core/values/attempt'
import { useSourceStore } from '@/reference/sourceStore'

/** The names of the aquifers in which the known wells and springs lie; none until the local database is ready. */
export function useAquifers() {
  const app = useAppStore()
  const database = useDatabaseStore()
  const catalogue = useSourceStore()

  const names = shallowRef<string[]>([])
  async function readNames() {
    const sources = await database.getRecords('Sources')
    names.value = [...new Set(sources.flatMap(({ aquifer }) => (aquifer ? String(aquifer) : [])))].sort(
      (one, other) => one.localeCompare(other, 'fa'),
    )
  }
  watch([() => app.Mounted, () => catalogue.SourceUpdatedAt], () => attempt('aquifers', readNames), {
    immediate: true,
  })
  if (!catalogue.SourceUpdatedAt) catalogue.get_sources()

  return names
}
