import { onScopeDispose, ref } from 'vue'
import { closeAllDialogs } from '@/ui/dialogs/useDialogs'

/** Closes the dialogs of a record's screen, also at the first step back in the history. */
export function useDialogKey() {
  /** For dialogs that start anew when they were closed, as those that ask for a reason. */
  const dialogKey = ref(0)

  const stepBack = () => closeDialogs()
  const unregister = () => window.removeEventListener('popstate', stepBack)

  function closeDialogs(isLast = true) {
    closeAllDialogs()
    dialogKey.value++
    if (isLast) unregister()
  }

  window.addEventListener('popstate', stepBack)
  onScopeDispose(unregister)

  return { dialogKey, closeDialogs }
}
