/*
 * Sends real clicks and keys through the shield, which listens on the window before any button
 * does. One shield serves all tests, so the presses it remembers have to grow old in between. The
 * tests tell by the calls of the listeners which taps came through: those that would meet
 * something new or undo the first tap must not, all others must.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { sleep } from '@/core/values/sleep'
import { shieldPresses } from './pressShield'

const isOpen = ref(true)
const [confirm, remove, send] = [vi.fn(() => void (isOpen.value = false)), vi.fn(), vi.fn()]

/** A dialog whose button lies over a bin. */
const place = { position: 'fixed', inset: '0 auto auto 0', inlineSize: '200px', blockSize: '80px' }
/**
 * The dialog's button comes last at the same fixed place, so it covers the bin until confirm takes
 * it away.
 */
const showDialog = () =>
  render(() => [
    h('button', { style: place, onClick: remove }, 'حذف'),
    h('button', { style: { ...place, insetBlockStart: '200px' }, onClick: send }, 'ارسال'),
    isOpen.value && h('button', { style: place, onClick: confirm }, 'تایید'),
  ])
const press = (name: string, x = 20) =>
  userEvent.click(page.getByRole('button', { name }), { position: { x, y: 20 } })

beforeAll(shieldPresses)
beforeEach(async () => {
  vi.clearAllMocks()
  isOpen.value = true
  // As long as the shield counts a press as the first of a double tap, so that none is left over
  // from the test before.
  await sleep(400)
})

it('keeps a double tap from what its first tap has uncovered, however often it comes', async () => {
  await showDialog()
  await press('تایید')
  // These taps lie 4 pixels from the first, within the 32 that count as one place. Each is
  // measured against the very first tap, where the dialog's button was, so the third is held off
  // like the first.
  for (let tap = 0; tap < 3; tap++) await press('حذف', 24)
  expect(confirm).toHaveBeenCalledOnce()
  expect(remove).not.toHaveBeenCalled()

  await sleep(400)
  await press('حذف')
  expect(remove).toHaveBeenCalledOnce()
})

it('lets a tap at another place count at once', async () => {
  await showDialog()
  await press('تایید')
  // 100 pixels away from the last tap, so it counts as a first tap of its own.
  await press('حذف', 120)
  await press('ارسال')
  expect(remove).toHaveBeenCalledOnce()
  expect(send).toHaveBeenCalledOnce()
})

it('lets the same button be pressed as fast as anybody likes, unless it is for once', async () => {
  const isOnce = ref(false)
  const add = vi.fn()
  await render(() => h('button', { 'data-once': isOnce.value ? '' : undefined, onClick: add }, 'افزودن'))
  await page.getByRole('button').dblClick()
  expect(add).toHaveBeenCalledTimes(2)

  isOnce.value = true
  await sleep(400)
  await page.getByRole('button').dblClick()
  // Two from the double click before, and only one from this one.
  expect(add).toHaveBeenCalledTimes(3)
})

it.each([
  { what: 'a box', of: h('label', [h('input', { type: 'checkbox' }), 'یخبندان']) },
  { what: 'a switch', of: h('button', { 'aria-pressed': false }, 'یخبندان') },
  { what: 'a heading', of: h('details', h('summary', 'یخبندان')) },
  { what: 'a branch of a tree', of: h('div', { role: 'treeitem', 'aria-expanded': false }, 'یخبندان') },
  { what: 'a picture', of: h('div', { tabindex: -1 }, h('span', { 'data-once': '' }, 'یخبندان')) },
])('takes two taps on $what for one, and a later one for another', async ({ of }) => {
  await render(() => h('div', { onClick: send }, of))
  const clicks = () => send.mock.calls.length
  await page.getByText('یخبندان').dblClick()
  // Not simply 1: a click on the label is passed on to its checkbox, and the div hears both. So
  // the number for one tap is measured, and the later tap must add the same again.
  const once = clicks()

  await sleep(400)
  await page.getByText('یخبندان').click()
  expect(clicks()).toBe(2 * once)
})

it('takes a held Enter key for one press', async () => {
  await render(() => h('button', { onClick: send }, 'ارسال'))
  page.getByRole('button').element().focus()
  // Holds the key down so that it repeats, then lets it go. A button is clicked by each Enter
  // keydown that isn't prevented.
  await userEvent.keyboard('{Enter>5/}')
  expect(send).toHaveBeenCalledOnce()
})
