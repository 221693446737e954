/*
 * Turns what the device reports into tiles of title, text, icon and tone. Every builder is a pure
 * function of its arguments: it asks the device for nothing and keeps no state, so the caller has
 * to fetch the values and build anew when they change. Values outside the lookup tables get a
 * fallback look instead of an error.
 */
import type { BatteryInfo } from '@capacitor/device'
import type { ConnectionType } from '@capacitor/network'
import type { unknownDevice } from '@/core/device/deviceStore'
import type { NotifyStatus } from '@/core/notices/notifications'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import type { IconName } from '@/ui/look/iconNames'

/** How one thing stands on this device, in words and in a colour. */
export interface DeviceTile {
  title: string
  text: string
  icon: IconName
  /**
   * Left out where there is nothing to judge, as for the device's model.
   */
  tone?: 'tone-red' | 'tone-brown' | 'tone-green'
}

/**
 * Bounds must rise, as the first one above the level wins. A level equal to a bound goes on to the
 * next row: 0.1 gives 'battery-1'.
 */
const batteryIcons: [below: number, icon: IconName][] = [
  [0.05, 'battery-off'],
  [0.1, 'battery'],
  [0.3, 'battery-1'],
  [0.8, 'battery-3'],
  [Infinity, 'battery-4'],
]

/** Some browsers don't tell. */
export function batteryTile({ batteryLevel: level, isCharging }: BatteryInfo): DeviceTile | undefined {
  // Compared with `undefined` because 0 is a known level, too.
  if (level === undefined) return
  const icon = batteryIcons.find(([below]) => level < below)?.[1] ?? 'battery-4'
  // The title shows the level in steps of ten, while icon and tone go by the exact one: 0.84 reads
  // 80 but has the icon for 0.8 and above. Charging replaces the icon and leaves the tone, so a
  // nearly empty battery stays red.
  return {
    title: `%شارژ باتری - ${Math.round(level * 10) * 10}`,
    text: isCharging ? '...در حال شارژ' : 'شارژر متصل نیست',
    icon: isCharging ? 'battery-charging' : icon,
    tone: level < 0.15 ? 'tone-red' : level < 0.3 ? 'tone-brown' : 'tone-green',
  }
}

const connections: CodeTable<{ name: string; icon: IconName }> = {
  cellular: { name: 'دیتای موبایل', icon: 'antenna-bars-5' },
  wifi: { name: 'وای فای', icon: 'wifi' },
}

export function networkTile(isConnected: boolean, type: ConnectionType): DeviceTile {
  if (!isConnected)
    return {
      title: 'شما آفلاین هستید',
      text: 'اتصال اینترنتی خود را بررسی نمایید',
      icon: 'wifi-off',
      tone: 'tone-red',
    }
  // Connection types without an entry, such as 'unknown', still count as online.
  const { name, icon } = lookUp(connections, type) ?? { name: 'نامشخص', icon: 'access-point' }
  return { title: 'شما آنلاین هستید', text: `نوع اتصال : ${name}`, icon, tone: 'tone-green' }
}

const systemIcons: CodeTable<IconName> = {
  ios: 'brand-apple',
  mac: 'brand-apple',
  android: 'brand-android',
  windows: 'brand-windows',
}

type Description = Pick<
  typeof unknownDevice,
  'manufacturer' | 'model' | 'platform' | 'operatingSystem' | 'osVersion'
>

export function deviceTile(device: Description): DeviceTile {
  const { manufacturer, model, platform, operatingSystem, osVersion } = device
  // An empty manufacturer or platform takes its dash along. The sum is made before `||`, so the
  // fallback appears only when both parts are empty.
  return {
    title: (manufacturer && `${manufacturer} - `) + model || 'مدل دستگاه : نامشخص',
    text: (platform && `${platform} - `) + osVersion || 'نسخه سیستم عامل یافت نشد',
    icon: lookUp(systemIcons, operatingSystem) ?? 'layout-grid',
  }
}

/**
 * Shared by both states in which the user can still be asked. `as const` keeps icon and tone as
 * literals, which the tile's type demands.
 */
const isAsked = { text: 'سوال خواهد شد', icon: 'map-pin-question', tone: 'tone-brown' } as const

/** By state of the permission. */
const positionStates: CodeTable<Omit<DeviceTile, 'title'>> = {
  granted: { text: 'پذیرفته شده است', icon: 'map-pin', tone: 'tone-green' },
  denied: { text: 'مسدود شده است', icon: 'map-pin-off', tone: 'tone-red' },
  prompt: isAsked,
  'prompt-with-rationale': isAsked,
}
/**
 * For any state that the table lacks, such as 'error'.
 */
const positionError = { text: 'موقعیت مکانی دستگاه روشن نیست', icon: 'map-pin-x', tone: 'tone-red' } as const

export const positionTile = (permission: string): DeviceTile => ({
  title: 'دسترسی به موقعیت مکانی',
  ...(lookUp(positionStates, permission) ?? positionError),
})

/**
 * Without a code the last line applies: a red bell with an exclamation mark, beside the text that
 * invites a click. Any other code not named here, such as that of `denied`, gets 'bell-off'.
 */
function noticeLook(code?: number): Pick<DeviceTile, 'icon' | 'tone'> {
  if (code === 100) return { icon: 'bell-ringing', tone: 'tone-green' }
  // The permission is still to be asked for, or the registration to be made.
  if (code && [40, 41, 43, 44].includes(code)) return { icon: 'bell-exclamation', tone: 'tone-brown' }
  return { icon: code ? 'bell-off' : 'bell-exclamation', tone: 'tone-red' }
}

/**
 * A status without a description shows its code instead, so the text is never blank.
 */
export const noticeTile = (status: NotifyStatus | null): DeviceTile => ({
  title: 'دریافت پیامها و هشدارها',
  text: status ? status.description || `کد خطا : ${status.code}` : 'برای فعالسازی کلیک کنید',
  ...noticeLook(status?.code),
})
