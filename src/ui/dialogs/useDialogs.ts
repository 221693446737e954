import { onScopeDispose, reactive, shallowReactive } from 'vue'

interface Dialog {
  isOpen: boolean
  /** Only its own buttons close it, no step back. */
  mustBeAnswered: boolean
}

/** The dialogs of the screens that stand, by their element ids. */
const dialogs = shallowReactive(new Map<string, Dialog>())

export function openDialog(id: string, { mustBeAnswered = false } = {}) {
  const dialog = dialogs.get(id)
  if (!dialog) {
    const known = [...dialogs.keys()].join(', ') || 'none'
    throw new Error(`No dialog "${id}" on this screen; it has: ${known}. Add it, or correct the id.`)
  }
  dialog.mustBeAnswered = mustBeAnswered
  dialog.isOpen = true
}

export function closeDialog(id: string) {
  const dialog = dialogs.get(id)
  if (dialog) dialog.isOpen = false
}

export const isDialogOpen = (id: string) => Boolean(dialogs.get(id)?.isOpen)

export function hasOpenDialog() {
  return [...dialogs.values()].some(({ isOpen }) => isOpen)
}

export function closeAllDialogs() {
  for (const dialog of dialogs.values()) dialog.isOpen = false
}

/** For the dialog itself: makes it known by its id until its screen closes. */
export function useDialog(id: string): Dialog {
  const dialog = reactive({ isOpen: false, mustBeAnswered: false })
  dialogs.set(id, dialog)
  onScopeDispose(() => {
    // The next screen may already have brought its own dialog of this id.
    if (dialogs.get(id) === dialog) dialogs.delete(id)
  })
  return dialog
}
