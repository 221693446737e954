import { useDatabaseStore } from '@/core/database/databaseStore'
import { isOwnWork } from '@/core/session/ownWork'
import { useRequestStore } from '@/core/session/requestStore'

/** The records that wait on this device for a connection. */
export function useUnsentWork() {
  const database = useDatabaseStore()
  const request = useRequestStore()

  /** Of the signed-in user: other people's records on the device are not theirs to see. */
  async function countUnsent() {
    const queue = await database.getRecords('SyncTable')
    return queue.filter(record => isOwnWork(record, request.User?.id)).length
  }

  return { countUnsent }
}
