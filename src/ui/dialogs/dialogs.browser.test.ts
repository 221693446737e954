/*
 * Drives the dialogs in a real browser, by keyboard and pointer, to pin down how they open, hold
 * the focus, get answered and go. Most tests mount one screen through `showScreen`, open its
 * dialog and then look at the page and at two shared mocks. The reason dialog is mounted on its
 * own and opened by its id. Pinia, the messages and the mocks begin anew before each test, so the
 * order of the tests doesn't matter.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref } from 'vue'
import { Toast, toasts } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import '@/ui/styles/index.css'
import AppToasts from '@/ui/look/AppToasts.vue'
import DescriptionModal from './DescriptionModal.vue'
import DialogButton from './DialogButton.vue'
import VerifyModal from './VerifyModal.vue'
import { openDialog } from './useDialogs'

/**
 * Shared by all screens of `showScreen`, so a count holds for one test only because `beforeEach`
 * clears it.
 */
const accepted = vi.fn()
const declined = vi.fn()
const dialog = page.getByRole('dialog', { name: 'حذف پیام' })
/**
 * Without `exact` the name would also match as a part of longer ones.
 */
const opener = page.getByRole('button', { name: 'حذف', exact: true })

/**
 * `props` come last, so a test can replace what is set here. The messages are mounted beside the
 * dialog, as one test needs both at once.
 */
function showScreen(props: Partial<InstanceType<typeof VerifyModal>['$props']> = {}) {
  return render(() => [
    h(DialogButton, { opens: 'Question' }, () => 'حذف'),
    h(VerifyModal, {
      ModalId: 'Question',
      TitleText: 'حذف پیام',
      MessageText: 'آیا از حذف این پیام اطمینان دارید؟',
      onAccepted: accepted,
      onCloseModal: declined,
      ...props,
    }),
    h(AppToasts),
  ])
}

beforeEach(() => {
  // Tests call `useRequestStore` outside of a component, which works only with an active Pinia. A
  // new one also drops `RequestLoading` as an earlier test has left it.
  setActivePinia(createPinia())
  // Emptied in place, since the array belongs to the module and outlives each screen.
  toasts.length = 0
  vi.clearAllMocks()
})

it('is answered by keyboard alone, keeps the focus inside and gives it back', async () => {
  await showScreen()
  opener.element().focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(dialog).toBeVisible()

  // A set keeps each element once: with three stops, seven presses go round twice and begin again,
  // and the size is still 3. Had the focus left for the page even once, that element would be in
  // the set and fail the check below.
  const visited = new Set<Element | null>()
  for (let press = 0; press < 7; press++) {
    await userEvent.keyboard('{Tab}')
    visited.add(document.activeElement)
  }
  expect([...visited].every(element => dialog.element().contains(element))).toBe(true)
  expect(visited.size).toBe(3)

  dialog.getByRole('button', { name: 'خیر' }).element().focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(dialog).not.toBeInTheDocument()
  expect(declined).toHaveBeenCalledOnce()
  await expect.element(opener).toHaveFocus()
})

it('stays open when Enter is pressed twice', async () => {
  await showScreen()
  opener.element().focus()
  await userEvent.keyboard('{Enter}')
  // The focus is on the dialog itself and not on a button, so the second Enter has nothing to
  // press. Waiting for it here matters: an Enter sent too early would still go to the opener.
  await expect.element(dialog).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(dialog).toBeVisible()
})

it('stays when somebody taps beside it or presses Escape', async () => {
  await showScreen()
  await opener.click()
  await userEvent.keyboard('{Escape}')
  // A point near the corner of the layer, where the dialog doesn't reach.
  await userEvent.click(document.querySelector('.dialog-layer') as Element, { position: { x: 5, y: 5 } })

  await expect.element(dialog).toBeVisible()
  expect(declined).not.toHaveBeenCalled()
})

it('leaves closing after "yes" to the caller, unless told otherwise', async () => {
  const screen = await showScreen()
  await opener.click()
  await dialog.getByRole('button', { name: 'بلی' }).click()
  expect(accepted).toHaveBeenCalledOnce()
  await expect.element(dialog).toBeVisible()
  // The first screen has to go before the next is mounted, or two dialogs with the same id and
  // title would stand side by side and the locators would match both.
  await screen.unmount()

  await showScreen({ AcceptDismiss: true })
  await opener.click()
  await dialog.getByRole('button', { name: 'بلی' }).click()
  await expect.element(dialog).not.toBeInTheDocument()
})

it('cannot be answered while a request is under way', async () => {
  await showScreen({ AcceptBtnText: '' })
  // Set once the dialog is mounted, so its buttons have to follow the store and not just read it
  // at the start.
  useRequestStore().RequestLoading = true
  await opener.click()

  await expect.element(dialog.getByRole('button', { name: 'خیر' })).toBeDisabled()
  await expect.element(dialog.getByRole('button', { name: 'بلی' })).not.toBeInTheDocument()
})

it('goes with its screen and leaves nothing over the next one', async () => {
  const isShown = ref(true)
  const screen = await render(
    () => isShown.value && h(VerifyModal, { ModalId: 'Question', TitleText: 'حذف پیام' }),
  )
  openDialog('Question')
  await expect.element(dialog).toBeVisible()
  // Takes away the dialog alone, while it is open; the render around it stays, as an application
  // does when its screen changes.
  isShown.value = false
  await expect.element(dialog).not.toBeInTheDocument()

  expect(document.querySelector('.dialog-layer')).toBeNull()
  // With `pointer-events: none` left on the body, the next screen would be visible but take no
  // clicks.
  expect(getComputedStyle(document.body).pointerEvents).toBe('auto')
  // The id is given up with the scope of the dialog, so opening it fails loudly. `toThrow` looks
  // for a part of the message, so the list of known ids after it may vary.
  expect(() => openDialog('Question')).toThrow('No dialog "Question" on this screen')
  await screen.unmount()
})

it('lets messages be read and dismissed over an open dialog', async () => {
  await showScreen()
  await opener.click()
  Toast.vesk('error', '<b>اطلاعات</b> ورودی ناقص است')

  // The tags are looked for as letters: a message is shown as plain text, and what it quotes never
  // becomes markup.
  const message = page.getByText('<b>اطلاعات</b> ورودی ناقص است')
  await expect.element(message).toBeVisible()
  await page.getByRole('button', { name: 'بستن پیام' }).click()
  await expect.element(message).not.toBeInTheDocument()
  await expect.element(dialog).toBeVisible()
})

it('asks for a reason of two letters at least and keeps it until it is sent', async () => {
  const sent = vi.fn()
  await render(() => h(DescriptionModal, { ModalId: 'Return', onSendRequest: sent }))
  openDialog('Return')
  const reasons = page.getByRole('dialog', { name: 'عدم تایید و برگشت' })
  const reason = reasons.getByRole('textbox')
  const send = reasons.getByRole('button', { name: 'ثبت و ارسال' })
  await expect.element(reason).toHaveFocus()

  // Sent twice in vain, first with nothing and then with one letter; a single message stands after
  // both.
  await send.click()
  await reason.fill('ن')
  await send.click()
  expect(toasts.map(({ text }) => text)).toEqual(['اطلاعات ورودی ناقص است'])
  await expect.element(reason).toHaveAccessibleDescription('طول رشته کمتر از حد مجاز است')
  expect(sent).not.toHaveBeenCalled()

  await reason.fill('اشل ناخوانا است')
  await reasons.getByRole('button', { name: 'انصراف' }).click()
  await expect.element(reasons).not.toBeInTheDocument()
  // Nothing is typed after this second opening, so what is sent can only be the reason kept from
  // before the dialog was cancelled.
  openDialog('Return')
  await send.click()
  expect(sent).toHaveBeenCalledWith({ description: 'اشل ناخوانا است' })
})

it('brings up no keyboard on a touch screen', async () => {
  // Answers one call only, which has to be the one `focusFirstField` makes as the dialog opens. Of
  // the result that function reads nothing but `matches`, hence the cast.
  vi.spyOn(window, 'matchMedia').mockReturnValueOnce({ matches: true } as MediaQueryList)
  await render(() => h(DescriptionModal, { ModalId: 'Return' }))
  openDialog('Return')
  await expect.element(page.getByRole('dialog')).toHaveFocus()
})

it('takes no reason where none is required', async () => {
  const sent = vi.fn()
  await render(() => h(DescriptionModal, { ModalId: 'Return', required: false, onSendRequest: sent }))
  // The same click on an empty field is refused where a reason is required; here it goes through
  // with an empty description.
  openDialog('Return')
  await page.getByRole('button', { name: 'ثبت و ارسال' }).click()

  expect(sent).toHaveBeenCalledWith({ description: '' })
})
