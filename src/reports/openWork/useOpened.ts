import { onBeforeUnmount, shallowRef } from 'vue'
import type { OpenWork } from '@/core/queue/openWorkStore'
import { provideKeeper, type Keeper } from './useKeeper'

/** After a reload the old page may hold its work for a moment longer, in milliseconds. */
export const patience = 1000

/** The work that stands on the calling screen. No other tab can open it for as long as it does. */
export function useOpened() {
  const opened = shallowRef<OpenWork>()
  const beginKeeping = provideKeeper()

  let isClosed = false
  let isWritten: () => Promise<unknown> = async () => {}
  let letGo = () => {}
  onBeforeUnmount(async () => {
    isClosed = true
    await isWritten() // whoever opens it next finds the last answer, too
    letGo()
  })

  /** Shows work that `takeOpenWork` has given, with what gives it back to the other tabs. */
  function showWork(work: OpenWork, release: () => void, ofScreen?: Partial<Keeper>) {
    if (opened.value || isClosed) return release() // a second tap, or nobody waits any more
    letGo = release
    isWritten = beginKeeping(work, ofScreen).isKept
    opened.value = work
  }
  function closeWork() {
    opened.value = undefined
    letGo()
  }

  return { opened, showWork, closeWork }
}
