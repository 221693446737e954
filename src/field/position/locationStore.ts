import { defineStore } from 'pinia'
import { computed, ref, shallowRef } from 'vue'
import { useDeviceStore } from '@/core/device/deviceStore'
import { usePermissionStore } from '@/core/device/permissionStore'
import type { PhoneFix } from '@/core/device/plugins'
import { Toast } from '@/core/page/toast'
import { attempt } from '@/core/values/attempt'
import { isProofOfPlace, locationRecord, unknownLocation, type LocationRecord } from './location'
import { browserSource, phoneSource, type PositionSource } from './positionSources'

export { UtmConverter } from './utm'

/** Where the device is. Screens that need it call `setLocation(true)`, and `setLocation(false)` when they close. */
export const useLocationStore = defineStore('location', () => {
  const device = useDeviceStore()
  const permission = usePermissionStore()

  const Location = shallowRef<LocationRecord>(unknownLocation)
  /** Rises with every new fix. */
  const LocationKey = ref(0)
  const earlierFixes = ref(0)
  /** Whether this watch has found the device. Until then `Location` tells of where it was before, or of no place. */
  const hasFix = computed(() => LocationKey.value > earlierFixes.value)

  let source: PositionSource | undefined
  let fixesOfBrowser = 0

  function acceptFix(fix: PhoneFix) {
    if (fix.type === 'web') fixesOfBrowser++
    Location.value = locationRecord(fix, isProofOfPlace(fix, fixesOfBrowser))
    LocationKey.value++
  }

  async function mayWatch() {
    await permission.CheckGeoPermission('location')
    if (permission.FGeoPermission !== 'granted') await permission.RequestGeoPermission('location')

    const state = permission.FGeoPermission
    if (state === 'denied') Toast.vesk('error', 'دسترسی به مکان دستگاه مسدود است')
    if (state === 'error') Toast.vesk('error', 'دسترسی به مکان دستگاه مقدور نیست')
    return state !== 'denied'
  }

  /** Nobody knows where the device goes once it is no longer watched, so the last fix proves nothing from then on. */
  async function stopSource() {
    try {
      await source?.stop()
    } finally {
      Location.value = { ...Location.value, valid: false }
    }
  }

  async function startSource() {
    source = device.isNative ? phoneSource() : browserSource(permission.webError)
    await source.start(acceptFix)
  }

  let lastCall = 0
  let steps = Promise.resolve()

  /** Starts watching the position, or stops it. The latest call wins, also while an earlier one is still asking. */
  async function setLocation(enable: boolean) {
    const call = ++lastCall
    if (enable && !(await mayWatch())) return
    if (call !== lastCall) return

    steps = steps.then(async () => {
      await attempt('end of the position watch', stopSource)
      if (enable) await attempt('position watch', startSource)
      else earlierFixes.value = LocationKey.value
    })
    await steps
  }

  return { Location, LocationKey, hasFix, setLocation }
})
