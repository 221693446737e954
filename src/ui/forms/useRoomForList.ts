import { onScopeDispose, watch, type Ref } from 'vue'

const leastListHeight = 240
/** A keyboard takes more of the screen than this; the address bar of a browser, which comes and goes, takes less. */
const leastKeyboardHeight = 120

/**
 * Keeps the list under a field within what the screen and the keyboard of a phone leave free. Where that is too
 * little when either opens, the page moves the field up.
 */
export function useRoomForList(
  field: Readonly<Ref<HTMLElement | null>>,
  list: Readonly<Ref<HTMLElement | null>>,
) {
  const screen = window.visualViewport
  let height = screen?.height ?? 0
  /** The list's limit when it was open last. Mostly it still fits, and the page is laid out only once. */
  let limit = ''

  function freeHeight() {
    if (!screen || !list.value) return Infinity
    return screen.offsetTop + screen.height - list.value.getBoundingClientRect().top
  }

  function fitList(mayMove: boolean) {
    if (!list.value) return
    list.value.style.maxBlockSize = limit
    const isTight = freeHeight() < Math.min(leastListHeight, list.value.offsetHeight)
    if (isTight && mayMove) field.value?.scrollIntoView({ behavior: 'instant' })
    limit = `${Math.max(freeHeight(), leastListHeight)}px`
    list.value.style.maxBlockSize = limit
  }

  function followScreen() {
    const taken = height - (screen?.height ?? 0)
    height -= taken
    fitList(taken > leastKeyboardHeight)
  }

  watch(list, () => fitList(true), { flush: 'post' })
  screen?.addEventListener('resize', followScreen)
  onScopeDispose(() => screen?.removeEventListener('resize', followScreen))
}
