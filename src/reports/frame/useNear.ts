import { onScopeDispose, ref, watch, type Ref } from 'vue'

/** Turns true, for good, once an element comes within a screen's height of the view. */
export function useNear(element: Readonly<Ref<HTMLElement | null>>) {
  const isNear = ref(false)
  const observer = new IntersectionObserver(
    entries => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return
      isNear.value = true
      observer.disconnect()
    },
    { rootMargin: '100% 0px' },
  )
  watch(element, () => element.value && observer.observe(element.value), { immediate: true })
  onScopeDispose(() => observer.disconnect())

  return isNear
}
