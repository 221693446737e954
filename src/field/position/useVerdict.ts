import { ref } from 'vue'
import { usePermissionStore } from '@/core/device/permissionStore'
import type { Verdict } from './verdict'

/** What stops a record here and now. `DateTime` tells it every second; until it first does, no position is there. */
export const useVerdict = () =>
  ref<Verdict>(usePermissionStore().FGeoPermission === 'granted' ? 'location' : 'permission')
