/*
 * Follows one element through the scroll, the flash and the end of the flash. It sits between two
 * blocks of 3000px, so that it can reach the middle or the top of any ordinary view.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { scrollAndFlash } from './scrollAndFlash'

beforeEach(() => {
  document.body.innerHTML = '<div style="height: 3000px"></div><div id="depth" style="height: 20px"></div>'
  document.body.insertAdjacentHTML('beforeend', '<div style="height: 3000px"></div>')
})
afterEach(() => {
  document.body.innerHTML = ''
  window.scrollTo(0, 0)
})

const topOf = (id: string) => document.getElementById(id)?.getBoundingClientRect().top

it('brings a field to the middle, then flashes it for a second', async () => {
  vi.useFakeTimers()
  const field = document.getElementById('depth')
  void scrollAndFlash('depth')

  await vi.advanceTimersByTimeAsync(500)
  // Half of its 20px lies above the middle, hence the 10. A precision of -1 allows less than 5px
  // of difference.
  expect(topOf('depth')).toBeCloseTo(window.innerHeight / 2 - 10, -1)
  await vi.advanceTimersByTimeAsync(700)
  expect(field?.className).toBe('is-flashing')
  await vi.advanceTimersByTimeAsync(1000)
  expect(field?.className).toBe('')
  vi.useRealTimers()
})

it('leaves the given room above a field', async () => {
  // Real time here: the 1700ms that the call takes also let the smooth scroll come to rest.
  await scrollAndFlash('depth', 80)
  expect(topOf('depth')).toBeCloseTo(80, 0)
})

it('does nothing for a field that is not there', async () => {
  await scrollAndFlash('width')
  expect(window.scrollY).toBe(0)
})
