import { scrollAndFlash } from '@/core/page/scrollAndFlash'
import { Toast } from '@/core/page/toast'
import { sleep } from '@/core/values/sleep'
import type { Obstacle } from '@/reports/sections/section'
import { closeDialog } from '@/ui/dialogs/useDialogs'

const foldButton = (id: string) => document.querySelector<HTMLElement>(`#${id} > header [aria-expanded]`)

/** Unfolds a section as its user would, so that what lies in it can be shown. */
export function openSection(id: string) {
  const button = foldButton(id)
  if (button?.ariaExpanded === 'false') button.click()
}

/** Lets the keyboard go on from a section, once the closed review has given the focus back. */
async function enterSection(id: string) {
  await sleep(500)
  foldButton(id)?.focus({ preventScroll: true })
}

/** Leads the user to what keeps a record from going. */
export function leadToObstacle({ SectionID, message, show, elementId = SectionID }: Obstacle) {
  closeDialog('VerifyModal') // the review, where the frame has one
  openSection(SectionID)
  show?.()
  if (!message) return // it speaks for itself

  Toast.vesk('error', message)
  requestAnimationFrame(() => scrollAndFlash(elementId, 70)) // by then a tab that was just opened is drawn
  enterSection(SectionID)
}

/** Whether there is an obstacle. If so, the user is led there. */
export function isHeldUpBy(obstacle: Obstacle | undefined) {
  if (obstacle) leadToObstacle(obstacle)
  return Boolean(obstacle)
}
