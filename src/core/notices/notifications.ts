import type { NotificationRow } from '@/core/page/siteSetting'

/** Some messages came without their text. There is nothing to show of them. */
export const isWorded = ({ data }: NotificationRow) => Boolean(data?.title || data?.body)

/** Why the user gets notifications or not. `description` is shown to them. */
export interface NotifyStatus {
  code: number
  status: string
  description: string
}

/** By the state that the browser or the phone reports, and by outcomes of our own. */
export const NotifyStatusTable = {
  Ok: { code: 100, status: 'subscription', description: 'دریافت اعلانات فعال است' },
  default: { code: 40, status: 'permission default', description: 'اجازه دریافت اعلانات صادر نشده است' },
  granted: { code: 41, status: 'permission granted', description: 'برای فعالسازی دریافت اعلانات کلیک کنید' },
  denied: { code: 42, status: 'permission denied', description: 'دریافت اعلانات مسدود شده است' },
  prompt: { code: 43, status: 'permission prompt', description: 'اجازه دریافت اعلانات صادر نشده است' },
  'prompt-with-rationale': { code: 44, status: 'permission prompt-with-rationale', description: '' },
  err_per: { code: 45, status: 'Permission Error', description: 'خطایی در هنگام دریافت مجوز رخ داده است' },
  show_not: {
    code: 46,
    status: 'undefined showNotification',
    description: 'کد 46: قابلیت دریافت اعلانات پشتیبانی نمیشود',
  },
  push_not: {
    code: 47,
    status: 'undefined PushManager',
    description: 'کد 47: قابلیت دریافت اعلانات پشتیبانی نمیشود',
  },
  D_sub_Ok: { code: 48, status: 'delete Subscription', description: 'دریافت اعلانات را غیرفعال کردهاید' },
  err_get_sub: {
    code: 49,
    status: 'error get subscription',
    description: 'خطایی در هنگام فعالسازی اعلانات رخ داده است',
  },
  unable_sub: {
    code: 50,
    status: 'unable subscription',
    description: 'کد 50: قابلیت دریافت اعلانات پشتیبانی نمیشود',
  },
} satisfies Record<string, NotifyStatus>

export const SoundOptions = [
  { name: 'صدای اول', url: '/sound/m1.wav' },
  { name: 'صدای دوم', url: '/sound/m2.wav' },
  { name: 'صدای سوم', url: '/sound/m3.wav' },
] as const

/** Lengths in milliseconds. */
export const VibrationOptions = [
  { name: 'خاموش', vib: 0 },
  { name: 'لرزش کوتاه', vib: 300 },
  { name: 'لرزش طولانی', vib: 800 },
] as const

/** The first entry stands for every sound and every length that isn't listed. */
export const knownSound = (address?: string) =>
  (SoundOptions.find(({ url }) => url === address) ?? SoundOptions[0]).url
export const knownVibration = (length?: number) =>
  (VibrationOptions.find(({ vib }) => vib === length) ?? VibrationOptions[0]).vib

/** What a device knows of its user's notifications before it has asked. */
export const nothingKnown = () => ({
  /** The push token that the server has acknowledged last. */
  Notify: null as string | null,
  NotifyStatus: null as NotifyStatus | null,
  /** Whether the user wants to be told on this device. */
  Available: true,
  /** The newest change that was stored when the server was last asked. */
  LastUpdated: null as string | null,
  /** Whether the server has answered since the page was loaded. */
  CheckNotifications: false,
  HasNotification: false,
  /** Changes whenever the list of notifications does, and tells what came last. */
  LastNotification: '',
})
export type KnownNotices = ReturnType<typeof nothingKnown>
