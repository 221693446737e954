import { useDatabaseStore } from '@/core/database/databaseStore'
import { useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import type { RoleName } from './roles'

/** Something that somebody did beyond the tasks of the role. */
export interface Activity {
  title: string
  /** In what it is counted. */
  type: string
  description: string
}

/** What somebody did on a day. */
export interface Performance {
  answers: Record<string, string>
  activities: Activity[]
}

/**
 * The days that the signed-in user has recorded in a role. The server has no place for them yet. They lie in the table
 * of the queue, which outlives a session, but without a path nobody sends them.
 */
export function usePerformanceRecords(role: RoleName) {
  const database = useDatabaseStore()
  const queued_by = useRequestStore().User?.id
  const prefix = `performance/${queued_by}/${role}/`

  const open = () => attempt('local database', () => database.createDatabase())

  return {
    async readDay(day: string) {
      await open()
      const row = await database.getRecord('SyncTable', prefix + day)
      return row?.db_key ? (row as unknown as Performance) : null
    },

    /** Tells whether the record is safe now. */
    async keepDay(day: string, performance: Performance) {
      await open()
      const db_key = prefix + day
      return Boolean(await database.putRecord('SyncTable', db_key, { db_key, queued_by, ...performance }))
    },

    async recordedDays() {
      await open()
      const keys = (await database.getRecords('SyncTable')).map(({ db_key }) => db_key)
      return new Set(keys.filter(key => key.startsWith(prefix)).map(key => key.slice(prefix.length)))
    },
  }
}
