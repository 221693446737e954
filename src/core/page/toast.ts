import { shallowReactive } from 'vue'

/** The kinds of the app itself; an answer of the server may name others, which show as plain messages. */
export type ToastKind = 'error' | 'warning' | 'success' | 'info' | 'infoTick' | (string & {})

export interface ToastMessage {
  id: number
  kind: ToastKind
  title: string
  text: string
  /** Address of a picture beside the text. */
  icon: string
}

const secondsShown = 6
let lastId = 0

/** The messages on the screen, oldest first; `ui` draws them. */
export const toasts = shallowReactive<ToastMessage[]>([])

export function dismissToast(id: number) {
  const index = toasts.findIndex(toast => toast.id === id)
  if (index >= 0) toasts.splice(index, 1)
}

/** What went wrong before says nothing about a new try. */
export function dismissErrors() {
  for (const { id, kind } of [...toasts]) if (kind === 'error') dismissToast(id)
}

/** What is said again while it still stands there takes its own place: a pile would cover the screen. */
function addToast(kind: ToastKind, text: string, title = '', icon = '') {
  const same = toasts.find(toast => toast.kind === kind && toast.text === text && toast.title === title)
  if (same) dismissToast(same.id)
  const id = ++lastId
  toasts.push({ id, kind, title, text, icon })
  setTimeout(dismissToast, secondsShown * 1000, id)
}

function vesk(kind: 'ErrMessage', caption: string, message: string): void
function vesk(kind: 'notify', title: string, body: string, icon: string): void
function vesk(kind: ToastKind, message: string): void
function vesk(kind: ToastKind, first: string, second = '', icon = '') {
  if (kind === 'ErrMessage') addToast('error', second, first)
  else if (kind === 'notify') addToast('notify', second, first, icon)
  else addToast(kind, first)
}

/** Shows a short message over whatever screen is open. */
export const Toast = { vesk }
