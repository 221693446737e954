import { onScopeDispose, watch, type Ref } from 'vue'

/** So many pixels show enough of a list to choose from. */
const enough = 240

/**
 * Keeps the list under a field within what the screen and the keyboard of a phone leave free. Where that is too
 * little, the page moves the field up first.
 */
export function useRoomForList(
  field: Readonly<Ref<HTMLElement | null>>,
  list: Readonly<Ref<HTMLElement | null>>,
) {
  const screen = window.visualViewport

  function room() {
    if (!screen || !list.value) return Infinity
    return screen.offsetTop + screen.height - list.value.getBoundingClientRect().top
  }

  function fit() {
    if (!list.value) return
    list.value.style.maxBlockSize = ''
    if (room() < Math.min(enough, list.value.offsetHeight))
      field.value?.scrollIntoView({ behavior: 'instant' })
    list.value.style.maxBlockSize = `${Math.max(room(), enough)}px`
  }

  watch(list, fit, { flush: 'post' })
  screen?.addEventListener('resize', fit)
  onScopeDispose(() => screen?.removeEventListener('resize', fit))
}
