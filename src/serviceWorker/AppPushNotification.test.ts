import { beforeEach, expect, it, vi } from 'vitest'
import {
  notificationClick,
  notificationClose,
  sendNotification,
  type PushedMessage,
} from './AppPushNotification'

type Notice = NotificationOptions & { title: string; close: () => void; actions?: { title: string }[] }

/** What stands on the phone's screen, and what pages hear. */
let notices: Notice[]
let pages: { url: string; focused: boolean; visibilityState: string; focus: () => void }[]
const SendMessage = vi.fn()
const openWindow = vi.fn()

beforeEach(() => {
  notices = []
  pages = []
  vi.clearAllMocks()
  Object.assign(globalThis, {
    AppMessage: { SendMessage },
    location: { origin: 'https://app.vesk.example' },
    clients: { matchAll: async () => pages, openWindow },
    registration: {
      getNotifications: async () => notices,
      async showNotification(title: string, options: NotificationOptions) {
        const notice = {
          ...options,
          title,
          // Closing puts a new array in place of the old one, so a list that was handed out before
          // stays intact while its notices are closed one by one.
          close: () => (notices = notices.filter(other => other !== notice)),
        }
        notices.push(notice)
      },
    },
  })
})

const icon = '/storage/profile-photos/11.svg'
/**
 * The inner data goes as a text, as the push service sends it. Without a sender, `JSON.stringify`
 * leaves `user_id` out, and such a message is merged with no other.
 */
const push = (id: string, user_id?: number): PushedMessage => ({
  notification: { title: 'پیمان دهقان', body: 'گزارش برگشت داده شد', icon },
  data: { id, data: JSON.stringify({ id, user_id, url: '/reports' }) },
})
const shown = () => notices.map(({ body, actions }) => [body, actions?.map(({ title }) => title)])
const page = (path: string, visibilityState = 'hidden') => {
  const page = { url: `https://app.vesk.example${path}`, focused: false, visibilityState, focus: vi.fn() }
  pages.push(page)
  return page
}

it('makes one notice of the messages of a sender, and one of each whose sender is unknown', async () => {
  const everyAction = ['جزئیات بیشتر', 'پیام مشاهده شد', 'حذف پیام']
  await sendNotification(push('1', 11))
  expect(shown()).toEqual([['گزارش برگشت داده شد', everyAction]])
  await sendNotification(push('2', 11))
  await sendNotification(push('3', 11))
  // Each notice carries its count on: the second message closes a notice of 1 and shows 2, the
  // third closes one of 2 and shows 3. Counting the notices instead would stop at 2.
  expect(shown()).toEqual([['تعداد 3 پیام خوانده نشده دارید', ['جزئیات بیشتر']]])

  await sendNotification(push('4'))
  // An icon without `profile-photos` in its path gives way to the app's own.
  await sendNotification({ notification: { title: 'وسک', icon: '/logo.png' } })
  expect(notices.map(({ icon }) => icon)).toEqual([icon, icon, '/icons/notify_icon.png'])
  // Without a `notification` part there is nothing to show, so the three notices stay as they are.
  await sendNotification({ data: { id: '5' } })
  expect(notices).toHaveLength(3)
})

it('leaves a message to the page that is in front', async () => {
  // Visible is enough: this page has no focus, yet no notice appears.
  page('/home', 'visible')
  await sendNotification(push('1', 11))

  expect(notices).toEqual([])
  const data = { id: '1', user_id: 11, url: '/reports' }
  expect(SendMessage).toHaveBeenCalledWith({ Notification: { id: '1', read_at: null, data } })
})

it('opens what a notice is about, or tells the pages what its user has done with it', async () => {
  const [messages, tap] = [
    page('/messages'),
    (data: object, action = '') => ({ notification: { data }, action }),
  ]
  const act = (...given: Parameters<typeof tap>) =>
    notificationClick(tap(...given) as unknown as NotificationEvent)
  const dismiss = (data: object) => notificationClose(tap(data) as unknown as NotificationEvent)

  // Without a url the notice leads to `/messages`, and a page that is already open at exactly that
  // address gets the focus instead of a second window.
  await act({})
  expect(messages.focus).toHaveBeenCalledOnce()
  await act({ url: '/reports' }, 'view-notify')
  expect(openWindow.mock.calls).toEqual([['https://app.vesk.example/reports']])

  await act({ id: '1' }, 'read-notify')
  await act({ id: '2' }, 'delete-notify')
  // A notice without an id can't be reported, so this call leaves no trace in the list below;
  // neither does the dismissal of a notice that stands for two messages.
  await act({}, 'delete-notify')
  await dismiss({ id: '3', unread_count: 1 })
  await dismiss({ id: '4', unread_count: 2 })
  expect(SendMessage.mock.calls.flat()).toEqual([
    { NotificationRead: { id: '1', url: '/readNotify' } },
    { NotificationDelete: { id: '2', url: '/deleteNotify' } },
    { NotificationRead: { id: '3', url: '/readNotify' } },
  ])
})
