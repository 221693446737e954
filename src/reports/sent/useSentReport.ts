import { computed, defineAsyncComponent } from 'vue'
import { useRouter } from 'vue-router'
import { lazyPart } from '@/core/page/lazyPart'
import { useModelStore } from '@/core/page/modelStore'
import { useRequestStore } from '@/core/request/requestStore'
import { lookUp } from '@/core/tables/codeTable'
import { useModel } from '@/ui/record/useModel'
import { ReportLabelSets } from './reportLabels'
import type { ReportRecord } from './reportRecord'
import { kindCodeOf } from './reportTypes'
import { rowFromAnswer, kindOnScreen, reportView } from './reportView'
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
const toList = { name: 'app_reports' } as const

/** The report that was opened from the list, in step with the server. Without one the screen goes back there. */
export function useSentReport() {
  const models = useModelStore()
  const request = useRequestStore()
  const router = useRouter()

  const { ReportType, ReportKeys, ReportFormKey } = useReport()
  ReportType.value = kindCodeOf((models.Report as ReportRecord | null)?.type_id)
  const kind = kindOnScreen(ReportType.value)
  ReportKeys.value = lookUp(ReportLabelSets, kind?.report_key)

  const model = useModel(
    (report: ReportRecord | undefined) => report && reportView(report, ReportType.value, request.User),
    (report, LastUpdated) => rowFromAnswer(report, ReportType.value, LastUpdated),
    undefined,
    {
      Actions,
      ModalActions: ['Deleted', 'Returned'],
      LocalTableName: 'Reports',
      LocalPrimaryKey: 'type_id',
      StoreModelKey: 'Report',
      BackRoute: toList,
    },
  )
  if (kind) model.InitModel(`${kind.url}.`, ReportType.value)
  else router.replace(toList)

  const isConnecting = computed(
    () => Boolean(request.RequestUrl) && request.RequestUrl === model.WebModel.value?.url,
  )
  const isRefreshing = computed(() => isConnecting.value && model.Action.value === 'Refreshed')

  const labels = ReportFormKey()
  const details = kind?.details && defineAsyncComponent(lazyPart(kind.details).awaitPart)

  return { model, labels, details, isConnecting, isRefreshing }
}
