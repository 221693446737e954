/*
 * Checks the inbox against the browser's database and a fake server: sorting and filtering,
 * repairing messages that lack their text, and deleting. Each test starts once three messages are
 * on the screen. The server looks up `answers` by path at each request, so a test can add a reply
 * while the inbox is open, and `sent` shows what was asked for.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { page } from 'vitest/browser'
import { router } from '@/appRouter.testing'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { useAppStore } from '@/core/page/appStore'
import { startFakeServer, type FakeAnswer } from '@/core/request/fakeServer.testing'
import { useRequestStore } from '@/core/request/requestStore'
import '@/ui/styles/index.css'
import NotificationInbox from './NotificationInbox.vue'

/**
 * The day fills a single digit after a written zero, so only 1 to 9 give a valid time. A read_at
 * of null makes the message unread.
 */
const notice = (id: string, day: number, read_at: string | null = null) => ({
  id,
  read_at,
  created_at: `2026-05-0${day}T08:00:00Z`,
  updated_at: `2026-05-0${day}T08:00:00Z`,
  data: { title: `پیام ${id}`, body: 'گزارش 98-RH-12345 تایید شد' },
})

let answers: Record<string, FakeAnswer>
let sent: ReturnType<typeof startFakeServer>

// Issued to the device "phone-1".
const DeviceSecret = 'AAECAwQFBgcICQoLDA0ODzplMfwRglpRAMIiQWabAz8='

beforeEach(async () => {
  localStorage.setItem('_capuid', 'phone-1')
  answers = { '/notifications': { body: [notice('1', 1), notice('2', 2, '2026-05-03'), notice('3', 3)] } }
  sent = startFakeServer(({ path }) => answers[path] ?? { body: {} })
  useRequestStore().$patch({ Token: '7|secret', User: { id: 7 }, DeviceSecret })
  useAppStore().Mounted = true
  await useDatabaseStore().createDatabase()
  // What an earlier test stored, such as message 4, would upset the wait for exactly three titles.
  await useDatabaseStore().clearTable('Notifications')
  await render(NotificationInbox, { global: { plugins: [router] } })
  await vi.waitFor(() => expect(titles()).toHaveLength(3), 5000)
})
const titles = () =>
  [...document.querySelectorAll('.notice summary > span > span')].map(title => title.textContent)

it('lists what the user asks for, in both directions', async () => {
  expect(titles()).toEqual(['پیام 3', 'پیام 2', 'پیام 1'])
  // The pattern spans the whole text, so it finds the number only if it stands in an element of
  // its own within the sentence.
  await expect.element(page.getByText(/^98-RH-12345$/).first()).toHaveClass('number')
  const choose = async (name: string) => {
    await page.getByRole('button', { name: 'مرتب سازی' }).click()
    await page.getByRole('menuitemradio', { name }).click()
  }
  await choose('مشاهده نشده')
  await vi.waitFor(() => expect(titles()).toEqual(['پیام 3', 'پیام 1']))
  // The filter stays while the direction changes, so the read message 2 remains hidden.
  await choose('صعودی')
  await vi.waitFor(() => expect(titles()).toEqual(['پیام 1', 'پیام 3']))
})

it('asks again for a message without a word, and shows none, whatever time stands on others', async () => {
  const { data: _, ...wordless } = notice('2', 2)
  await useDatabaseStore().putRecord('Notifications', '2', wordless)
  // This one is unknown to the server and has a time that can't be parsed, so it must neither show
  // nor spoil the time that is asked for.
  await useDatabaseStore().putRecord('Notifications', '5', { ...wordless, id: '5', updated_at: 'today' })
  useNotifyStore().LastNotification = 'changed'
  // Both wordless records are hidden first; then the answer brings back message 2, the only one of
  // them it contains.
  await vi.waitFor(() => expect(titles()).toEqual(['پیام 3', 'پیام 1']))

  await vi.waitFor(() => expect(titles()).toEqual(['پیام 3', 'پیام 2', 'پیام 1']), 5000)
  // One millisecond before the updated_at of message 2, so that this message itself lies after the
  // time asked for.
  expect(sent.at(-1)?.fields).toEqual({ LastUpdated: '2026-05-02T07:59:59.999Z' })
})

it('deletes the message that the dialog was opened for, although the list has changed meanwhile', async () => {
  await page.getByText('پیام 2').click()
  await page.getByRole('button', { name: 'حذف پیام' }).click()
  // Moves message 2 from the second place to the third. Deleting by position would now hit message
  // 3.
  await useNotifyStore().setNewNotification({ ...notice('4', 4) })
  await vi.waitFor(() => expect(titles()).toHaveLength(4))

  answers['/deleteNotify'] = { body: { NotificationDeleted: '2' } }
  await page.getByRole('button', { name: 'بلی، حذف کردن' }).click()
  await vi.waitFor(() => expect(titles()).toEqual(['پیام 4', 'پیام 3', 'پیام 1']))
  expect(sent.at(-1)).toMatchObject({ path: '/deleteNotify', fields: { id: '2' } })
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})
