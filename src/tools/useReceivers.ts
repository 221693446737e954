import { shallowRef, watch } from 'vue'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { attempt } from '@/core/values/attempt'
import type { UserRecord } from '@/core/values/userRecord'

/** The colleagues to whom a tool can be handed: those with a confirmed post, as soon as the server has named them. */
export function useReceivers() {
  const user = useUserStore()
  const database = useDatabaseStore()
  const receivers = shallowRef<UserRecord[]>([])

  async function readColleagues() {
    await database.createDatabase() // after a reload it would still answer that there is nobody
    const colleagues = await database.getRecords('ReferenceUsers')
    receivers.value = colleagues.filter(
      ({ deleted_at, rule, rule_verified_at }) => !deleted_at && rule && rule_verified_at,
    )
  }
  watch(
    () => user.RefUpdatedAt,
    () => attempt('colleagues', readColleagues),
    { immediate: true },
  )
  if (!user.RefUpdatedAt) user.get_references()

  return receivers
}
