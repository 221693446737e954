import type { NotificationRow } from '@/core/page/siteSetting'
import { attempt } from '@/core/values/attempt'
import { worker } from './scope'

/** What a message is about. It stays with the notice that shows it. */
interface NoticeData {
  /** That of the message. */
  id?: NotificationRow['id']
  /** The sender. */
  user_id?: number
  icon?: string
  /** The path that the notice opens. */
  url?: string
  /** How many messages the notice stands for. */
  unread_count?: number
}

/** The types of the platform know neither buttons nor pictures. */
interface NoticeOptions extends NotificationOptions {
  image?: string
  actions?: readonly { action: string; title: string; icon: string }[]
}

/** As the push service delivers it, which carries the inner data as a text. */
export interface PushedMessage {
  notification?: NoticeOptions & { title?: string }
  data?: Omit<NotificationRow, 'data'> & { data?: NoticeData | string }
}

const ViewAction = { action: 'view-notify', title: 'جزئیات بیشتر', icon: '/img/view.png' }
const ReadAction = { action: 'read-notify', title: 'پیام مشاهده شد', icon: '/img/read.png' }
const DeleteAction = { action: 'delete-notify', title: 'حذف پیام', icon: '/img/delete.png' }

export function init() {
  if (!('Notification' in globalThis) || !('showNotification' in worker.registration)) return
  worker.addEventListener('push', event => {
    if (Notification.permission !== 'granted' || !event.data) return
    event.waitUntil(attempt('push message', () => sendNotification(event.data?.json())))
  })
  worker.addEventListener('notificationclick', event =>
    event.waitUntil(attempt('tap on a notice', () => notificationClick(event))),
  )
  worker.addEventListener('notificationclose', event =>
    event.waitUntil(attempt('dismissal of a notice', () => notificationClose(event))),
  )
}

const openPages = () => worker.clients.matchAll({ type: 'window', includeUncontrolled: true })

export async function isClientFocused() {
  return (await openPages()).some(page => page.focused || page.visibilityState === 'visible')
}

/** Shows a message as a notice, unless a page of the app is in front: that one announces it itself. */
export async function sendNotification({ notification, data: row }: PushedMessage) {
  if (!notification) return
  const data: NoticeData = typeof row?.data === 'string' ? JSON.parse(row.data) : (row?.data ?? {})
  if (!(await isClientFocused())) return showNotice(notification, data)
  if (row)
    await globalThis.AppMessage.SendMessage({ Notification: { ...row, data, read_at: row.read_at ?? null } })
}

async function showNotice(
  { title = '', ...options }: NonNullable<PushedMessage['notification']>,
  data: NoticeData,
) {
  const unread_count = 1 + (await takeNoticesOf(data.user_id))
  const icon = options.icon ?? data.icon ?? options.image
  const shown: NoticeOptions = {
    ...options,
    body: unread_count > 1 ? `تعداد ${unread_count} پیام خوانده نشده دارید` : options.body,
    actions: unread_count > 1 ? [ViewAction] : [ViewAction, ReadAction, DeleteAction],
    icon: icon?.includes('profile-photos') ? icon : '/icons/notify_icon.png',
    badge: '/icons/badge.png',
    data: { ...data, unread_count },
  }
  await worker.registration.showNotification(title, shown)
}

/** Closes what stands there of a sender, and gives how many messages that was. */
async function takeNoticesOf(sender: NoticeData['user_id']) {
  if (!sender) return 0
  const notices = (await worker.registration.getNotifications()).filter(
    ({ data }) => data?.user_id === sender,
  )
  notices.forEach(notice => notice.close())
  return notices.length === 1 ? notices[0]?.data.unread_count || 1 : notices.length
}

export async function notificationClick({ action, notification }: NotificationEvent) {
  const data: NoticeData = notification.data ?? {}
  if (action === ReadAction.action) return ChangeNotification(data.id, '/readNotify')
  if (action === DeleteAction.action) return ChangeNotification(data.id, '/deleteNotify')

  const target = new URL(data.url || '/messages', worker.location.origin).href
  const page = (await openPages()).find(({ url }) => url === target)
  await (page ? page.focus() : worker.clients.openWindow(target))
}

/** Who wipes one message away has seen it. Of several only the number was to be read. */
export function notificationClose({ notification }: NotificationEvent) {
  const { id, unread_count = 1 }: NoticeData = notification.data ?? {}
  if (unread_count === 1) return ChangeNotification(id, '/readNotify')
}

/** The pages tell the server. */
export async function ChangeNotification(id: NoticeData['id'], url: '/readNotify' | '/deleteNotify') {
  if (!id) return
  const change = { url, id }
  await globalThis.AppMessage.SendMessage(
    url === '/readNotify' ? { NotificationRead: change } : { NotificationDelete: change },
  )
}
