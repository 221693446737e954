import { shallowReactive, watch, type WatchSource } from 'vue'

/** Does something else than to leave the screen. `goOn` takes the step after all. */
type Hold = (goOn: () => unknown) => unknown

/** What holds a step back now, the topmost last. */
const holds = shallowReactive<Hold[]>([])

function holdWhile(isOpen: WatchSource<boolean>, hold: Hold, isLowest = false) {
  watch(
    isOpen,
    (isOpen, _, onCleanup) => {
      if (!isOpen) return
      const own: Hold = goOn => hold(goOn)
      if (isLowest) holds.unshift(own)
      else holds.push(own)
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
  holdWhile(isOpen, () => close())

/** For a screen on which something would be lost: a step back that finds nothing to close has it asked first. */
export const useLastQuestion = (ask: Hold, isUnsaved: WatchSource<boolean>) => holdWhile(isUnsaved, ask, true)

/**
 * Closes what lies on top, or has the screen ask, and tells whether there was anything. Buttons that lead back call it
 * as well, before they do.
 */
export function holdsStep(goOn: () => unknown) {
  const hold = holds.at(-1)
  hold?.(goOn)
  return Boolean(hold)
}

export const isAnythingHeld = () => holds.length > 0

/** Before a step that has been agreed to, or that follows a success. */
export const holdNothing = () => void holds.splice(0)
