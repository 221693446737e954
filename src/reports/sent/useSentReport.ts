/*
 * Joins what the screen of one report needs: the opened report's code leads to its kind, and the
 * kind gives the path, the labels and the extra component. `useModel` keeps the record, turning it
 * into a view with `reportView` and an answer of the server into a row with `rowFromAnswer`.
 * `ReportKeys` has to be set before `ReportFormKey` is called, which reads it.
 */
import { computed, defineAsyncComponent } from 'vue'
import { lazyPart } from '@/core/page/lazyPart'
import { useRequestStore } from '@/core/request/requestStore'
import { lookUp } from '@/core/tables/codeTable'
import { useModel } from '@/ui/record/useModel'
import { ReportLabelSets } from './reportLabels'
import type { ReportRecord } from './reportRecord'
import { rowFromAnswer, kindOnScreen, reportView } from './reportView'
import { useOpenedReport } from './useOpenedReport'
import { useReport } from './useReport'

const Actions = [
  'Approved',
  'Edited',
  'Deleted',
  'Returned',
  'TamabSend',
  'DeleteMessage',
  'SendMessage',
  'Refreshed',
]

/** The report that was opened from the list, in step with the server. Without one the screen goes back there. */
export function useSentReport() {
  const request = useRequestStore()
  const { code, BackRoute, goToList } = useOpenedReport()

  const { ReportType, ReportKeys, ReportFormKey } = useReport()
  ReportType.value = code
  // Undefined for a census record or an unknown code; then no model is started and the screen goes
  // back to the list.
  const kind = kindOnScreen(code)
  ReportKeys.value = lookUp(ReportLabelSets, kind?.report_key)

  // The first function makes the view, or leaves for the list when there is no report; the second
  // makes the row to keep.
  const model = useModel(
    (report: ReportRecord | undefined) => (report ? reportView(report, code, request.User) : goToList()),
    (report, LastUpdated) => rowFromAnswer(report, code, LastUpdated),
    undefined,
    {
      Actions,
      LocalTableName: 'Reports',
      LocalPrimaryKey: 'type_id',
      StoreModelKey: 'Report',
      BackRoute,
    },
  )
  if (kind) model.InitModel(`${kind.url}.`, code)
  else goToList()

  // The first test matters when nothing is under way: two absent addresses would otherwise count
  // as equal.
  const isConnecting = computed(
    () => Boolean(request.RequestUrl) && request.RequestUrl === model.WebModel.value?.url,
  )
  const isRefreshing = computed(() => isConnecting.value && model.Action.value === 'Refreshed')

  // Read once, as the kind does not change while the screen lives.
  const labels = ReportFormKey()
  // Stays undefined for a kind without such a component, so the screen must allow for that.
  const details = kind?.details && defineAsyncComponent(lazyPart(kind.details).awaitPart)

  return { model, labels, details, isConnecting, isRefreshing }
}
