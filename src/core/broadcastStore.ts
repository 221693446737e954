import { defineStore } from 'pinia'
import { useNotifyStore, type NotificationRow } from './notifyStore'

/** What the service worker tells every open page; one message may carry several. */
type ServiceWorkerMessage = Partial<
  Record<'Notification' | 'NotificationDelete' | 'NotificationRead', NotificationRow>
>

/** The receiving end of the channel between the page and the service worker. */
export const useBroadcastStore = defineStore('broadcast', () => {
  const channel = new BroadcastChannel('SiteSetting')

  function initBroadcast() {
    const notify = useNotifyStore()
    channel.onmessage = ({ data }: MessageEvent<ServiceWorkerMessage | null>) => {
      if (data?.Notification) notify.setNewNotification(data.Notification)
      if (data?.NotificationDelete) notify.deleteNotification(data.NotificationDelete)
      if (data?.NotificationRead) notify.readNotification(data.NotificationRead)
    }
  }

  return { initBroadcast }
})
