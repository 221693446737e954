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
  await sleep(400)
})

it('keeps a double tap from what its first tap has uncovered, however often it comes', async () => {
  await showDialog()
  await press('تایید')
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
  expect(add).toHaveBeenCalledTimes(3)
})

it('lets both taps on the label of a box through to the box', async () => {
  await render(() => h('label', [h('input', { type: 'checkbox', onClick: send }), 'یخبندان']))
  await page.getByText('یخبندان').dblClick()
  expect(send).toHaveBeenCalledTimes(2)
})

it('takes a held Enter key for one press', async () => {
  await render(() => h('button', { onClick: send }, 'ارسال'))
  page.getByRole('button').element().focus()
  await userEvent.keyboard('{Enter>5/}')
  expect(send).toHaveBeenCalledOnce()
})
