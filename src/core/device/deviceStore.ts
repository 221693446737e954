import type { BatteryInfo as Battery, DeviceId } from '@capacitor/device'
import { defineStore } from 'pinia'
import { ref } from 'vue'
import { attempt } from '@/core/values/attempt'

/** What the platform may tell of the device; sent to the server at sign-in, where it names the session. */
export const unknownDevice = {
  name: '',
  model: '',
  platform: '',
  operatingSystem: '',
  osVersion: '',
  iOSVersion: 0,
  androidSDKVersion: 0,
  manufacturer: '',
  isVirtual: false,
  memUsed: '' as number | '',
  diskFree: '' as number | '',
  diskTotal: '' as number | '',
  realDiskFree: '' as number | '',
  realDiskTotal: '' as number | '',
  webViewVersion: '',
}

function withAllFields(answer: Partial<typeof unknownDevice>) {
  const fields = Object.keys(unknownDevice) as (keyof typeof unknownDevice)[]
  const entries = fields.map(field => [field, answer[field] || unknownDevice[field]])
  return Object.fromEntries(entries) as typeof unknownDevice
}

/** A platform that doesn't answer leaves the values as they were. */
export const useDeviceStore = defineStore('device', () => {
  /** Whether the app runs in the phone shell; null until known. */
  const isNative = ref<boolean | null>(null)
  const DeviceInfo = ref<typeof unknownDevice | null>(null)
  const DeviceID = ref<DeviceId | null>(null)
  const BatteryInfo = ref<Battery | null>(null)

  function getDeviceInfo() {
    return attempt('device description', async () => {
      const { Capacitor, Device } = await import('./plugins')
      isNative.value ??= Capacitor.isNativePlatform()
      DeviceInfo.value = withAllFields(await Device.getInfo())
    })
  }

  /** The identifier stays the same across starts: the keys of the local data hang on it. */
  function getDeviceID() {
    return attempt('device identifier', async () => {
      const { Device } = await import('./plugins')
      DeviceID.value = await Device.getId()
    })
  }

  function getBatteryInfo() {
    return attempt('battery state', async () => {
      const { Device } = await import('./plugins')
      BatteryInfo.value = await Device.getBatteryInfo()
    })
  }

  return { isNative, DeviceInfo, DeviceID, BatteryInfo, getDeviceInfo, getDeviceID, getBatteryInfo }
})
