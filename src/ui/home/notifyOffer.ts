import type { IconName } from '@/ui/icons/iconNames'

/** What the bell looks like, and what its dialog offers. */
interface NotifyOffer {
  icon: IconName
  title: string
  message: string
  accept: string
  /** What accepting does; nothing when there is nothing to do. */
  turns?: 'on' | 'off'
}

const turnOn = {
  title: 'فعالسازی دریافت اعلانات',
  message: 'با فعالسازی اعلانات، شما از امور ارجاعی به خود، پیامها و ... مطلع خواهید شد',
  accept: 'فعالسازی',
  turns: 'on',
} as const

const understood = 'متوجه شدم'

/** By the code of the notification status; none for a code that nobody knows. */
export function notifyOffer(code: number, isNative: boolean): NotifyOffer | undefined {
  switch (code) {
    case 0:
    case 40:
    case 41:
    case 43:
    case 44:
    case 45:
    case 49:
      return { icon: 'bell-exclamation', ...turnOn }
    case 48:
      return { icon: 'bell-off', ...turnOn }
    case 100:
      return {
        icon: 'bell-ringing',
        title: 'غیرفعالسازی اعلانات',
        message: 'با غیرفعالسازی اعلانات، شما از امور ارجاعی به خود، پیامها و ... مطلع نخواهید شد',
        accept: 'غیرفعالسازی',
        turns: 'off',
      }
    case 42:
      return {
        icon: 'bell-off',
        title: 'اعلانات مسدود است',
        message: isNative
          ? 'مجوز دریافت اعلانات پذیرفته نشده است، لطفا مجوز دریافت اعلانات را بدهید'
          : 'لطفا با استفاده از راهنمای نرمافزار نسبت به فعالسازی آن اقدام کنید',
        accept: isNative ? 'تنظیمات برنامه' : understood,
        turns: 'on',
      }
    case 46:
    case 47:
    case 50:
      return {
        icon: 'bell-off',
        title: 'عدم پشتیبانی',
        message: `${isNative ? 'دستگاه' : 'مرورگر'} شما از دریافت اعلانات پشتیبانی نمیکند`,
        accept: understood,
      }
    default:
      return undefined
  }
}
