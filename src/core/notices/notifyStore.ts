import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { NotificationRow } from '@/core/page/siteSetting'
import { useRequestStore } from '@/core/request/requestStore'
import { NotifyStatusTable, SoundOptions, VibrationOptions, type NotifyStatus } from './notifications'

/**
 * Notifications of the signed-in user. This build receives none yet, and its status says so: the list stays
 * empty and nothing registers with a push service.
 */
export const useNotifyStore = defineStore(
  'notify',
  () => {
    const NotifyStatus = ref<NotifyStatus | null>(null)
    const NotifyLoading = ref(false)
    const CheckNotifications = ref(false)
    const HasNotification = ref(false)
    /** Changes whenever the list of notifications does. */
    const LastNotification = ref('')
    /** The newest change that this device has stored; null until it has asked the server. */
    const LastUpdated = ref<string | null>(null)
    const NotifySound = ref<string>(SoundOptions[0].url)
    const NotifyVibrate = ref<number>(VibrationOptions[0].vib)

    const initNotify: (ask?: boolean) => Promise<void> = async () => {
      if (useRequestStore().Token) NotifyStatus.value = NotifyStatusTable.unable_sub
    }
    async function unregisterNotifications() {}
    function setNotifications() {}
    const setNewNotification: (row: NotificationRow) => Promise<void> = async () => {}
    const readNotification: (row: NotificationRow) => Promise<void> = async () => {}
    const deleteNotification: (row: NotificationRow) => Promise<void> = async () => {}

    return {
      NotifyStatus,
      NotifyLoading,
      CheckNotifications,
      HasNotification,
      LastNotification,
      LastUpdated,
      NotifySound,
      NotifyVibrate,
      initNotify,
      unregisterNotifications,
      setNotifications,
      setNewNotification,
      readNotification,
      deleteNotification,
    }
  },
  { persist: { pick: ['NotifySound', 'NotifyVibrate'] } },
)
