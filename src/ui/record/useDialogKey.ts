import { ref } from 'vue'
import { closeAllDialogs } from '@/ui/dialogs/useDialogs'

/** Closes the dialogs of a record's screen. */
export function useDialogKey() {
  /** For dialogs that start anew when they were closed, as those that ask for a reason. */
  const dialogKey = ref(0)

  function closeDialogs() {
    closeAllDialogs()
    dialogKey.value++
  }
  return { dialogKey, closeDialogs }
}
