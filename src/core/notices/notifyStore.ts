import { defineStore } from 'pinia'
import { reactive, ref, toRefs } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useTableSync } from '@/core/database/useTableSync'
import type { NotificationRow } from '@/core/page/siteSetting'
import { Toast } from '@/core/page/toast'
import { askServer } from '@/core/request/askServer'
import { randomId } from '@/core/values/ids'
import { knownSound, knownVibration, nothingKnown, SoundOptions, VibrationOptions } from './notifications'
import { playSound, vibrate } from './signals'
import { useRegistration } from './useRegistration'

declare module '@/core/database/schema' {
  interface TableRows {
    Notifications: NotificationRow
  }
}

type NoticeId = Pick<NotificationRow, 'id'>

/** So old that the next sync still brings the server's own copy of the row. */
const longAgo = '2020-01-01T00:00:00.000000Z'

/** Rows read in one go, while an unread one is looked for. */
const portion = 250

/** The notifications of the signed-in user, and how they reach this device. */
export const useNotifyStore = defineStore(
  'notify',
  () => {
    const database = useDatabaseStore()
    const known = reactive(nothingKnown())
    const registration = useRegistration(known)
    const NotifySound = ref<string>(SoundOptions[0].url)
    const NotifyVibrate = ref<number>(VibrationOptions[0].vib)

    const { startSync: setNotifications } = useTableSync(
      'Notifications',
      '/notifications',
      row => Boolean(row.updated_at && row.created_at),
      async newestBefore => {
        known.LastUpdated = newestBefore
        known.HasNotification = await hasUnread()
        known.CheckNotifications = true
        known.LastNotification = randomId(10)
      },
    )

    /** Begins with the newest: of what is unread, little lies deep. */
    async function hasUnread() {
      const keys = await database.getSortedKeys('Notifications', 'created_at', true)
      for (let start = 0; start < keys.length; start += portion) {
        const rows = await database.getRecordsOf('Notifications', keys.slice(start, start + portion))
        if (rows.some(({ read_at }) => !read_at)) return true
      }
      return false
    }

    /** Announces a message that has just come, and keeps it until the next sync brings the server's copy. */
    async function setNewNotification(message: NotificationRow) {
      const { id, data } = message
      if (!id || id === known.LastNotification) return
      announce(data)
      // The device may have it already, and its user may have read it.
      const stored = await database.getRecord('Notifications', id)
      if (!stored)
        await database.putRecord('Notifications', id, {
          ...message,
          updated_at: known.LastUpdated ?? longAgo,
        })
      known.LastNotification = String(id)
      known.HasNotification ||= !(stored ?? message).read_at
    }

    function announce({ title, body, icon }: NotificationRow['data'] = {}) {
      if (!title || !body || !icon) return
      vibrate(knownVibration(NotifyVibrate.value))
      playSound(knownSound(NotifySound.value))
      Toast.vesk('notify', title, body, icon)
    }

    async function readNotification({ id }: NoticeId) {
      const reply = await askServer<{ NotificationRead?: string; read_at?: string }>('/readNotify', { id })
      if (reply.end !== 'success') return
      const { NotificationRead: read, read_at } = reply.data ?? {}
      if (!read || known.LastNotification === `read${read}`) return
      await database.updateRecord('Notifications', read, { read_at })
      known.LastNotification = `read${read}`
    }

    /** Gives whether the server has deleted it. */
    async function deleteNotification({ id }: NoticeId) {
      const reply = await askServer<{ NotificationDeleted?: string }>('/deleteNotify', { id })
      if (reply.end !== 'success') return false
      const deleted = reply.data?.NotificationDeleted
      if (deleted && known.LastNotification !== `del${deleted}`) {
        await database.deleteRecord('Notifications', deleted)
        known.LastNotification = `del${deleted}`
      }
      return true
    }

    /** For a new session: whatever the last one has registered does not count for it. */
    async function beginSession() {
      Object.assign(known, nothingKnown())
      await registration.initNotify()
    }

    return {
      ...toRefs(known),
      ...registration,
      NotifySound,
      NotifyVibrate,
      setNotifications,
      setNewNotification,
      readNotification,
      deleteNotification,
      beginSession,
    }
  },
  { persist: { pick: ['Notify', 'NotifySound', 'NotifyVibrate'] } },
)
