import { defineStore } from 'pinia'
import { computed, ref, type Ref } from 'vue'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { attempt } from '@/core/values/attempt'
import { useDeviceStore } from './deviceStore'
import type { PermissionName, PermissionStates } from './plugins'

/** "location" is the position while the app is open, "background" while it isn't. */
export type PermissionKind = 'location' | 'background' | 'activity'

const pluginNames: Record<PermissionKind, PermissionName[]> = {
  location: ['coarse', 'fine'],
  background: ['background'],
  activity: ['activity'],
}

/** By state of a position permission; "error" stands for off, unknown or failed. */
const positionMessages: CodeTable = {
  prompt: 'اجازه دسترسی به مکان دستگاه صادر نشده است',
  'prompt-with-rationale': 'اجازه دسترسی به مکان دستگاه قبلا رد شده است',
  denied: 'دسترسی نرم افزار به مکان دستگاه رد شده است',
  error: 'موقعیت مکانی دستگاه روشن نیست',
  granted: 'نرمافزار به مکان دستگاه دسترسی دارد',
}
const positionMessage = (state: string) =>
  lookUp(positionMessages, state) ?? 'نرمافزار به مکان دستگاه دسترسی ندارد'

const requestPatience = 5000

/** The device has found no position yet, and still searches. Only one that may search can take too long. */
const isSearching = ({ code }: GeolocationPositionError) => code === 3

/** What the app may do on this device; every failure of the platform shows as the state "error" or as false. */
export const usePermissionStore = defineStore('permission', () => {
  const device = useDeviceStore()
  const GpsEnabled = ref(false)
  const AutoStart = ref(false)
  const ActivityPermission = ref('error')
  const FGeoPermission = ref('error')
  const FGeoPermissionMsg = computed(() => positionMessage(FGeoPermission.value))
  const BGeoPermission = ref('error')
  const BGeoPermissionMsg = computed(() => positionMessage(BGeoPermission.value))

  const states: Record<PermissionKind, Ref<string>> = {
    location: FGeoPermission,
    background: BGeoPermission,
    activity: ActivityPermission,
  }

  /** The precise position decides; the coarse one is only asked for beside it. */
  function acceptStates(names: PermissionName[], answer: PermissionStates) {
    for (const name of names)
      if (name !== 'coarse') states[name === 'fine' ? 'location' : name].value = answer[name] ?? 'error'
  }

  async function CheckPermissions(permissions: PermissionName[]) {
    try {
      const { Permission } = await import('./plugins')
      acceptStates(permissions, await Permission.checkPermissions({ permissions }))
    } catch {
      acceptStates(permissions, {})
    }
  }

  /** Only asks: the states are read with `CheckPermissions`. */
  async function RequestPermissions(permissions: PermissionName[]) {
    await attempt('permissions', async () => {
      const { Permission } = await import('./plugins')
      await Permission.requestPermission({ permissions })
    })
  }

  async function CheckGeoPermission(kind: PermissionKind) {
    if (device.isNative) return CheckPermissions(pluginNames[kind])
    try {
      // A browser knows one permission for the position, whatever was asked.
      const answer = await navigator.permissions?.query({ name: 'geolocation' })
      if (answer) FGeoPermission.value = answer.state ?? 'error'
    } catch {
      states[kind].value = 'error'
    }
  }

  async function RequestGeoPermission(kind: PermissionKind) {
    if (states[kind].value === 'granted') return
    try {
      if (device.isNative) await requestOnPhone(kind)
      else if (kind === 'location' && navigator.geolocation) await requestPosition()
      else states[kind].value = 'error'
    } catch {
      states[kind].value = 'error'
    }
  }

  /** The system asks no second time after a refusal; only its settings can change that. */
  async function requestOnPhone(kind: PermissionKind) {
    const { Permission } = await import('./plugins')
    const permissions = pluginNames[kind]
    if (states[kind].value === 'denied') await Permission.openSettings()
    else acceptStates(permissions, await Permission.requestPermission({ permissions }))
  }

  /** A browser asks for the permission when it is first asked for a position. */
  function requestPosition() {
    return new Promise<void>(resolve => {
      navigator.geolocation.getCurrentPosition(
        () => {
          FGeoPermission.value = 'granted'
          resolve()
        },
        error => {
          if (isSearching(error)) FGeoPermission.value = 'granted'
          else webError(error)
          resolve()
        },
        { enableHighAccuracy: true, timeout: requestPatience },
      )
    })
  }

  function webError(error: GeolocationPositionError) {
    if (isSearching(error)) return
    FGeoPermission.value = error.code === error.PERMISSION_DENIED ? 'denied' : 'error'
  }

  /** Reads whether the position service is on, and turns it on if told to; false after a failure. */
  async function TurnOnGPS(enable = false) {
    try {
      const { Permission } = await import('./plugins')
      GpsEnabled.value = (await Permission.isGpsEnabled()).enabled
      if (enable && !GpsEnabled.value) GpsEnabled.value = (await Permission.enableGps()).enabled
      return true
    } catch {
      GpsEnabled.value = false
      return false
    }
  }

  async function AutoStartEnable(enable = false) {
    try {
      const { Permission } = await import('./plugins')
      AutoStart.value = (await Permission.isAutoStartEnabled()).alreadyOpened
      if (enable && !AutoStart.value) AutoStart.value = (await Permission.enableAutoStart()).alreadyOpened
    } catch {
      AutoStart.value = false
    }
  }

  return {
    GpsEnabled,
    AutoStart,
    ActivityPermission,
    FGeoPermission,
    FGeoPermissionMsg,
    BGeoPermission,
    BGeoPermissionMsg,
    CheckPermissions,
    RequestPermissions,
    CheckGeoPermission,
    RequestGeoPermission,
    webError,
    TurnOnGPS,
    AutoStartEnable,
  }
})
