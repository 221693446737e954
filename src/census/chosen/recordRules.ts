import type { RecordRules } from '@/core/queue/recordRules'
import { useCensusStore } from './censusStore'

/** With a record goes the draft that it was made of, or the next source would begin with its answers. */
export const onLeaving: RecordRules['onLeaving'] = record => useCensusStore().endAfter(record)
