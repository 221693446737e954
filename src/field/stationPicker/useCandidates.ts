import { shallowRef, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useAppStore } from '@/core/page/appStore'
import { attempt } from '@/core/values/attempt'
import type { SourceRecord } from '@/reference/sourceRecord'
import { useSourceStore } from '@/reference/sourceStore'
import { grantedSources } from './sourceAccess'

export interface CandidateSettings {
  /** Only sources of these types can be picked. */
  SourceTypes?: readonly (string | number)[]
  /** Whose grant limits the sources, as "Evaporation". */
  SourceFilter?: string
}

/** The sources that can be picked: those on this device at once, and again whenever a sync has ended. */
export function useCandidates({ SourceTypes, SourceFilter }: CandidateSettings) {
  const app = useAppStore()
  const database = useDatabaseStore()
  const catalogue = useSourceStore()
  const candidates = shallowRef<readonly SourceRecord[]>([])

  function readSources() {
    if (!SourceTypes) return database.getRecords('Sources')
    // The server writes a type as a number or as a text, and the database tells them apart.
    const types = SourceTypes.flatMap(type => [Number(type), String(type)])
    return database.getAnyOfRecords('Sources', 'type', types)
  }
  const readGrant = async () => (SourceFilter ? database.getRecord('AppSetting', SourceFilter) : undefined)

  let lastRead = 0
  async function readCandidates() {
    const number = ++lastRead
    const [sources, grant] = await Promise.all([readSources(), readGrant()])
    if (number === lastRead) candidates.value = grantedSources(sources, grant)
  }
  const refreshCandidates = () => attempt('station picker', readCandidates)

  refreshCandidates()
  watch(
    [() => catalogue.SourceLoading, () => catalogue.SourceUpdatedAt, () => app.Mounted],
    ([isLoading]) => {
      if (!isLoading) refreshCandidates()
    },
  )
  catalogue.get_sources()

  return candidates
}
