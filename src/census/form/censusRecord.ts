import {
  emptyDraft,
  type CensusFormDraft,
  type CensusSourceSelection,
  type TakenPhoto,
} from '@/census/chosen/draft'
import type { CensusSourceType } from '@/census/fields/sourceTypes'
import { answersIn } from '@/census/questions/inWords'
import { censusSections, type Answers, type SectionKey, type SectionPlan } from '@/census/questions/sections'
import { matchesOf } from '@/census/record/recordHead'
import type { QueuedRow } from '@/core/database/schema'
import { postedFields } from '@/core/queue/queue'
import { fileOf } from '@/core/values/files'
import type { LocationRecord } from '@/field/position/location'
import { refusalReasons } from '@/reports/unsent/unsentRecord'

/** Where two sections have a field of the same name, the later one counts. */
const mergeOrder: readonly SectionKey[] = [
  'Post',
  'Location',
  'Measurement',
  'Drain',
  'Usages',
  'Plant',
  'Info',
]

interface CensusState {
  /** The answers of the sections that are asked for now. */
  answers: Partial<Record<SectionKey, Answers>>
  draft: CensusFormDraft
  photos: { img: File | null; source_img: File | null; flow_img: File | null }
  chosen: CensusSourceSelection
  device: Pick<LocationRecord, 'latitude' | 'longitude' | 'accuracy'>
  /** The source code. */
  brc: string
  /** "YYYY-MM-DD HH:mm:ss" by the device's clock. */
  rpt_at: string
  url: string
}

/** A census record as it is posted, or waits on the device. */
export function censusRecord({ answers, draft, photos, chosen, device, ...marks }: CensusState) {
  const fields: Record<string, string> = Object.assign({}, ...mergeOrder.map(section => answers[section]))
  return {
    ...fields,
    ...marks,
    rnd: draft.rnd,
    ulg: device.longitude.toFixed(6),
    ult: device.latitude.toFixed(6),
    prs: device.accuracy.toFixed(0),
    ...photos,
    errors: null,
    Files: draft.Files.map(fileOf),
    description: draft.description,
    matches: JSON.stringify(chosen),
    db_key: draft.db_key,
  }
}

/** What a record says, to tell whether it still says the same. When and where it is sent is no part of that. */
export function contentOf(record: QueuedRow) {
  const { url, db_key, rpt_at, ulg, ult, prs, ...said } = postedFields(record)
  return JSON.stringify(said, (_, part: unknown) =>
    part instanceof File ? [part.name, part.size, part.lastModified] : part,
  )
}

/** The draft from which a record was made that waits on the device. It keeps all that only the visit could tell. */
export function draftOf(type: CensusSourceType, record: QueuedRow): CensusFormDraft {
  const text = (name: string) => String(record[name] ?? '')
  const section = (name: SectionKey) => {
    const plan: SectionPlan | null = censusSections(type)[name]
    return plan ? answersIn(plan, record) : {}
  }
  const photo = (name: string): TakenPhoto | undefined => {
    const file = record[name]
    return file instanceof File ? { file, of: '' } : undefined
  }
  return {
    ...emptyDraft(),
    Post: section('Post'),
    Location: section('Location'),
    Info: section('Info'),
    Measurement: section('Measurement'),
    Drain: section('Drain'),
    Usages: section('Usages'),
    Plant: section('Plant'),
    Files: [record.Files ?? []].flat() as File[],
    description: text('description'),
    photos: { img: photo('img'), source_img: photo('source_img'), flow_img: photo('flow_img') },
    rnd: text('rnd'),
    replaces: record.db_key,
    refusals: refusalReasons(record),
    visit: {
      latitude: Number(record.ult),
      longitude: Number(record.ulg),
      accuracy: Number(record.prs),
      rpt_at: text('rpt_at'),
      content: contentOf(record),
    },
  }
}

export const chosenFor = (record: QueuedRow): CensusSourceSelection => ({
  main: null,
  other: [],
  ...matchesOf({ matches: record.matches }),
})
