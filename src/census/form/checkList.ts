import { fieldsInWords } from '@/census/questions/inWords'
import type { SectionForm } from '@/census/questions/sections'
import { lookUp } from '@/core/tables/codeTable'
import { FormSectionTitles } from '@/core/tables/waterSources'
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

function markedRow(id: string, texts: readonly [label: string, value: string], mode = ''): PrintCell[] {
  return texts.map((value, place) => ({
    id,
    class: `${place ? 'left' : 'right'}-mode ${mode}`.trim(),
    title: null,
    colspan: 1,
    value,
  }))
}

function metresRow(id: string, label: string, metres: number | null): PrintCell[] {
  if (metres === null) return markedRow(id, [label, 'مشخص نیست'], 'error-mode')
  return markedRow(id, [label, metres.toFixed(0)], metres > mostMetres ? 'warning-mode' : '')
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

/** The field of a photo that may be left out, in the section where it is taken. */
const optionalPhoto = { section: 'Measurement', field: 'flow_photo' } as const

/** Says of a section also that its photo was left out, since an answer was corrected that is printed on it. */
function withOutdatedPhoto(section: ReturnType<typeof buildPrintRows>, { fields }: SectionForm): CheckedPart {
  const { section: id, field } = optionalPhoto
  const value = lookUp(FormSectionTitles, id) ?? id
  const { header = { id, value, error: 0 }, rows = [] } = section
  const row = markedRow(field, [fields[field]?.label ?? '', 'باید دوباره گرفته شود'], 'warning-mode')
  return { header: { ...header, warning: true }, rows: [...rows, row] }
}

interface CensusState extends DevicePlace {
  /** The sections that are asked for now, in their order. */
  forms: Readonly<Record<string, SectionForm>>
  /** What is wrong with the files. */
  files: readonly string[]
  /** Whether the board was photographed; null while the source has no code to write on it. */
  hasPhoto: boolean | null
  /** Whether the photo of the outlet has to be taken again. */
  isFlowPhotoOutdated: boolean
}

/** What keeps a census record from going and what a reviewer may ask about, or else (`listAll`) all that it says. */
export function checkList(record: CensusState, listAll: boolean): CheckedPart[] {
  const sections = Object.entries(record.forms).flatMap(([key, form]): CheckedPart[] => {
    const { fields, FormData, v$ } = form
    const section = buildPrintRows(key, fieldsInWords(fields, FormData), v$.$errors, listAll)
    if (key === optionalPhoto.section && record.isFlowPhotoOutdated) return [withOutdatedPhoto(section, form)]
    return section.header ? [section] : []
  })
  const parts: CheckedPart[] = [
    checkedPlace(record),
    ...sections,
    sentences(headings.documents.title, headings.documents.title, record.files),
    ...(record.hasPhoto === null ? [] : [checkedPresence(record.hasPhoto)]),
  ]
  return parts.filter(part => part.rows.length && (listAll || isWrong(part) || part.header.warning))
}
