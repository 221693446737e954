/*
 * Hands notices that arrive on the 'SiteSetting' channel to the notification store; none is
 * handled until initBroadcast() has set the handler.
 */
import { defineStore } from 'pinia'
import { useNotifyStore } from './notifyStore'
import type { NoticeMessage } from './siteSetting'

/** The receiving end of the channel between the page and the service worker. */
export const useBroadcastStore = defineStore('broadcast', () => {
  const channel = new BroadcastChannel('SiteSetting')

  function initBroadcast() {
    const notify = useNotifyStore()
    channel.onmessage = ({ data }: MessageEvent<NoticeMessage | null>) => {
      // The three fields are tested independently, so one message may carry several; a null
      // message does nothing.
      if (data?.Notification) notify.setNewNotification(data.Notification)
      if (data?.NotificationDelete) notify.deleteNotification(data.NotificationDelete)
      if (data?.NotificationRead) notify.readNotification(data.NotificationRead)
    }
  }

  return { initBroadcast }
})
