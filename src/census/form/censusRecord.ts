import type { CensusFormDraft, CensusSourceSelection } from '@/census/chosen/censusStore'
import type { Answers, SectionKey } from '@/census/questions/sections'
import type { LocationRecord } from '@/field/position/location'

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
    Files: [...draft.Files],
    description: draft.description,
    matches: JSON.stringify(chosen),
    db_key: draft.db_key,
  }
}
