import type { CodeTable } from '@/core/tables/codeTable'
import { toNumber } from '@/core/values/numbers'
import type { sessionRows } from './sessionRows'

/** Where an account is signed in, as screens list it. */
export type Session = ReturnType<typeof sessionRows>[number] & { [detail: string]: unknown }

const units = [
  [2 ** 30, 'GB'],
  [2 ** 20, 'MB'],
  [2 ** 10, 'KB'],
] as const

/** A size as devices tell it: "1.25GB". One that fills a unit exactly stays in the smaller one. */
export function sizeText(value: unknown) {
  const size = toNumber(value)
  if (!size) return ''
  const unit = units.find(([bytes]) => size > bytes)
  return unit ? `${(size / unit[0]).toFixed(2)}${unit[1]}` : `${size}B`
}

const labels: CodeTable = {
  appVersion: 'نسخه نرمافزار',
  version: 'نسخه api نرمافزار',
  ip: 'آی پی دستگاه',
  manufacturer: 'سازنده',
  model: 'مدل',
  name: 'نام',
  operatingSystem: 'سیستم عامل',
  osVersion: 'نسخه سیستم عامل',
  last_online: 'آخرین بازدید',
  start_session: 'زمان ایجاد',
  stop_session: 'آخرین استفاده',
  diskFree: 'میزان حافظه آزاد',
  diskTotal: 'میزان کل حافظه',
  realDiskFree: 'حافظه آزاد واقعی',
  realDiskTotal: 'حافظه کل واقعی',
  platform: 'نوع نرمافزار',
  memUsed: 'حافظه نرم افزار',
  androidSDKVersion: 'نسخه SDK اندروید',
  iOSVersion: 'نسخه IOS',
  browser: 'مرورگر',
  browser_version: 'نسخه مرورگر',
  device_name: 'نام دستگاه',
  device_type: 'نوع دستگاه',
}
const sizes = ['diskFree', 'diskTotal', 'realDiskFree', 'realDiskTotal', 'memUsed']

/** What a device has told about itself, as far as it has told anything. */
export function detailsOf(session: Session) {
  const told: Record<string, unknown> = { ...session.agent, ...session }
  return Object.entries(labels).flatMap(([field, label]) => {
    const value = sizes.includes(field) ? sizeText(told[field]) : String(told[field] || '')
    return value ? { label, value } : []
  })
}

const drawn = ['androidOs', 'ios', 'chrome', 'edge', 'firefox', 'safari']

/** The picture of what the user has signed in with. */
export const pictureOf = ({ os }: Session) => `/img/browsers/${drawn.includes(os) ? os : 'internet'}.svg`
