import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import type { RecordRules } from '@/core/queue/recordRules'

/** The last save of open work: once it has arrived the work is over, and after a refusal it is open again. */
export const workRules: RecordRules = {
  onSent: ({ db_key }) => useOpenWorkStore().end(db_key),
  async onRefused({ db_key }, { corrections }) {
    await useOpenWorkStore().noteCorrections(db_key, corrections)
    return null
  },
}
