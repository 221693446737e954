import { sleep } from '@/core/values/sleep'

/**
 * Brings an element before the user's eyes and flashes it: in the middle of the view, or `offset` pixels
 * below its top. It waits first, since the dialog or keyboard that covers the element may still be closing.
 */
export async function scrollAndFlash(id: string, offset = 0) {
  const element = document.getElementById(id)
  if (!element) return

  await sleep(500)
  if (offset) {
    window.scrollBy({ top: element.getBoundingClientRect().top - offset, behavior: 'smooth' })
  } else {
    element.scrollIntoView({ block: 'center', behavior: 'instant' })
  }

  await sleep(700)
  element.classList.add('is-flashing')
  await sleep(1000)
  element.classList.remove('is-flashing')
}
