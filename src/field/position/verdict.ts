import { JalaliDate } from '@/core/values/dates'
import { fixTime, type LocationRecord } from './location'

/** What stops a record from being taken here and now; null when nothing does. */
export type Verdict = 'permission' | 'location' | 'time' | null

interface Finding {
  verdict: Verdict
  title: string
  detail: string
}

const mostMinutesApart = 70

const permissionTexts: Record<string, [title: string, detail: string]> = {
  prompt: ['مجوز دسترسی به مکان', 'داده نشده است'],
  'prompt-with-rationale': ['مجوز دسترسی به مکان', 'قبلا رد شده است'],
  denied: ['دسترسی به موقعیت مکانی', 'مسدود شده است'],
  error: ['موقعیت مکانی دستگاه', 'روشن نیست'],
}

/** Whether the position may be read, has been found, and agrees with the device's clock. */
export function judgePosition(
  permission: string,
  fix: Pick<LocationRecord, 'valid' | 'timestamp'>,
  now: number,
): Finding {
  if (permission !== 'granted') {
    const [title, detail] = permissionTexts[permission] ?? ['موقعیت مکانی دقیق', 'در دسترس نیست']
    return { verdict: 'permission', title, detail }
  }
  if (!fix.valid) return { verdict: 'location', title: 'در حال جستجوی', detail: 'موقعیت مکانی دستگاه...' }

  const time = fixTime(fix)
  const minutesApart = Math.trunc(Math.abs(now - time) / 60_000)
  if (minutesApart <= mostMinutesApart) return { verdict: null, title: '', detail: '' }
  return {
    verdict: 'time',
    title: 'زمان واقعی',
    detail: JalaliDate.format(time, 'jYYYY/jMM/jDD - HH:mm:ss'),
  }
}
