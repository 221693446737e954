import { watch } from 'vue'
import type { RouteLocationRaw, Router, RouterHistory } from 'vue-router'
import { holdNothing, holdsStep, isAnythingHeld } from './useLayer'

const settlingTime = 100

/**
 * A step back, by the browser's button, a swipe or the phone's key, closes what lies over the screen, and then has the
 * screen ask where something would be lost (`useLayer`). The router only hears of a step that nothing has held.
 */
export function useBackSteps(entries: RouterHistory) {
  const position = () => Number(entries.state.position)

  // A held step has been taken all the same, so it is taken back. Another one can come in between: then the way back
  // begins anew once the history rests.
  let returnsTo: number | null = null
  let timer: ReturnType<typeof setTimeout> | undefined
  const comeBack = () => returnsTo !== null && history.go(returnsTo - position())
  function goOnReturning() {
    clearTimeout(timer)
    if (position() === returnsTo) returnsTo = null
    else timer = setTimeout(comeBack, settlingTime)
  }

  function isHeld(delta: number) {
    returnsTo = position() - delta
    // A form only hears of a text when its field is left.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    if (holdsStep(() => history.go(delta))) return true
    returnsTo = null
    return false
  }

  const { listen, push, replace } = entries
  entries.push = (to, data) => {
    returnsTo = null // there is nothing left to come back to
    push(to, data)
  }
  // On the way back the entry that is to be replaced is the next one, and a new one drops it.
  entries.replace = (to, data) => (returnsTo === null ? replace(to, data) : entries.push(to, data))
  entries.listen = follow =>
    listen((to, from, step) => {
      const { delta } = step
      if (returnsTo !== null) goOnReturning()
      else if (delta < 0 && isHeld(delta)) comeBack()
      else if (delta < 0 && (to === from || hasTwin())) {
        replace(from) // the screen stays if there is nothing before it
        history.back()
      } else follow(to, from, step)
    })

  // A step back from the first entry would close the app. So that one gets a twin, which the step can use up; where
  // nothing holds the step, it leads on from there. So it does when another screen has taken the place of the twin.
  const hasTwin = () => entries.state.forward === entries.location
  function addTwin() {
    if (returnsTo === null && !entries.state.back) entries.push(entries.location)
  }
  watch(isAnythingHeld, isHeld => isHeld && addTwin(), { flush: 'sync' })
  return entries
}

/** The screen from which the user came to this one, if it was one of the app. */
export function formerScreen({ options: { history } }: Router) {
  const { back } = history.state
  return typeof back === 'string' && back !== history.location ? back : null
}

/** Leads from a screen that is done with to another one. No step back finds it again. */
export async function leaveBehind(router: Router, next: RouteLocationRaw) {
  const isAtRest = router.options.history.location === router.currentRoute.value.fullPath
  const isReturn = isAtRest && formerScreen(router) === router.resolve(next).fullPath
  if (!isReturn) return router.replace(next)
  holdNothing()
  return new Promise<void>(resolve => {
    const stopWaiting = router.afterEach(() => {
      stopWaiting()
      resolve()
    })
    router.back()
  })
}
