import type { RecordRulesByPath } from '@/core/queue/recordRules'

const curatorDay = () => import('@/surface/curators/dayRules')

/** Where the rules stand by which some records go through the queue, by the path to which they are posted. */
export const recordRules: RecordRulesByPath = {
  '/evaporation_curators/store': curatorDay,
  '/hydrometry_curators/store': curatorDay,
  '/rain_curators/store': curatorDay,
}
