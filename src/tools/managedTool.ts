import { useModelStore } from '@/core/page/modelStore'
import { useRequestStore } from '@/core/request/requestStore'
import { readKind } from './toolKinds'
import type { ToolRecord } from './toolRecord'
import { mayManage } from './toolState'

/** The tool that was opened last. */
export const openedTool = () => useModelStore().Tool as ToolRecord | null

/** The screen of the tool that was opened last. */
export const toRecord = () => ({ name: 'app_tool', query: { type: readKind(openedTool()?.type) } }) as const

/** For screens that change a tool: who may not manage it is led to its record. */
export function forManagers() {
  const tool = openedTool()
  return (tool && mayManage(tool, useRequestStore().User)) || toRecord()
}
