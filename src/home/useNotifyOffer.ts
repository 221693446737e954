/*
 * Matches the current notification status to an offer and carries it out through the store. The
 * offer is computed, so it follows each change of the status.
 */
import { computed } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { useNotifyStore } from '@/core/notices/notifyStore'
import { notifyOffer } from './notifyOffer'

export const notifyDialog = 'VerifyNotification'

/** What can be done about notifications as they stand now. */
export function useNotifyOffer() {
  const device = useDeviceStore()
  const notify = useNotifyStore()
  // Without a status the code counts as 0, which offers to turn notifications on.
  const offer = computed(() => notifyOffer(notify.NotifyStatus?.code ?? 0, Boolean(device.isNative)))

  async function acceptOffer() {
    if (offer.value?.turns === 'on') await notify.initNotify(true)
    if (offer.value?.turns === 'off') await notify.unregisterNotifications()
  }

  return { offer, acceptOffer }
}
