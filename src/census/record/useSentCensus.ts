import { computed } from 'vue'
import { useRouter } from 'vue-router'
import { censusReports } from '@/census/censusReports'
import { useModelStore } from '@/core/page/modelStore'
import { useRequestStore } from '@/core/request/requestStore'
import { lookUp } from '@/core/tables/codeTable'
import type { ReportRecord } from '@/reports/sent/reportRecord'
import { kindCodeOf } from '@/reports/sent/reportTypes'
import { rowFromAnswer } from '@/reports/sent/reportView'
import { useModel } from '@/ui/record/useModel'
import { censusView, type CensusKind } from './censusView'

const toList = { name: 'app_reports' } as const

/** The census record that was opened from the list, in step with the server. Without one the screen goes back there. */
export function useSentCensus() {
  const models = useModelStore()
  const request = useRequestStore()
  const router = useRouter()

  const code = kindCodeOf((models.Report as ReportRecord | null)?.type_id)
  const kind = lookUp<CensusKind>(censusReports, code)

  const model = useModel(
    (record: ReportRecord | undefined) => record && kind && censusView(record, kind, request.User),
    (record, LastUpdated) => rowFromAnswer(record, code, LastUpdated),
    undefined,
    {
      Actions: ['Approved', 'Filed', 'Deleted', 'Returned', 'DeleteMessage', 'SendMessage', 'Refreshed'],
      ModalActions: ['Deleted', 'Returned'],
      LocalTableName: 'Reports',
      LocalPrimaryKey: 'type_id',
      StoreModelKey: 'Report',
      BackRoute: toList,
    },
  )
  if (kind) model.InitModel('', code)
  else router.replace(toList)

  const isConnecting = computed(
    () => Boolean(request.RequestUrl) && request.RequestUrl === model.WebModel.value?.url,
  )
  return { model, isConnecting }
}
