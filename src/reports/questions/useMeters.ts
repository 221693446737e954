import { shallowRef, watch } from 'vue'
import { useUserStore } from '@/core/account/userStore'
import { useDatabaseStore } from '@/core/database/databaseStore'
import type { Row } from '@/core/database/schema'
import { useAppStore } from '@/core/page/appStore'
import { attempt } from '@/core/values/attempt'
import { metersOf, type MeterType } from './meters'

/** The row of the user's tools; none until the local database is ready. It follows what the server hands out. */
export function useTools() {
  const app = useAppStore()
  const user = useUserStore()
  const database = useDatabaseStore()

  const tools = shallowRef<Row>()
  const readTools = async () => (tools.value = await database.getRecord('AppSetting', 'Tools'))
  watch([() => app.Mounted, () => user.GrantsKept], () => attempt('tools', readTools), { immediate: true })
  return tools
}

/** Gives the user's meters of a type. */
export function useMeters() {
  const tools = useTools()
  return (type: MeterType) => metersOf(tools.value, type)
}
