import { defineStore } from 'pinia'
import { reactive, ref, toRefs } from 'vue'
import { useDatabaseStore } from '@/core/database/databaseStore'
import { useTableSync } from '@/core/database/useTableSync'
import type { NotificationRow } from '@/core/page/siteSetting'
import { Toast } from '@/core/page/toast'
import { askServer, isMissing, unlessMissing } from '@/core/request/askServer'
import { serverInstant } from '@/core/values/dates'
import { randomId } from '@/core/values/ids'
import {
  isWorded,
  knownSound,
  knownVibration,
  nothingKnown,
  SoundOptions,
  VibrationOptions,
} from './notifications'
import { playSound, vibrate } from './signals'
import { useRegistration } from './useRegistration'

declare module '@/core/database/schema' {
  interface TableRows {
    Notifications: NotificationRow
  }
}

type NoticeId = Pick<NotificationRow, 'id'>
interface ReadAnswer {
  NotificationRead?: string
  read_at?: string
}
interface DeleteAnswer {
  NotificationDeleted?: string
}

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
        if (rows.some(row => isWorded(row) && !row.read_at)) return true
      }
      return false
    }

    const askedAgain = new Set<NoticeId['id']>()
    /** Asks for messages that once came without a word, although newer ones are here. Once is enough for a page. */
    function fetchAgain(wordless: readonly NotificationRow[]) {
      const times = wordless.flatMap(({ id, updated_at }) =>
        askedAgain.has(id) ? [] : (serverInstant(updated_at)?.getTime() ?? []),
      )
      for (const { id } of wordless) askedAgain.add(id)
      if (times.length) setNotifications(new Date(Math.min(...times) - 1).toISOString())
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
      const reply = await askServer<ReadAnswer>('/readNotify', { id }, { showError: unlessMissing })
      if (isMissing(reply)) return forget(id)
      if (reply.end !== 'success') return
      const { NotificationRead: read, read_at } = reply.data ?? {}
      if (!read || known.LastNotification === `read${read}`) return
      await database.updateRecord('Notifications', read, { read_at })
      await noteChange(`read${read}`)
    }

    /** Gives whether it is gone. Another device, or another window, may have deleted it before. */
    async function deleteNotification({ id }: NoticeId) {
      const reply = await askServer<DeleteAnswer>('/deleteNotify', { id }, { showError: unlessMissing })
      if (reply.end !== 'success' && !isMissing(reply)) return false
      const deleted = reply.end === 'success' ? reply.data?.NotificationDeleted : id
      if (deleted) await forget(deleted)
      return true
    }

    async function forget(id: NoticeId['id']) {
      if (known.LastNotification === `del${id}`) return
      await database.deleteRecord('Notifications', id)
      await noteChange(`del${id}`)
    }

    async function noteChange(mark: string) {
      known.HasNotification = await hasUnread()
      known.LastNotification = mark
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
      fetchAgain,
      setNewNotification,
      readNotification,
      deleteNotification,
      beginSession,
    }
  },
  { persist: { pick: ['Notify', 'NotifySound', 'NotifyVibrate'] } },
)
