import { censusReports } from '@/census/censusReports'
import { groundReports } from '@/ground/groundReports'
import { addReportKinds } from '@/reports/sent/reportTypes'
import { theftReports } from '@/reports/theft/theftReports'
import { evaluationReports } from '@/surface/evaluationReports'
import { evaporationReports } from '@/surface/evaporation/evaporationReports'
import * as toCome from './reportKindsToCome'

/** Every kind of report that the server lists. Those about one subject are offered in this order. */
export const reportKinds = {
  ...toCome.hydrometryReports,
  ...evaporationReports,
  ...toCome.rainReports,
  ...evaluationReports,
  ...toCome.storageReports,
  ...toCome.snowReports,
  ...groundReports,
  ...toCome.loggerReports,
  ...toCome.curatorReports,
  ...toCome.repairReports,
  ...theftReports,
  ...censusReports,
}

export type ReportCode = keyof typeof reportKinds

addReportKinds(reportKinds)
