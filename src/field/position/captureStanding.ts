/*
 * Chooses the message, icon and tone that a control shows before the position is captured. One
 * table holds the hindrances of the permission and those of the verdict, and whatever matches
 * neither counts as ready.
 */
import type { Tone } from '@/core/tables/tones'
import type { IconName } from '@/ui/look/iconNames'
import type { Verdict } from './verdict'

interface Standing {
  message: string
  icon: IconName
  tone: Tone
}

/** By state of the permission, and then by verdict. */
const hindrances: Record<string, Standing> = {
  prompt: { message: 'مجوز دسترسی به مکان داده نشده است', icon: 'map-pin-question', tone: 'red' },
  'prompt-with-rationale': {
    message: 'مجوز دسترسی به مکان قبلا رد شده است',
    icon: 'map-pin-question',
    tone: 'red',
  },
  denied: { message: 'دسترسی به مکان مسدود شده است', icon: 'map-pin-off', tone: 'red' },
  error: { message: 'موقعیت مکانی دستگاه روشن نیست', icon: 'map-pin-x', tone: 'red' },
  location: { message: 'در حال جستجوی موقعیت مکانی ...', icon: 'map-pin-search', tone: 'brown' },
  time: { message: 'زمان دستگاه تنظیم نیست', icon: 'clock-exclamation', tone: 'brown' },
}
const ready: Standing = { message: 'با کلیک؛ مختصات چاه را ثبت کنید', icon: 'map-pin-check', tone: 'green' }

/** What a control that captures the position says before it does. */
export function captureStanding(permission: string, verdict: Verdict) {
  // The permission goes first: `denied` together with the verdict `time` tells of the blocked
  // access. A state without an entry, such as `granted`, lets the verdict decide, and a null
  // verdict is looked up as an empty key, which has no entry.
  return hindrances[permission] ?? hindrances[verdict ?? ''] ?? ready
}
