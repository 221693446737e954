import { onScopeDispose, ref } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { Toast } from '@/core/page/toast'
import { RequestErrorMessages, useRequestStore } from '@/core/request/requestStore'
import { attempt } from '@/core/values/attempt'
import { postedBy, type Sections } from '@/reports/sections/section'
import { useSections } from '@/reports/sections/useSections'
import type { ToolKind } from '@/tools/toolKinds'
import type { ToolRecord } from '@/tools/toolRecord'
import { useModal } from '@/ui/dialogs/useModal'
import { createToolPost } from './createToolPost'

interface Settings<State> {
  sections: Sections<State>
  /** What the sections have to know, read anew whenever they are asked. */
  state: () => State
  /** The tool that it is about, or the kind of a new one. */
  subject: ToolRecord | ToolKind
  BackUrl: RouteLocationRaw
  isBegun: () => boolean
  onSent?: () => unknown
}

/**
 * The way of what was entered about a tool to the server, and out of its screen. Nothing waits on the device: where it
 * fails, all stays as it is for another try.
 */
export function useToolForm<State>({ sections, state, subject, BackUrl, isBegun, onSent }: Settings<State>) {
  const guard = useModal({ isUnsaved: isBegun })
  guard.BackUrl.value = BackUrl
  const { isReady } = useSections(sections, state)
  const isSending = ref(false)

  /** Another user may have signed in in another tab. Nothing of this form goes under their name. */
  const request = useRequestStore()
  const owner = request.User?.id
  const isOwn = () => request.User?.id === owner

  let isClosed = false
  onScopeDispose(() => (isClosed = true))
  const post = createToolPost(subject, () => !isClosed && isOwn())

  async function attemptToSend() {
    if (!(await isReady())) return
    if (!isOwn()) return Toast.vesk('error', RequestErrorMessages[401] ?? '')

    if (!(await post(postedBy(sections, state())))) return
    onSent?.()
    await guard.RemoveSaveModal()
  }

  async function send() {
    if (isSending.value) return
    isSending.value = true
    await attempt('form of a tool', attemptToSend)
    isSending.value = false
  }

  return { isSending, send, leave: () => guard.RemoveSaveModal() }
}
