import { inject, onScopeDispose, provide, reactive, shallowReactive, type InjectionKey } from 'vue'

/** Asks before something would be lost. `goOn` closes the dialog after all. */
interface Guard {
  isUnsaved: () => boolean
  ask: (goOn: () => unknown) => unknown
}

interface Dialog {
  isOpen: boolean
  /** Only its own buttons close it, no step back. */
  mustBeAnswered: boolean
  /** Asks before a step back loses what was entered in it. */
  guard?: Guard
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

export function hasOpenDialog() {
  return [...dialogs.values()].some(({ isOpen }) => isOpen)
}

export function closeAllDialogs() {
  for (const dialog of dialogs.values()) dialog.isOpen = false
}

const DialogKey: InjectionKey<Dialog> = Symbol('Dialog')
export const useDialogAround = () => inject(DialogKey, undefined)

/** For the dialog itself: makes it known by its id until its screen closes. */
export function useDialog(id: string): Dialog {
  const dialog = reactive<Dialog>({ isOpen: false, mustBeAnswered: false })
  dialogs.set(id, dialog)
  provide(DialogKey, dialog)
  onScopeDispose(() => {
    // The next screen may already have brought its own dialog of this id.
    if (dialogs.get(id) === dialog) dialogs.delete(id)
  })
  return dialog
}

const fields = ':is(input, textarea, select):enabled:not([hidden], [readonly]:not([role=combobox]))'

/**
 * Who opens a dialog by keyboard goes on in its first field, never on a button that closes it. Where that is filled in
 * already, others bear `data-first`. On a touch screen nothing is focused but the dialog itself, or the phone's keyboard
 * would cover it.
 */
export function focusFirstField(dialog: HTMLElement) {
  const isTouched = matchMedia('(pointer: coarse)').matches
  const selectors = isTouched ? [] : [`[data-first] ${fields}`, fields]
  const offered = selectors.flatMap(selector => [...dialog.querySelectorAll<HTMLElement>(selector)])
  const first = offered.find(({ offsetParent }) => offsetParent) ?? dialog
  first.focus()
  if (first instanceof HTMLInputElement) first.select() // as after a Tab, or what is typed would join what stands there
}

/** The same as a dialog opens. */
export function focusDialog(event: Event) {
  event.preventDefault()
  focusFirstField(event.target as HTMLElement)
}
