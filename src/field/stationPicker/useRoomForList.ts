import { onScopeDispose, watch, type Ref } from 'vue'

/** So many pixels show enough of a list to choose from. */
const enough = 240
/** A keyboard takes more of the screen than that; the address bar of a browser, which comes and goes, takes less. */
const leastKeyboard = 120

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

  function room() {
    if (!screen || !list.value) return Infinity
    return screen.offsetTop + screen.height - list.value.getBoundingClientRect().top
  }

  function fit(mayMove: boolean) {
    if (!list.value) return
    list.value.style.maxBlockSize = limit
    const isTight = room() < Math.min(enough, list.value.offsetHeight)
    if (isTight && mayMove) field.value?.scrollIntoView({ behavior: 'instant' })
    limit = `${Math.max(room(), enough)}px`
    list.value.style.maxBlockSize = limit
  }

  function followScreen() {
    const taken = height - (screen?.height ?? 0)
    height -= taken
    fit(taken > leastKeyboard)
  }

  watch(list, () => fit(true), { flush: 'post' })
  screen?.addEventListener('resize', followScreen)
  onScopeDispose(() => screen?.removeEventListener('resize', followScreen))
}
