import { createRouter, createWebHistory } from 'vue-router'
import { sleep } from '@/core/values/sleep'
import { isPageGrowing } from './pageGrowth'
import { useBackSteps } from './useBackSteps'

/** The way to every screen. It begins empty: the start adds the routes, so that nothing down here knows a screen. */
export const router = createRouter({
  history: useBackSteps(createWebHistory('/')),
  routes: [],
  async scrollBehavior(to, from, saved) {
    if (to.path === from.path) return false // a form that asks before it is left stays where it was
    if (!saved) return { top: 0, left: 0 }
    const isAwaited = await pageReaches(saved.top)
    return isAwaited && router.currentRoute.value === to && saved
  },
})

/**
 * A list draws its rows after its screen: only then is there a place to go back to. Waits for the rows, and then two
 * seconds at most. Tells whether the user has waited, too, and not begun to read elsewhere.
 */
async function pageReaches(top: number) {
  const moves = new AbortController()
  for (const type of ['wheel', 'touchmove', 'pointerdown', 'keydown'])
    addEventListener(type, () => moves.abort(), { passive: true, signal: moves.signal })

  const isTooShort = () => document.documentElement.scrollHeight - window.innerHeight < top
  for (let rests = 40; rests > 0 && isTooShort() && !moves.signal.aborted;) {
    await sleep(50)
    if (!isPageGrowing()) rests--
  }
  const isAwaited = !moves.signal.aborted
  moves.abort()
  return isAwaited
}
