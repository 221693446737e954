/*
 * Drives a real router and the browser's own history together to check what a step back does while
 * something holds it. One menu flag and one unsaved flag are registered once for all tests, which
 * only flip them. The tests share one growing history: the two that leave the app need a first
 * screen with none before it, so they come first.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { createRouter, createWebHistory } from 'vue-router'
import { formerScreen, leaveBehind, useBackSteps } from './useBackSteps'
import { holdNothing, useLastQuestion, useLayer } from './useLayer'

const screen = { render: () => null }
const isMenuOpen = ref(false)
const isUnsaved = ref(false)
const ask = vi.fn()
useLastQuestion(ask, isUnsaved)
useLayer(() => (isMenuOpen.value = false), isMenuOpen)

// Must run before the router's history is created, which starts from the current entry. The entry
// before this one lets a step back from the first screen stay in the document and fire popstate.
history.pushState(null, '', '/first')
const router = createRouter({
  history: useBackSteps(createWebHistory('/')),
  routes: ['/first', '/second', '/third'].map(path => ({ path, component: screen })),
})
const place = () => [router.currentRoute.value.path, location.pathname]
const at = (path: string) => [path, path]

/** Waits until the router is where the browser is, whether the step was held or not. */
async function stepBack(steps = 1) {
  const isTaken = new Promise(resolve => addEventListener('popstate', resolve, { once: true }))
  for (let step = 0; step < steps; step++) history.back()
  await isTaken
  await expect.poll(() => new Set(place()).size).toBe(1)
}

async function leaveTheApp() {
  const leave = vi.spyOn(history, 'back').mockReturnValue()
  // Goes by go(-1), since back() is replaced here: it is the call by which useBackSteps leaves the
  // app.
  history.go(-1)
  await expect.poll(() => leave).toHaveBeenCalledOnce()
  leave.mockRestore()
}

beforeEach(async () => {
  isMenuOpen.value = isUnsaved.value = false
  ask.mockClear()
  await router.push('/first')
})

it('holds a step on the first screen, too, and lets a later one leave it', async () => {
  isMenuOpen.value = true
  await stepBack()
  expect(isMenuOpen.value).toBe(false)
  expect(place()).toEqual(at('/first'))
  // Both entries show /first, so the paths agree even before the way back is over. Only the twin
  // has /first as its back entry.
  await expect.poll(() => history.state.back).toBe('/first')
  expect(formerScreen(router)).toBeNull()
  await leaveTheApp()
})

it('leaves the app from the screen that has taken the place of the first one', async () => {
  isMenuOpen.value = true
  isMenuOpen.value = false
  await leaveBehind(router, '/third')
  await leaveTheApp()
  expect(place()).toEqual(at('/third'))
})

it('closes what lies on top, then asks, and leaves once that is agreed to', async () => {
  await router.push('/second')
  isMenuOpen.value = isUnsaved.value = true
  await stepBack()
  expect(isMenuOpen.value).toBe(false)
  expect(ask).not.toHaveBeenCalled()
  expect(place()).toEqual(at('/second'))

  await stepBack()
  expect(place()).toEqual(at('/second'))
  const [goOn] = ask.mock.lastCall ?? []
  // isUnsaved is still true, so without this the repeated step would be asked about again instead
  // of reaching the router.
  holdNothing()
  goOn()
  await expect.poll(place).toEqual(at('/first'))
})

it('lets a link lead on at once, whatever lies over the screen', async () => {
  await router.push('/second')
  isMenuOpen.value = isUnsaved.value = true
  await router.push('/third')
  expect(place()).toEqual(at('/third'))
  expect(ask).not.toHaveBeenCalled()
})

it('stays where it is for several steps at once', async () => {
  await router.push('/second')
  await router.push('/third')
  isUnsaved.value = true
  // The first event sets the position to return to. What arrives before that is reached only
  // prolongs the return, so ask isn't called again.
  await stepBack(2)
  expect(place()).toEqual(at('/third'))
  expect(ask).toHaveBeenCalledOnce()
})

it.each([
  { next: '/second', then: '/first', because: 'the user came from there' },
  { next: '/first', then: '/second', because: 'the user came from elsewhere' },
])('leads to $next from a screen that is done, and then back to $then: $because', async ({ next, then }) => {
  await router.push('/second')
  await router.push('/third')
  await leaveBehind(router, next)
  expect(place()).toEqual(at(next))

  await stepBack()
  expect(place()).toEqual(at(then))
})

it('finds no screen again that was done with while a step back from it was held', async () => {
  await router.push('/second')
  await router.push('/third')
  isUnsaved.value = true
  // While ask runs, the browser is already on /second and the route still on /third. So
  // leaveBehind replaces instead of going back, and that pushes /first after /second and drops
  // /third.
  ask.mockImplementationOnce(() => leaveBehind(router, '/first'))
  await stepBack()
  expect(place()).toEqual(at('/first'))

  isUnsaved.value = false
  await stepBack()
  expect(place()).toEqual(at('/second'))
})
