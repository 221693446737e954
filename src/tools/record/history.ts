/*
 * Turns the entries of a tool's three histories, hand-overs, calibration certificates and places,
 * into headings, and gives the words for the fields below them. A heading has a title, one line of
 * description, and a picture or icon. Read_at is the day on which the entry ended, so it stays
 * empty for the one that still holds. Pieces without a value become empty text on the way and drop
 * out of the line.
 */
import { lookUp } from '@/core/tables/codeTable'
import { StationTypeIcons } from '@/core/tables/stations'
import { JalaliDate } from '@/core/values/dates'
import { webAddress } from '@/core/values/files'
import { userImage } from '@/core/values/userRecord'
import type { CalibrationRecord, HandOverEntry, ToolPlaceEntry } from '@/tools/toolRecord'

// How the histories of a tool read, entry by entry.

const recorded = { created_at: 'ثبت در سامانه', updated_at: 'آخرین تغییرات', desc: 'توضیحات :' }

/** Words before a value, where there is one. */
const told = (words: string, value: unknown) => (value ? `${words} ${value}` : '')
const inOneLine = (...parts: string[]) => parts.filter(Boolean).join(' - ')

/**
 * The unit stands as the value here: "2.500" with "متر" reads "2.5 متر", and without a unit the
 * text is empty, so the heading shows no amount either.
 */
const amountText = ({ amount }: HandOverEntry, unit = '') => told(String(Number(amount)), unit)

export const handOverLabels = {
  phone: 'شماره تلفن',
  amount: 'میزان تحویلی',
  delivered_at: 'تاریخ تحویل',
  return_at: 'تاریخ بازگشت',
  ...recorded,
}
export const handOverHead = (entry: HandOverEntry, unit?: string) => ({
  Title: entry.name ?? '',
  Description: inOneLine(
    told('تحویل:', JalaliDate.format(entry.delivered_at)),
    entry.amount
      ? told('مقدار:', amountText(entry, unit))
      : told('بازگشت:', JalaliDate.format(entry.return_at)),
  ),
  Read_at: entry.return_at,
  Image: userImage(entry),
})

export const certificateLabels = {
  phone: 'شماره تلفن مرکز',
  calibration_at: 'تاریخ کالیبراسیون',
  expired_at: 'تاریخ انقضاء',
  ...recorded,
}
/**
 * A certificate without a number is told by its calibration date instead.
 */
export const certificateHead = ({ center, number, calibration_at, deleted_at }: CalibrationRecord) => ({
  Title: center ?? '',
  Description: told('شماره گواهی:', number) || told('تاریخ کالیبراسیون', JalaliDate.format(calibration_at)),
  Read_at: deleted_at,
  Icon: 'scale' as const,
})

export const placeLabels = {
  source_id: 'شناسه ایستگاه',
  study: 'محدوده مطالعاتی',
  code: 'کد یا شناسه منبع',
  installed_at: 'تاریخ نصب',
  uninstalled_at: 'تاریخ خروج',
  ...recorded,
}
export const placeHead = ({ place, type, img, installed_at, uninstalled_at }: ToolPlaceEntry) => ({
  Title: place ?? '',
  Description: inOneLine(
    told('تحویل:', JalaliDate.format(installed_at)),
    told('خروج:', JalaliDate.format(uninstalled_at)),
  ),
  Read_at: uninstalled_at,
  Image: webAddress(img) || lookUp(StationTypeIcons, type) || '/img/default.jpg',
})
