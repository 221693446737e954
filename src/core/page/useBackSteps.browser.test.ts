import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { createRouter, createWebHistory } from 'vue-router'
import { sleep } from '@/core/values/sleep'
import { formerScreen, useBackSteps } from './useBackSteps'
import { holdNothing, useLastQuestion, useLayer } from './useLayer'

const screen = { render: () => null }
const isMenuOpen = ref(false)
const isUnsaved = ref(false)
const ask = vi.fn()
useLastQuestion(ask, isUnsaved)
useLayer(() => (isMenuOpen.value = false), isMenuOpen)

history.pushState(null, '', '/first')
const router = createRouter({
  history: useBackSteps(createWebHistory('/')),
  routes: ['/first', '/second', '/third'].map(path => ({ path, component: screen })),
})
const place = () => [router.currentRoute.value.path, location.pathname]
const at = (path: string) => [path, path]

async function stepBack() {
  history.back()
  await sleep(150)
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
  expect(formerScreen(router)).toBeNull()

  const leave = vi.spyOn(history, 'back').mockReturnValue()
  history.go(-1)
  await expect.poll(() => leave).toHaveBeenCalledOnce()
  leave.mockRestore()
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
  history.back()
  history.back()
  await sleep(400)
  expect(place()).toEqual(at('/third'))
  expect(ask).toHaveBeenCalledOnce()
})
