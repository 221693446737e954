import { fieldsInWords } from '@/census/questions/inWords'
import type { SectionForm } from '@/census/questions/sections'
import { distanceBetween } from '@/field/position/distance'
import type { LocationRecord } from '@/field/position/location'
import type { Verdict } from '@/field/position/verdict'
import { buildPrintRows, type PrintCell } from '@/ui/record/printRows'
import { headings } from './headings'

/** A part of the record as the check list tells of it. Whoever taps a row is led to its field. */
export interface CheckedPart {
  header: { id: string; value: string; error: number | boolean; warning?: boolean }
  rows: PrintCell[][]
}

export const isWrong = ({ header }: CheckedPart) => Number(header.error) > 0

/** A sentence as wide as the table. */
const sentence = (text: string, isError = true): PrintCell[] => [
  {
    id: 'Section',
    class: isError ? 'large-left-mode error-mode' : 'large-left-mode',
    title: null,
    colspan: 2,
    value: text,
  },
]

const sentences = (id: string, value: string, errors: readonly string[]): CheckedPart => ({
  header: { id, value, error: errors.length },
  rows: errors.map(text => sentence(text)),
})

/** Beyond so many metres a reviewer will ask. */
const mostMetres = 50

function metresRow(id: string, label: string, metres: number | null): PrintCell[] {
  const mode = metres === null ? ' error-mode' : metres > mostMetres ? ' warning-mode' : ''
  const cell = (side: string, value: string): PrintCell => ({
    id,
    class: `${side}-mode${mode}`,
    title: null,
    colspan: 1,
    value,
  })
  return [cell('right', label), cell('left', metres === null ? 'مشخص نیست' : metres.toFixed(0))]
}

interface DevicePlace {
  verdict: Verdict
  /** Says how the permission for the position stands. */
  permission: string
  device: Pick<LocationRecord, 'latitude' | 'longitude' | 'accuracy'>
  source: { lat: string; lng: string }
}

/** Whether the device knows the time and its place, and stands at the source. */
function checkedPlace({ verdict, permission, device, source }: DevicePlace): CheckedPart {
  const value = 'زمان و مکان دستگاه'
  if (verdict) {
    const texts = {
      permission,
      location: 'موقعیت مکانی تثبیت نشده است',
      time: 'زمان دستگاه با زمان واقعی مغایرت دارد',
    }
    return sentences('DateTime', value, [texts[verdict]])
  }
  const place = { latitude: Number(source.lat), longitude: Number(source.lng) }
  const kilometres = distanceBetween(place, device)
  const accuracy = device.accuracy || null
  const distance = kilometres === null ? null : kilometres * 1000
  const isKnown = accuracy !== null && distance !== null
  return {
    header: {
      id: 'Loc',
      value,
      error: !isKnown,
      warning: isKnown && Math.max(accuracy, distance) > mostMetres,
    },
    rows: [
      metresRow('accuracy', 'دقت مکانی (متر)', accuracy),
      metresRow('distance', 'فاصله از مکان منبع (متر)', distance),
    ],
  }
}

const checkedPresence = (hasPhoto: boolean): CheckedPart => ({
  header: { id: 'Camera', value: headings.presence.title, error: !hasPhoto },
  rows: [sentence(hasPhoto ? 'عکس گرفته شده است' : 'عکس گرفته نشده است', !hasPhoto)],
})

interface CensusState extends DevicePlace {
  /** The sections that are asked for now, in their order. */
  forms: Readonly<Record<string, SectionForm>>
  /** What is wrong with the files. */
  files: readonly string[]
  hasPhoto: boolean
}

/** What keeps a census record from going and what a reviewer may ask about, or else (`listAll`) all that it says. */
export function checkList(record: CensusState, listAll: boolean): CheckedPart[] {
  const sections = Object.entries(record.forms).map(([key, { fields, FormData, v$ }]) =>
    buildPrintRows(key, fieldsInWords(fields, FormData), v$.$errors, listAll),
  )
  const parts: CheckedPart[] = [
    checkedPlace(record),
    ...sections.flatMap((section): CheckedPart[] => (section.header ? [section] : [])),
    sentences(headings.documents.title, headings.documents.title, record.files),
    checkedPresence(record.hasPhoto),
  ]
  return parts.filter(part => part.rows.length && (listAll || isWrong(part) || part.header.warning))
}
