import { ref } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { randomId } from '@/core/ids'
import { usePolling } from '@/core/usePolling'
import { useRequestStore } from './requestStore'
import type { UserRecord } from './userRecord'

const neededFields = ['id', 'first_name', 'last_name', 'post', 'rule'] as const

/** The colleagues whom screens offer as receivers and operators: a local copy in step with the server. */
export function useReferenceUsers() {
  const request = useRequestStore()
  const database = useDatabaseStore()
  /** Changes when the copy was brought up to date; empty until then. */
  const RefUpdatedAt = ref<string | null>(null)
  const ReferenceLoading = ref(false)

  const { setFetch: get_references } = usePolling(async () => {
    if (!request.User || !request.Token) return
    ReferenceLoading.value = true
    try {
      return await load()
    } finally {
      ReferenceLoading.value = false
    }
  })

  async function load() {
    const newest = await database.lastRecord('ReferenceUsers')
    const LastUpdated = newest?.updated_at ?? null
    let saved: Promise<void> | undefined
    const answer = await request.apiRequest(
      '/reference-users',
      'post',
      { LastUpdated },
      false,
      ({ data }) => (saved = save(Array.isArray(data) ? data : [], LastUpdated)),
    )
    await saved
    return answer
  }

  /** In one batch: the next load asks for what is newer than the newest row, so no older one may be missing. */
  async function save(users: UserRecord[], mark: string | null) {
    const rows = users.filter(user => neededFields.every(field => user[field]))
    rows.sort((a, b) => ((a.updated_at ?? '') < (b.updated_at ?? '') ? -1 : 1))
    if (rows.length) await database.saveBulk('ReferenceUsers', rows, undefined, rows.length)
    RefUpdatedAt.value = mark ?? randomId(10)
  }

  return { RefUpdatedAt, ReferenceLoading, get_references }
}
