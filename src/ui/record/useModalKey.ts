import { onScopeDispose, ref } from 'vue'
import { closeAllDialogs } from '@/ui/dialogs/useDialogs'

/** Closes the dialogs of a record's screen, also at the first step back in the history. */
export function useModalKey() {
  /** For dialogs that start anew when they were closed, as those that ask for a reason. */
  const ModalKey = ref(0)

  const stepBack = () => ModalRemove()
  const unregister = () => window.removeEventListener('popstate', stepBack)

  function ModalRemove(isLast = true) {
    closeAllDialogs()
    ModalKey.value++
    if (isLast) unregister()
  }

  window.addEventListener('popstate', stepBack)
  onScopeDispose(unregister)

  return { ModalKey, ModalRemove }
}
