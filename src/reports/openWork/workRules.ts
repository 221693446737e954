import { useOpenWorkStore } from '@/core/queue/openWorkStore'
import type { RecordRules } from '@/core/queue/recordRules'

// The last save of open work: once it has arrived the work is over, and after a refusal it is open again.

export const onSent: RecordRules['onSent'] = ({ db_key }) => useOpenWorkStore().end(db_key)

export const onRefused: RecordRules['onRefused'] = async ({ db_key }, { corrections }) => {
  await useOpenWorkStore().noteCorrections(db_key, corrections)
  return null
}
