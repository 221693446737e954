import { ref } from 'vue'

/**
 * Tells whether a text was cut at its limit. The browser does so before anybody can take out of a pasted number what
 * doesn't count, so that is done here first: `read` gives a text as it counts.
 */
export function useTextLimit(read: (text: string) => string) {
  const isCut = ref(false)

  function onBeforeinput(event: Event) {
    const { data } = event as InputEvent
    const input = event.target as HTMLInputElement
    const { value, maxLength, selectionStart, selectionEnd } = input
    const text = value.slice(0, selectionStart ?? 0) + (data ?? '') + value.slice(selectionEnd ?? 0)
    isCut.value = Boolean(data) && text.length > maxLength
    if (!isCut.value || !event.cancelable || data?.length === 1) return

    const counted = read(text)
    if (counted.length > maxLength) return
    event.preventDefault()
    input.select()
    document.execCommand('insertText', false, counted) // as if it was typed, so that it can be undone, too
    isCut.value = false
  }
  return { isCut, onBeforeinput }
}
