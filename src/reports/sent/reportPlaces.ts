import { lookUp } from '@/core/tables/codeTable'
import { StationStatusNames } from '@/core/tables/stations'
import type { Tone } from '@/core/tables/tones'
import { webAddress } from '@/core/values/files'
import { placeOfSource, type Place } from '@/field/map/place'
import { distanceBetween } from '@/field/position/distance'
import { distanceRow, type PositionRow } from '@/field/position/positionRows'
import type { SourceRecord } from '@/reference/sourceRecord'
import { Studies } from '@/reference/studyAreas'
import type { ReportRecord } from './reportRecord'

/** A picture that stands at a place of the map. */
export interface PlaceMark {
  place: Place
  icon: string
}

/** Where the report was made, and where its source lies. The map draws the first above the second. */
export function placeMarks({ source, user, lat, lng }: ReportRecord): PlaceMark[] {
  const marks = [
    { place: placeOfSource({ lat, lng }), icon: webAddress(user?.profile_photo_url) || '/img/no_avatar.png' },
    { place: placeOfSource(source), icon: '/img/48/0.png' },
  ]
  return marks.filter((mark): mark is PlaceMark => mark.place !== null)
}

/** What is absent or 0 tells nothing, and has no row. */
function row(label: string, value: string | number | null | undefined, more: Partial<PositionRow> = {}) {
  return value && value !== '0' ? [{ label, value: String(value), ...more }] : []
}

function sourceRows({ status, study, special, code, lng, lat }: Partial<SourceRecord>): PositionRow[] {
  return [
    ...row('وضعیت منبع', lookUp(StationStatusNames, status)),
    ...row('محدوده مطالعاتی', lookUp(Studies, study)),
    ...row('کد محدوده', study),
    ...row('ایستگاه مبنا', Number(special) ? 'بلی' : ''),
    ...row('شنایه یا کد منبع', code),
    ...row('طول جغرافیایی', lng),
    ...row('عرض جغرافیایی', lat),
  ]
}

function accuracyTone(metres: number): Tone {
  if (metres <= 15) return 'green'
  return metres <= 50 ? 'brown' : 'red'
}

function visitRows({ lng, lat, alt, prs, source }: ReportRecord): PositionRow[] {
  const unit = 'متر'
  return [
    ...row('طول جغرافیایی', lng),
    ...row('عرض جغرافیایی', lat),
    ...row('ارتفاع از سطح دریا', alt, { unit }),
    ...row('دقت مکانی', prs, { unit, tone: accuracyTone(Number(prs)) }),
    ...distanceRow(distanceBetween(placeOfSource({ lat, lng }), placeOfSource(source))),
  ]
}

/** The tables about the source and about the visit, as far as there is something to tell. */
export function placeTables(report: ReportRecord, subject = '') {
  const tables = [
    { caption: subject && `اطلاعات مکانی ${subject}`, rows: sourceRows(report.source ?? {}) },
    { caption: 'اطلاعات مکانی ثبت', rows: Number(report.lng) ? visitRows(report) : [] },
  ]
  return tables.filter(({ rows }) => rows.length)
}
