/*
 * Raises toasts and reads from the page how `AppToasts` draws them.
 */
import { expect, it } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { Toast, toasts } from '@/core/page/toast'
import AppToasts from './AppToasts.vue'

it('shows what the server writes as text, never as markup', async () => {
  const markup = '<img src="/x" onerror="alert(1)">'
  await render(AppToasts)
  Toast.vesk('error', markup)
  Toast.vesk('notify', markup, markup, '/img/48/1.png')

  await expect.element(page.getByText(markup).first()).toBeVisible()
  // One from the error, two from the notification, which got the markup twice.
  expect(page.getByText(markup).elements()).toHaveLength(3)
  // Limited to `p`, since the notification's own picture may be drawn beside the text.
  expect(document.querySelectorAll('.toast p img')).toHaveLength(0)
})

it('shows a repeated message once, as the last', async () => {
  // The list is shared by the module, so the toasts of the test above would still be in it.
  toasts.length = 0
  await render(AppToasts)
  for (const text of ['no answer', 'no right', 'no answer']) Toast.vesk('error', text)

  const shown = () => [...document.querySelectorAll('.toast')].map(toast => toast.textContent?.trim())
  await expect.poll(shown).toEqual(['no right', 'no answer'])
})
