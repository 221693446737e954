/*
 * Joins the report kinds of the separate subjects into one table keyed by code and registers it
 * when the module is loaded. Should two sources use the same code, the entry keeps the place of
 * the first but takes the value of the last.
 */
import { censusReports } from '@/census/censusReports'
import { groundReports } from '@/ground/groundReports'
import { addReportKinds } from '@/reports/sent/reportTypes'
import { theftReports } from '@/reports/theft/theftReports'
import { curatorReports } from '@/surface/curators/curatorReports'
import { evaluationReports } from '@/surface/evaluationReports'
import { evaporationReports } from '@/surface/evaporation/evaporationReports'
import { hydrometryReports } from '@/surface/hydrometry/hydrometryReports'
import { loggerReports } from '@/surface/logger/loggerReports'
import { rainReports } from '@/surface/rain/rainReports'
import { repairReports } from '@/surface/repair/repairReports'
import { snowReports } from '@/surface/snow/snowReports'
import { storageReports } from '@/surface/storage/storageReports'

/** Every kind of report that the server lists. Those about one subject are offered in this order. */
export const reportKinds = {
  ...hydrometryReports,
  ...evaporationReports,
  ...rainReports,
  ...evaluationReports,
  ...storageReports,
  ...snowReports,
  ...groundReports,
  ...loggerReports,
  ...curatorReports,
  ...repairReports,
  ...theftReports,
  ...censusReports,
}

export type ReportCode = keyof typeof reportKinds

// Runs on import, so code that relies on the registered kinds must have this module loaded before.
addReportKinds(reportKinds)
