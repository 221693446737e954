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
  /** What its button does, and the text on that. */
  offer?: { label: string; take: () => unknown }
}

const secondsShown = 6
/** Long enough to read what has happened, and to find the button. */
const secondsOffered = 10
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
function addToast(kind: ToastKind, text: string, title = '', icon = '', offer?: ToastMessage['offer']) {
  const same = toasts.find(toast => toast.kind === kind && toast.text === text && toast.title === title)
  if (same) dismissToast(same.id)
  const id = ++lastId
  toasts.push({ id, kind, title, text, icon, offer })
  setTimeout(dismissToast, (offer ? secondsOffered : secondsShown) * 1000, id)
  return id
}

/** Says what has happened, and offers to do something about it. Gives what ends the offer. */
export function offerByToast(text: string, label: string, take: () => unknown) {
  const id = addToast('info', text, '', '', { label, take })
  return () => dismissToast(id)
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
