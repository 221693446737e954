/*
 * Fills the flow calculator for a half-full horizontal pipe and applies it twice, first with one
 * reading missing and then with it given. The first attempt must send nothing and name the missing
 * field in a toast.
 */
import { expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h } from 'vue'
import { toasts } from '@/core/page/toast'
import { loadPage } from '@/core/page/loadPage.testing'
import { openDialog } from '@/ui/dialogs/useDialogs'
import FlowCalcModal from './FlowCalcModal.vue'

it('gives no flow while a reading is missing, and leads there', async () => {
  loadPage()
  const onSendFlow = vi.fn()
  await render(() => h(FlowCalcModal, { ModalId: 'Calculator', Method: '6', onSendFlow }))
  openDialog('Calculator')
  const enter = async (label: string, value: string) => {
    await page.getByLabelText(label).fill(value)
    // Tab moves the focus on, so the browser fires the change event for the typed value.
    await userEvent.keyboard('{Tab}')
  }
  const apply = () => page.getByRole('button', { name: 'اعمال در فرم' }).click()

  await page.getByText('افقی نیمهپر', { exact: true }).click()
  await enter('قطر لوله آبده (اینچ)', '6')
  await enter('فاصله افقی رانش آب (cm)', '42.5')
  await apply()
  expect(onSendFlow).not.toHaveBeenCalled()
  expect(toasts.at(-1)?.title).toBe('ارتفاع قسمت سرخالی لوله (cm)')

  await enter('ارتفاع قسمت سرخالی لوله (cm)', '4.5')
  await apply()
  // The list covers both clicks, so it also proves that one flow was sent, as text.
  expect(onSendFlow.mock.calls).toEqual([['21.24']])
})
