import { onBeforeUnmount, ref, watch, type Ref } from 'vue'

/** Becomes true when an element first comes near the screen; one in a closed section never does. */
export function useSeen(element: Readonly<Ref<HTMLElement | null>>) {
  const isSeen = ref(false)
  const observer = new IntersectionObserver(
    entries => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return
      isSeen.value = true
      observer.disconnect()
    },
    { rootMargin: '200px' },
  )
  watch(element, found => found && observer.observe(found))
  onBeforeUnmount(() => observer.disconnect())
  return isSeen
}
