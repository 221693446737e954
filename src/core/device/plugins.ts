import { registerPlugin } from '@capacitor/core'

/**
 * The services of the phone. Import this module when one is needed, `await import('./plugins')`,
 * so that the first screen doesn't wait for it. In a browser the first group has a browser side; a call to any
 * other fails with "not implemented on web", and its caller has its own way there.
 */
export { KeepAwake } from '@capacitor-community/keep-awake'
export { App } from '@capacitor/app'
export { Capacitor, SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
export { Device } from '@capacitor/device'
export { Network } from '@capacitor/network'
export { SplashScreen } from '@capacitor/splash-screen'

/** Only for the phone: in a browser the app has a camera view of its own. */
export { Camera, CameraDirection } from '@capacitor/camera'
export { Filesystem } from '@capacitor/filesystem'

/** "coarse" and "fine" are the two permissions for the position. */
export type PermissionName = 'coarse' | 'fine' | 'background' | 'activity'
export type PermissionStates = Partial<Record<PermissionName, string>>

interface PermissionPlugin {
  checkPermissions(options: { permissions: PermissionName[] }): Promise<PermissionStates>
  requestPermission(options: { permissions: PermissionName[] }): Promise<PermissionStates>
  isAutoStartEnabled(): Promise<{ alreadyOpened: boolean }>
  enableAutoStart(): Promise<{ alreadyOpened: boolean }>
  isGpsEnabled(): Promise<{ enabled: boolean }>
  enableGps(): Promise<{ enabled: boolean }>
  /** Opens the app's page of the system settings. */
  openSettings(): Promise<void>
}
export const Permission = registerPlugin<PermissionPlugin>('Permission')

/** `dark` asks for dark signs on the bar. */
interface BarColour {
  color: string
  dark: boolean
}
interface SettingPlugin {
  setStatusBar(bar: BarColour): Promise<void>
  setNavigationBar(bar: BarColour): Promise<void>
}
export const Setting = registerPlugin<SettingPlugin>('Setting')

export interface PhoneFix {
  latitude: number
  longitude: number
  accuracy: number
  /** Kind of source; "vesk" is the plugin's own. */
  type: string
  timestamp: number
  altitude: number | null
  altitudeAccuracy?: number | null
  speed: number | null
  bearing: number | null
  is_mock?: boolean
  anomaly?: boolean
  harsh?: boolean
}
interface VeskLocationPlugin {
  addListener(event: 'location', handler: (fix: PhoneFix) => void): Promise<{ remove(): Promise<void> }>
  start(options: { interval: number }): Promise<void>
  stop(): Promise<void>
}
export const VeskLocation = registerPlugin<VeskLocationPlugin>('VeskLocation')

interface SmsRetrieverPlugin {
  addListener(
    event: 'smsReceived',
    handler: (sms: { message: string }) => void,
  ): Promise<{ remove(): Promise<void> }>
  startWatch(): Promise<void>
  stopWatch(): Promise<void>
}
export const AndroidSmsRetriever = registerPlugin<SmsRetrieverPlugin>('AndroidSmsRetriever')
