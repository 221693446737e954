import { ref, shallowRef } from 'vue'
import type { CodeTable } from '@/core/tables/codeTable'
import { fieldKinds, getTranslateValue, withCommonLabels } from './reportFields'
import { ColorLevels, FaLevels, hasReportAccess, ReportLevels } from './reportLevels'
import { getReportTree } from './reportTree'
import { ReportTypeKeys } from './reportTypes'

/** All that screens need to know of sent reports, with the kind of the one that they show. */
export function useReport() {
  if (!Object.keys(ReportTypeKeys).length)
    throw new Error(
      'No kind of report is known yet. Let routes.ts load this screen as it loads sentReport.ts; a test imports "@/reportKinds".',
    )

  const ReportType = ref('')
  const ReportUrl = ref('')
  const ReportKeys = shallowRef<CodeTable>()

  return {
    ReportTypeKeys,
    ReportLevels,
    FaLevels,
    ColorLevels,
    hasReportAccess,
    getReportTree,
    /** The labels of the detail table: those of the kind, then those that all kinds share. */
    ReportFormKey: () => withCommonLabels(ReportKeys.value),
    getTranslateValue,
    ...fieldKinds,
    ReportType,
    ReportUrl,
    ReportKeys,
  }
}
