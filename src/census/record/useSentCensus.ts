/*
 * Connects the opened report to the model that loads it and keeps it up to date. The code of the
 * report selects its kind, the model turns each record into a view through `censusView`, and the
 * screen receives the model with a flag for a running request. If the code has no kind, or there
 * is no record, control goes to `goToList` instead.
 */
import { computed } from 'vue'
import { censusReports } from '@/census/censusReports'
import { useRequestStore } from '@/core/request/requestStore'
import { lookUp } from '@/core/tables/codeTable'
import type { ReportRecord } from '@/reports/sent/reportRecord'
import { rowFromAnswer } from '@/reports/sent/reportView'
import { useOpenedReport } from '@/reports/sent/useOpenedReport'
import { useModel } from '@/ui/record/useModel'
import { censusView, type CensusKind } from './censusView'

/** The census record that was opened from the list, in step with the server. Without one the screen goes back there. */
export function useSentCensus() {
  const request = useRequestStore()
  const { code, BackRoute, goToList } = useOpenedReport()
  // Looked up once during setup, so the kind stays the same for as long as this screen lives.
  const kind = lookUp<CensusKind>(censusReports, code)

  const model = useModel(
    (record: ReportRecord | undefined) =>
      record && kind ? censusView(record, kind, request.User) : goToList(),
    (record, LastUpdated) => rowFromAnswer(record, code, LastUpdated),
    undefined,
    {
      Actions: ['Approved', 'Filed', 'Deleted', 'Returned', 'DeleteMessage', 'SendMessage', 'Refreshed'],
      ModalActions: ['Approved', 'Filed', 'Deleted', 'Returned'],
      LocalTableName: 'Reports',
      LocalPrimaryKey: 'type_id',
      StoreModelKey: 'Report',
      BackRoute,
    },
  )
  // Without a kind there is no address or access right to build a view from, so nothing is loaded.
  if (kind) model.InitModel('', code)
  else goToList()

  // True only while the current request is for this very record, such as `wells/12`. The `Boolean`
  // test comes first because two missing addresses would also be equal.
  const isConnecting = computed(
    () => Boolean(request.RequestUrl) && request.RequestUrl === model.WebModel.value?.url,
  )
  return { model, isConnecting }
}
