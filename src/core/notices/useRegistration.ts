import { ref } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { askServer } from '@/core/request/askServer'
import { useRequestStore } from '@/core/request/requestStore'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { findPushService } from './findPushService'
import { NotifyStatusTable, type KnownNotices, type NotifyStatus } from './notifications'
import type { PushService } from './push'

const statuses: CodeTable<NotifyStatus> = NotifyStatusTable
const { Ok, granted, denied, err_per, err_get_sub, D_sub_Ok, show_not, push_not, unable_sub } =
  NotifyStatusTable

/** With these there is nothing to ask the user. */
const settled: NotifyStatus[] = [Ok, granted, denied, show_not, push_not, err_get_sub, unable_sub]

/** Tells the server where it reaches this device, as long as the user wants that. */
export function useRegistration(known: KnownNotices) {
  const request = useRequestStore()
  const device = useDeviceStore()
  const NotifyLoading = ref(false)

  const has = (...codes: NotifyStatus[]) => codes.some(({ code }) => code === known.NotifyStatus?.code)
  const findService = () => findPushService(Boolean(device.isNative))

  async function readStatus(read: (push: PushService) => Promise<string>) {
    try {
      const push = await findService()
      known.NotifyStatus = push ? (lookUp(statuses, await read(push)) ?? null) : unable_sub
    } catch (error) {
      console.error('[notifications] No answer about the permission:', error)
      known.NotifyStatus = err_per
    }
  }

  const NotificationCheckPermissions = () => readStatus(push => push.permission())

  async function NotificationRequestPermissions() {
    // The user may just have allowed them in the system's settings, and a failure need not last.
    if (has(denied, err_get_sub)) await NotificationCheckPermissions()
    if (!has(...settled)) return readStatus(push => push.ask())
    if (!device.isNative || !has(denied)) return
    const { Permission } = await import('@/core/device/plugins')
    await Permission.openSettings()
  }

  /** Registers this device if its user allows it. Told to `ask`, it also asks for that. */
  async function initNotify(ask = false) {
    if (device.isNative === null) await device.getDeviceInfo()
    if (!request.Token) return
    if (!known.Available) known.NotifyStatus = D_sub_Ok
    if (!known.Available && !ask) return
    await (ask ? NotificationRequestPermissions() : NotificationCheckPermissions())
    if (has(granted))
      await whileLoading(push => push.register(sendToken, () => (known.NotifyStatus = err_get_sub)))
  }

  async function unregisterNotifications() {
    await whileLoading(async push => {
      await push.unregister()
      await sendToken(null)
    })
  }

  async function whileLoading(step: (push: PushService) => Promise<unknown>) {
    NotifyLoading.value = true
    try {
      const push = await findService()
      if (push) await step(push)
    } finally {
      NotifyLoading.value = false
    }
  }

  /** It waits for its turn: at the start the catalogue is often under way. */
  async function sendToken(token: string | null) {
    if (token !== known.Notify) {
      const session = request.Token
      const isSameSession = () => Boolean(session) && request.Token === session
      const { end } = await askServer(
        '/subscribe',
        { token },
        { inBackground: true, waitsWhile: isSameSession },
      )
      if (end !== 'success' || !isSameSession()) return
      known.Notify = token
      known.Available = Boolean(token)
    }
    known.NotifyStatus = token ? Ok : D_sub_Ok
  }

  return {
    NotifyLoading,
    NotificationCheckPermissions,
    NotificationRequestPermissions,
    initNotify,
    unregisterNotifications,
  }
}
