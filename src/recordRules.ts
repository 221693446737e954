import type { RecordRulesByPath } from '@/core/queue/recordRules'

/** Where the rules stand by which some records go through the queue, by the path to which they are posted. */
export const recordRules: RecordRulesByPath = {}
