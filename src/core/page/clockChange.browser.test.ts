/*
 * Clicks through nested Vue listeners to show that they still hear events after the clock was set
 * back, and that a listener added during an event stays deaf to it.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { h, ref } from 'vue'
import { outliveClockChange } from './clockChange'

afterEach(() => vi.useRealTimers())

it('lets all listeners hear an event after a fast clock was put right', async () => {
  const now = Date.now()
  // Only Date is faked and runs two hours ahead. performance.now stays real, which is how the jump
  // back can be measured.
  vi.useFakeTimers({ toFake: ['Date'], now: now + 7_200_000 })
  outliveClockChange()
  const [inner, outer] = [vi.fn(), vi.fn()]
  await render(() => h('div', { onClick: outer }, h('button', { onClick: inner, onClickCapture: inner })))

  vi.setSystemTime(now)
  await page.getByRole('button').click()
  expect(inner).toHaveBeenCalledTimes(2)
  expect(outer).toHaveBeenCalledOnce()
})

it('spares a listener the event that has brought it', async () => {
  outliveClockChange()
  const isOpen = ref(false)
  const close = vi.fn()
  // Vue renders between the two listeners, so the div gets its own while the click is still on its
  // way up.
  await render(() =>
    h(
      'div',
      { onClick: isOpen.value ? close : undefined },
      h('button', { onClick: () => (isOpen.value = true) }),
    ),
  )
  await page.getByRole('button').click()
  expect(isOpen.value).toBe(true)
  expect(close).not.toHaveBeenCalled()
})
