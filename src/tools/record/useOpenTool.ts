import { computed, onScopeDispose } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useModelStore } from '@/core/page/modelStore'
import { useRequestStore } from '@/core/request/requestStore'
import { hasArrived } from '@/tools/doneBefore'
import { readKind } from '@/tools/toolKinds'
import { toolRow, type ToolRecord } from '@/tools/toolRecord'
import { mayManage } from '@/tools/toolState'
import { changedAt, datedBack } from '@/ui/lists/changedAt'
import { useModel } from '@/ui/record/useModel'

const changes = ['Disabled', 'Edited', 'UserEdited']

/** What the screen shows of a tool, with its last change as its reader means it. */
const toolView = (tool: ToolRecord) => ({
  url: `/tools/${tool.id}`,
  AssignForm: { description: '' },
  tool: { ...tool, updated_at: changedAt(tool) },
})

/** The tool that was opened from the list, in step with the server. Without one the screen goes back there. */
export function useOpenTool() {
  const request = useRequestStore()
  const router = useRouter()
  const type = readKind(useRoute().query.type)
  const BackRoute = { name: 'app_tools', query: { type } } as const

  let isClosed = false
  onScopeDispose(() => (isClosed = true))
  function goToList() {
    if (!isClosed) router.replace(BackRoute)
  }

  const model = useModel(
    (tool: ToolRecord | undefined) => (tool?.id ? toolView(tool) : goToList()),
    // It is laid over the stored one, and an approval that has ended may not be mentioned any more.
    (tool, LastUpdated) => toolRow(datedBack({ apr_at: null, ...tool }, LastUpdated)),
    undefined,
    {
      Actions: ['Activated', ...changes, 'DeleteMessage', 'SendMessage', 'Refreshed'],
      ModalActions: changes,
      LocalTableName: 'Tools',
      LocalPrimaryKey: 'type_id',
      StoreModelKey: 'Tool',
      BackRoute,
      isDone: (posted, now) => Boolean(tool.value && hasArrived(posted, [tool.value], [now])),
    },
  )
  if (useModelStore().Tool) model.InitModel('tools.', type)
  else goToList()

  const { WebModel, Action } = model
  const tool = computed((): ToolRecord | undefined => WebModel.value?.tool)
  const isConnecting = computed(
    () => Boolean(request.RequestUrl) && request.RequestUrl === WebModel.value?.url,
  )
  return {
    model,
    tool,
    BackRoute,
    isConnecting,
    isUnderWay: (action: string) => isConnecting.value && Action.value === action,
    EditedBtn: computed(() => Boolean(tool.value && mayManage(tool.value, request.User))),
  }
}
