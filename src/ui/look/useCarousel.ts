import emblaCarouselVue from 'embla-carousel-vue'
import { onMounted, onUnmounted, ref, useTemplateRef, watch } from 'vue'

const secondsPerSlide = 7

/**
 * Shows one slide at a time, round and round, inside the element with `ref="viewport"`. It plays by itself, but
 * never while somebody touches it, points at it or has the focus in it, nor for people who asked for less motion.
 */
export function useCarousel() {
  const viewport = useTemplateRef<HTMLElement>('viewport')
  const [element, carousel] = emblaCarouselVue({ loop: true, direction: 'rtl', duration: 20 })
  // At once: the carousel looks for its element when the screen is mounted.
  watch(viewport, node => (element.value = node ?? undefined), { flush: 'sync' })

  const selected = ref(0)
  const isMoving = ref(false)

  watch(carousel, embla => {
    embla
      ?.on('select', () => {
        isMoving.value = true
        selected.value = embla.selectedScrollSnap()
      })
      .on('settle', () => (isMoving.value = false))
  })

  const isInUse = () => viewport.value?.parentElement?.matches(':hover, :active, :focus-within')
  const calm = window.matchMedia('(prefers-reduced-motion: reduce)')
  let timer: ReturnType<typeof setInterval>
  onMounted(() => {
    timer = setInterval(() => {
      if (!calm.matches && !isInUse() && !document.hidden) carousel.value?.scrollNext()
    }, secondsPerSlide * 1000)
  })
  onUnmounted(() => clearInterval(timer))

  return {
    selected,
    isMoving,
    showPrevious: () => carousel.value?.scrollPrev(calm.matches),
    showNext: () => carousel.value?.scrollNext(calm.matches),
  }
}
