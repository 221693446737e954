import { onBeforeUnmount, shallowRef } from 'vue'
import type { OpenWork } from '@/core/queue/openWorkStore'
import { provideKeeper, type Keeper } from './useKeeper'

/** The work that stands on the calling screen. No other tab can open it for as long as it does. */
export function useOpened() {
  const opened = shallowRef<OpenWork>()
  const beginKeeping = provideKeeper()

  let isClosed = false
  let letGo = () => {}
  onBeforeUnmount(() => {
    isClosed = true
    letGo()
  })

  /** Shows work that `takeOpenWork` has given, with what gives it back to the other tabs. */
  function showWork(work: OpenWork, release: () => void, ofScreen?: Partial<Keeper>) {
    if (opened.value || isClosed) return release() // a second tap, or nobody waits any more
    letGo = release
    beginKeeping(work, ofScreen)
    opened.value = work
  }
  function closeWork() {
    opened.value = undefined
    letGo()
  }

  return { opened, showWork, closeWork }
}
