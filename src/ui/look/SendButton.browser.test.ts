/*
 * Mounts the button in a real browser and watches it through a whole request. The fake server
 * holds each answer back until the test calls `answer`, so the time between press and reply stays
 * open as long as the checks need. Two tests pass plain handlers instead, since they are about
 * presses and messages, not requests.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h } from 'vue'
import { shieldPresses } from '@/core/page/pressShield'
import { Toast, toasts } from '@/core/page/toast'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import SendButton from './SendButton.vue'

/**
 * Replaced at each request, so it settles the latest one.
 */
let answer: (given: FakeAnswer) => void
const sent = vi.fn()
const approve = page.getByRole('button', { name: 'تایید' })
const remove = page.getByRole('button', { name: 'حذف' })

beforeEach(() => {
  vi.clearAllMocks()
  startFakeServer(() => new Promise(resolve => (answer = resolve)))
})

const post = (path: string) => () => {
  sent(path)
  useRequestStore().apiRequest(path)
}

it('waits while any request runs, says so of its own, and gives the focus back', async () => {
  await render(() => [
    h(SendButton, { posts: '/approve', onClick: post('/approve') }, () => 'تایید'),
    h(SendButton, { posts: '/delete', onClick: post('/delete') }, () => 'حذف'),
  ])
  await userEvent.tab()
  await userEvent.keyboard('{Enter}')

  await expect.element(approve).toBeDisabled()
  await expect.element(remove).toBeDisabled()
  await expect.element(approve).toHaveAttribute('aria-busy', 'true')
  await expect.element(remove).toHaveAttribute('aria-busy', 'false')
  // The focus must be gone here, or the check after the answer would prove nothing.
  await expect.element(approve).not.toHaveFocus()

  answer({})
  await expect.element(approve).toBeEnabled()
  await expect.element(approve).toHaveFocus()
  await expect.element(approve).toHaveAttribute('aria-busy', 'false')
})

it('sends once for a double tap, in a form too', async () => {
  // `shieldPresses` returns its own undo, which runs when this test ends and keeps the shield out
  // of the next one.
  onTestFinished(shieldPresses())
  // Without this the browser would really submit the form and reload the test page.
  const submitted = vi.fn((event: Event) => event.preventDefault())
  await render(() => h('form', { onSubmit: submitted }, [h(SendButton, { onClick: sent }, () => 'تایید')]))
  await approve.dblClick()

  expect(sent).toHaveBeenCalledOnce()
  expect(submitted).toHaveBeenCalledOnce()
})

it('takes back what a failed try has said, and leaves what the new one says', async () => {
  Toast.vesk('error', 'اجازه دسترسی لازم را ندارید')
  Toast.vesk('info', 'گزارش به صورت موقت روی دستگاه ذخیره شد')
  const refuse = () => Toast.vesk('error', 'اطلاعات ورودی ناقص است')
  await render(() => h(SendButton, { onClick: refuse }, () => 'تایید'))
  await approve.click()

  // The first error is gone, the info stays, and the error of this press comes last.
  expect(toasts.map(({ text }) => text)).toEqual([
    'گزارش به صورت موقت روی دستگاه ذخیره شد',
    'اطلاعات ورودی ناقص است',
  ])
})
