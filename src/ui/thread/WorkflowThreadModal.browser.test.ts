/*
 * Works the thread dialog in a real browser as its reader, user 7, by roles, visible texts and
 * keys. Entries go in through `thread`; what the dialog emits lands in the mocks `sent` and
 * `deleted`. Each test starts from two messages, the first of user 3 and the second of the reader,
 * so the two menus differ in whose message they belong to. Sending alone confirms nothing: a test
 * calls `AfterSend` for a message that has arrived, or `answer` to end a request that is still
 * open.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page, userEvent } from 'vitest/browser'
import { h, ref, shallowRef } from 'vue'
import { toasts } from '@/core/page/toast'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import { sleep } from '@/core/values/sleep'
import { openDialog } from '@/ui/dialogs/useDialogs'
import '@/ui/styles/index.css'
import type { ThreadEntry } from './thread'
import WorkflowThreadModal from './WorkflowThreadModal.vue'

const maryam = { id: 3, first_name: 'مریم', last_name: 'احمدی', post: 'اپراتور' }
const message = (id: number, user_id: number, text: string): ThreadEntry => ({
  id,
  user_id,
  user: { ...maryam, id: user_id },
  action: 'SendMessage',
  comment: { message: text },
})

const thread = shallowRef<ThreadEntry[]>([])
const modal = ref<InstanceType<typeof WorkflowThreadModal>>()
const sent = vi.fn()
/**
 * Set anew by each request that reaches the fake server. That request stays open until a test
 * calls this, which leaves time to look at the dialog meanwhile.
 */
let answer: (given: FakeAnswer) => void
const deleted = vi.fn()

const box = page.getByRole('textbox', { name: 'پیام' })
const sendButton = page.getByRole('button', { name: 'ارسال' })
const description = (call = 0) => JSON.parse(sent.mock.calls[call]?.[0].description)

/**
 * A script cannot construct a file list, so a `DataTransfer` lends its own. Assigning it fires no
 * event, hence the `change` by hand. The content is `size` zero bytes.
 */
async function chooseFile(name: string, size: number, type: string) {
  const input = document.querySelector<HTMLInputElement>('input[type="file"]')
  const chosen = new DataTransfer()
  chosen.items.add(new File([new Uint8Array(size)], name, { type }))
  if (input) input.files = chosen.files
  input?.dispatchEvent(new Event('change'))
}
const openMenu = (index: number) => page.getByRole('button', { name: 'گزینه‌های پیام' }).nth(index).click()

beforeEach(async () => {
  vi.clearAllMocks()
  toasts.length = 0
  startFakeServer(() => new Promise(resolve => (answer = resolve)))
  useRequestStore().User = { id: 7 }
  thread.value = [message(1, 3, 'اشل را ببینید'), message(2, 7, 'دیدم')]
  await render(() =>
    h(WorkflowThreadModal, {
      ref: modal,
      ModalId: 'ChatMsg',
      Robots: thread.value,
      onSendMessage: sent,
      onDeleteMessage: deleted,
    }),
  )
  openDialog('ChatMsg')
})

it('fits on a small phone with texts twice as large', async () => {
  await page.viewport(320, 640)
  document.documentElement.style.fontSize = '200%'
  const { width } = page.getByRole('dialog').element().getBoundingClientRect()
  // Text size and viewport go back before the expectation, so that a failure leaves neither to the
  // tests that follow. The width was measured while the screen was still 320 wide.
  document.documentElement.style.fontSize = ''
  await page.viewport(390, 800)
  expect(width).toBeLessThan(320)
})

it('leads to the last message only while that is out of sight', async () => {
  const arrow = page.getByRole('button', { name: 'آخرین پیام' })
  const talk = (count: number) => Array.from({ length: count }, (_, id) => message(id + 1, 3, 'دیدم'))
  thread.value = talk(4)
  await expect.element(page.getByText('دیدم').nth(3)).toBeVisible()
  // A check for absence passes at once, even before an arrow could appear. The pause gives a wrong
  // one time to show.
  await sleep(100)
  expect(arrow.elements()).toEqual([])

  thread.value = talk(20)
  await arrow.click()
  await expect.element(arrow).not.toBeInTheDocument()
})

it('shows a code as it was written, in a quotation too', async () => {
  const comment = { message: 'سریال 98-RH-12345', parent: 1, parent_text: 'سریال 45-RH-12345' }
  thread.value = [{ ...message(2, 3, ''), comment }]
  // Anchored at both ends, the pattern matches only where the code stands apart from the word
  // before it.
  await expect.element(page.getByText(/^98-RH-12345$/)).toHaveClass('number')
  await expect.element(page.getByText(/^45-RH-12345$/)).toHaveClass('number')
})

it('sends a text, a file or both, but never nothing', async () => {
  await sendButton.click()
  await box.fill('  ')
  await sendButton.click()
  expect(sent).not.toHaveBeenCalled()

  await chooseFile('a.pdf', 10, 'application/pdf')
  await sendButton.click()
  expect(sent.mock.calls[0]?.[0].my_file.name).toBe('a.pdf')
  // A file without words still carries a full description, with the zeros and empty texts of a
  // message that answers none.
  expect(description()).toEqual({ message: '', parent_text: '', parent: 0, user_id: 0 })

  await page.getByRole('button', { name: 'حذف پیوست' }).click()
  // The blanks at both ends are dropped, while the line break inside stays.
  await box.fill(' سلام\nدوباره ')
  await sendButton.click()
  expect(sent.mock.calls[1]?.[0].my_file).toBeNull()
  expect(description(1).message).toBe('سلام\nدوباره')
})

it('takes a file of exactly 10 MB and refuses a larger one', async () => {
  const largest = 10 * 1024 * 1024
  // One byte over the limit: 10,485,761 against 10,485,760.
  await chooseFile('a.zip', largest + 1, 'application/zip')
  expect(toasts.map(({ text }) => text)).toEqual(['اندازه فایل باید کمتر از 10 مگابایت باشد'])
  // The name of the button that removes a file contains this one, so without `exact` both would
  // match.
  await expect.element(page.getByRole('button', { name: 'پیوست', exact: true })).toBeVisible()

  await chooseFile('a.zip', largest, 'application/zip')
  await expect.element(page.getByRole('button', { name: 'حذف پیوست' })).toBeVisible()
})

it('keeps what is being written while others write, until its own message has arrived', async () => {
  await openMenu(0)
  await page.getByRole('menuitem', { name: 'پاسخ' }).click()
  await box.fill('پاسخ من')
  await chooseFile('a.pdf', 10, 'application/pdf')
  // A new array, because a shallow ref notices only that its value is replaced, not a push into
  // it.
  thread.value = [...thread.value, message(3, 5, 'من هم دیدم')]

  await expect.element(page.getByText('من هم دیدم')).toBeVisible()
  await expect.element(box).toHaveValue('پاسخ من')
  await sendButton.click()
  expect(description()).toEqual({ message: 'پاسخ من', parent_text: 'اشل را ببینید', parent: 1, user_id: 3 })

  await modal.value?.AfterSend()
  await expect.element(box).toHaveValue('')
  await expect.element(page.getByRole('button', { name: 'پیوست', exact: true })).toBeVisible()
})

// Both files share name and type, so only the size, 10 or 12 bytes, tells which one is sent. The
// first `AfterSend` clears the text but must leave the second file, which was chosen after
// sending.
it('keeps a file that has taken the place of the one that has arrived', async () => {
  await box.fill('صورتجلسه')
  await chooseFile('a.pdf', 10, 'application/pdf')
  await sendButton.click()
  await page.getByRole('button', { name: 'حذف پیوست' }).click()
  await chooseFile('a.pdf', 12, 'application/pdf')

  await modal.value?.AfterSend()
  await expect.element(box).toHaveValue('')
  await sendButton.click()
  expect(sent.mock.calls[1]?.[0].my_file.size).toBe(12)
  await modal.value?.AfterSend()
  await expect.element(page.getByRole('button', { name: 'پیوست', exact: true })).toBeVisible()
})

it('lets nobody change a message that is on its way', async () => {
  sent.mockImplementation(() => void useRequestStore().apiRequest('/reports/12'))
  await box.fill('سلام')
  await sendButton.click()
  await expect.element(box).toHaveAttribute('readonly')

  // The refusal ends the request and with it the lock. `AfterSend` is not called, so the words
  // stay for another try.
  answer({ status: 500 })
  await expect.element(box).not.toHaveAttribute('readonly')
  await expect.element(box).toHaveValue('سلام')
})

it('offers to delete only messages of the reader', async () => {
  await openMenu(0)
  // Waiting for an entry that every message has proves that the menu is open; in a closed one the
  // next check would pass for nothing.
  await expect.element(page.getByRole('menuitem', { name: 'کپی' })).toBeVisible()
  expect(page.getByRole('menuitem', { name: 'حذف برای همه' }).elements()).toEqual([])
  await userEvent.keyboard('{Escape}')

  await openMenu(1)
  await page.getByRole('menuitem', { name: 'حذف برای همه' }).click()
  expect(deleted).toHaveBeenCalledWith({ description: '{"message_id":2}' })
})
