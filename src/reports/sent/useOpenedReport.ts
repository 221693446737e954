import { onScopeDispose } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useModelStore } from '@/core/page/modelStore'
import type { ReportRecord } from './reportRecord'
import { kindCodeOf } from './reportTypes'

/** Which report or census record a screen is about: the address names it, else it was handed over last. */
export function useOpenedReport() {
  const router = useRouter()
  const handedOver = useModelStore().Report as ReportRecord | null
  const named = useRoute().query.id
  const BackRoute = { name: 'app_reports' } as const

  let isClosed = false
  onScopeDispose(() => (isClosed = true))

  return {
    /** The code of its kind. */
    code: kindCodeOf(named ? String(named) : handedOver?.type_id),
    BackRoute,
    /** For a screen that has nothing to show, as when this device doesn't know the one in the address. */
    goToList() {
      if (!isClosed) router.replace(BackRoute)
    },
  }
}
