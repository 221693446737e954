import { shallowReactive, watch, type WatchSource } from 'vue'

/** Does something else than to leave the screen. `goOn` takes the step after all. */
type Hold = (goOn: () => unknown) => unknown

/** What covers the screen now, the topmost last. */
const layers = shallowReactive<Hold[]>([])

/** What the screen has to ask before it is left. */
const questions = shallowReactive<Hold[]>([])

function holdWhile(isOpen: WatchSource<boolean>, hold: Hold, holds: Hold[]) {
  watch(
    isOpen,
    (isOpen, _, onCleanup) => {
      if (!isOpen) return
      const own: Hold = goOn => hold(goOn)
      holds.push(own)
      onCleanup(() => holds.includes(own) && holds.splice(holds.indexOf(own), 1))
    },
    { immediate: true, flush: 'sync' },
  )
}

/**
 * For all that covers a screen, as a menu, a dialog or the camera: a step back closes it in place of the screen. What
 * has to stay open does nothing when it is told to close.
 */
export const useLayer = (close: () => unknown, isOpen: WatchSource<boolean> = () => true) =>
  holdWhile(isOpen, () => close(), layers)

/** For a screen on which something would be lost: a step back that finds nothing to close has it asked first. */
export const useLastQuestion = (ask: Hold, isUnsaved: WatchSource<boolean>) =>
  holdWhile(isUnsaved, ask, questions)

/**
 * Closes what lies on top, or has the screen ask, and tells whether there was anything. Buttons that lead back call it
 * as well, before they do.
 */
export function holdsStep(goOn: () => unknown) {
  const hold = layers.at(-1) ?? questions[0]
  hold?.(goOn)
  return Boolean(hold)
}

/** The same for what leads elsewhere, whatever lies over the screen: only the screen itself is asked. */
export function asksFirst(goOn: () => unknown) {
  questions[0]?.(goOn)
  return questions.length > 0
}

export const isAnythingHeld = () => layers.length + questions.length > 0

/** Before a step that has been agreed to, or that follows a success. */
export function holdNothing() {
  layers.splice(0)
  questions.splice(0)
}
