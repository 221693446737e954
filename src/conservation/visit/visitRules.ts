import { useDatabaseStore } from '@/core/database/databaseStore'
import type { RecordRules } from '@/core/queue/recordRules'

/** So old that a later list of the server never takes it for the newest record on the device. */
const beforeAllLists = '2020-01-01T00:00:00.000000Z'

/** A visit that has arrived stays on the device as the server has it. */
export const visitRules: RecordRules = {
  async onSent({ db_key }, answer) {
    const { Model } = Object(answer) as { Model?: { id?: number } | null }
    if (!Model?.id) return
    const type_id = `${db_key[0]}_${Model.id}`
    await useDatabaseStore().putRecord('Reports', type_id, { ...Model, type_id, updated_at: beforeAllLists })
  },
}
