/*
 * Hands each change that arrives on the broadcast channel to the notify store. Nothing is taken in
 * before `initBroadcast` has run, and running it again replaces the handler, so no message is
 * handled twice.
 */
import { defineStore } from 'pinia'
import type { NoticeMessage } from '@/core/page/siteSetting'
import { useNotifyStore } from './notifyStore'

/** The receiving end of the channel between the page and the service worker. */
export const useBroadcastStore = defineStore('broadcast', () => {
  const channel = new BroadcastChannel('SiteSetting')

  function initBroadcast() {
    const notify = useNotifyStore()
    channel.onmessage = ({ data }: MessageEvent<NoticeMessage | null>) => {
      if (data?.Notification) notify.setNewNotification(data.Notification)
      if (data?.NotificationDelete) notify.deleteNotification(data.NotificationDelete)
      if (data?.NotificationRead) notify.readNotification(data.NotificationRead)
    }
  }

  return { initBroadcast }
})
