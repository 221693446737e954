import { projectPaths } from '@/core/queue/projectPaths'
import type { RecordRulesByPath } from '@/core/queue/recordRules'
import { mapTable } from '@/core/tables/codeTable'
import { CensusReportTitles } from '@/core/tables/waterSources'

const curatorDay = () => import('@/surface/curators/dayRules')
const census = () => import('@/census/chosen/recordRules')
const openWork = () => import('@/reports/openWork/workRules')

/** Where the rules stand by which some records go through the queue, by the path to which they are posted. */
export const recordRules: RecordRulesByPath = {
  '/reports/create': () => import('@/conservation/visit/visitRules').then(({ visitRules }) => visitRules),
  '/evaporation_curators/store': curatorDay,
  '/hydrometry_curators/store': curatorDay,
  '/rain_curators/store': curatorDay,
  ...mapTable(CensusReportTitles, () => census),
  [projectPaths.excavation]: openWork,
  [projectPaths.pumpingTest]: openWork,
}
