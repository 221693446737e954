import { useModelStore } from '@/core/page/modelStore'
import { router } from '@/core/page/router'
import { useRequestStore } from '@/core/request/requestStore'
import { readKind } from './toolKinds'
import { keyOfTool, type ToolRecord } from './toolRecord'
import { mayManage } from './toolState'

/** The tool that was opened last. */
export const openedTool = () => useModelStore().Tool as ToolRecord | null

/** Says in the history of this tab which tool a screen is about: another tab may have opened another one last. */
export function aboutTool() {
  const tool = openedTool()
  return { Tool: tool ? keyOfTool(tool) : '' }
}

/** The screen of the tool that was opened last. */
export const toRecord = () =>
  ({ name: 'app_tool', query: { type: readKind(openedTool()?.type) }, state: aboutTool() }) as const

/** For screens about a tool: after a reload they may find another one. Then the record of their own is opened first. */
export function forSameTool() {
  const { Tool } = router.options.history.state
  if (!Tool || Tool === aboutTool().Tool) return true
  return { name: 'app_tool', query: { type: readKind(String(Tool).split('_')[0]) }, state: { Tool } } as const
}

/** For screens that change a tool: who may not manage it is led to its record. */
export function forManagers() {
  const isSame = forSameTool()
  if (isSame !== true) return isSame
  const tool = openedTool()
  return (tool && mayManage(tool, useRequestStore().User)) || toRecord()
}
