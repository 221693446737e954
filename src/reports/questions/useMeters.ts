import { shallowRef, watch } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { Row } from '@/core/database/schema'
import { useAppStore } from '@/core/page/appStore'
import { attempt } from '@/core/values/attempt'
import { metersOf, type MeterType } from './meters'

/** Gives the user's meters of a type; none until the local database is ready. */
export function useMeters() {
  const app = useAppStore()
  const database = useDatabaseStore()

  const tools = shallowRef<Row>()
  const readTools = async () => (tools.value = await database.getRecord('AppSetting', 'Tools'))
  watch(
    () => app.Mounted,
    () => attempt('meters', readTools),
    { immediate: true },
  )
  return (type: MeterType) => metersOf(tools.value, type)
}
