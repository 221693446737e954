import type { IconName } from '@/ui/look/iconNames'

/** What the bell looks like, and what its dialog offers. */
interface NotifyOffer {
  /** Codes of the notification status. */
  codes: number[]
  icon: IconName
  title: string
  message: string
  acceptText: string
  /** What accepting does; nothing when there is nothing to do. */
  turns?: 'on' | 'off'
}

const turnOn = {
  title: 'فعالسازی دریافت اعلانات',
  message: 'با فعالسازی اعلانات، شما از امور ارجاعی به خود، پیامها و ... مطلع خواهید شد',
  acceptText: 'فعالسازی',
  turns: 'on',
} as const

const offersOn = (isNative: boolean): NotifyOffer[] => [
  { codes: [0, 40, 41, 43, 44, 45, 49], icon: 'bell-exclamation', ...turnOn },
  { codes: [48], icon: 'bell-off', ...turnOn },
  {
    codes: [100],
    icon: 'bell-ringing',
    title: 'غیرفعالسازی اعلانات',
    message: 'با غیرفعالسازی اعلانات، شما از امور ارجاعی به خود، پیامها و ... مطلع نخواهید شد',
    acceptText: 'غیرفعالسازی',
    turns: 'off',
  },
  {
    codes: [42],
    icon: 'bell-off',
    title: 'اعلانات مسدود است',
    message: isNative
      ? 'مجوز دریافت اعلانات پذیرفته نشده است، لطفا مجوز دریافت اعلانات را بدهید'
      : 'لطفا با استفاده از راهنمای نرمافزار نسبت به فعالسازی آن اقدام کنید',
    acceptText: isNative ? 'تنظیمات برنامه' : 'متوجه شدم',
    turns: 'on',
  },
  {
    codes: [46, 47, 50],
    icon: 'bell-off',
    title: 'عدم پشتیبانی',
    message: `${isNative ? 'دستگاه' : 'مرورگر'} شما از دریافت اعلانات پشتیبانی نمیکند`,
    acceptText: 'متوجه شدم',
  },
]

/** None for a code that nobody knows. */
export function notifyOffer(code: number, isNative: boolean) {
  return offersOn(isNative).find(({ codes }) => codes.includes(code))
}
