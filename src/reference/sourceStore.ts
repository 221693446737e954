import { defineStore } from 'pinia'
import { useTableSync } from '@/core/database/useTableSync'

/** The local catalogue of stations and water sources. */
export const useSourceStore = defineStore('source', () => {
  const {
    loading: SourceLoading,
    updatedAt: SourceUpdatedAt,
    startSync: get_sources,
  } = useTableSync('Sources', '/sources', source => 'type' in source)

  return { SourceLoading, SourceUpdatedAt, get_sources }
})
