import { createRouter, createWebHistory } from 'vue-router'
import { sleep } from '@/core/values/sleep'
import { useBackSteps } from './useBackSteps'

/** The way to every screen. It begins empty: the start adds the routes, so that nothing down here knows a screen. */
export const router = createRouter({
  history: useBackSteps(createWebHistory('/')),
  routes: [],
  async scrollBehavior(to, from, saved) {
    if (to.path === from.path) return false // a form that asks before it is left stays where it was
    if (saved) await pageReaches(saved.top)
    return saved ?? { top: 0, left: 0 }
  },
})

/** A list draws its rows after its screen: only then is there a place to go back to. Waits two seconds at most. */
async function pageReaches(top: number) {
  const isTooShort = () => document.documentElement.scrollHeight - window.innerHeight < top
  for (let rests = 40; rests && isTooShort(); rests--) await sleep(50)
}
