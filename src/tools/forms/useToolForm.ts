import { ref } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { askServer } from '@/core/request/askServer'
import { attempt } from '@/core/values/attempt'
import { postedBy, type Sections } from '@/reports/sections/section'
import { useSections } from '@/reports/sections/useSections'
import { useModal } from '@/ui/dialogs/useModal'

interface Settings<State> {
  sections: Sections<State>
  /** What the sections have to know, read anew whenever they are asked. */
  state: () => State
  url: string
  BackUrl: RouteLocationRaw
  isBegun: () => boolean
  onSent?: () => unknown
}

/**
 * The way of what was entered about a tool to the server, and out of its screen. Nothing waits on the device: where it
 * fails, all stays as it is for another try.
 */
export function useToolForm<State>({ sections, state, url, BackUrl, isBegun, onSent }: Settings<State>) {
  const guard = useModal({ isUnsaved: isBegun })
  guard.BackUrl.value = BackUrl
  const { isReady } = useSections(sections, state)
  const isSending = ref(false)

  async function attemptToSend() {
    if (!(await isReady())) return

    const reply = await askServer(url, postedBy(sections, state()))
    if (reply.end !== 'success') return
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
