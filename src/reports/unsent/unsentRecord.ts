import type { QueuedRow } from '@/core/database/schema'
import { isExpired, isMarked, timeOfRecord } from '@/core/queue/queue'
import { lookUp } from '@/core/tables/codeTable'
import { StationTypeNames } from '@/core/tables/stations'
import { VisitTitles } from '@/core/tables/visits'
import { CensusReportTitles } from '@/core/tables/waterSources'
import { JalaliDate } from '@/core/values/dates'
import type { SourceRecord } from '@/reference/sourceRecord'
import type { CardData } from '@/ui/lists/cardData'

/** What screens read of a record that waits on the device. */
export interface UnsentRecord extends QueuedRow {
  rpt_at?: string
  /** The presence photo, and the code on its board. */
  img?: File | string | null
  rnd?: string | null
  source?: (SourceRecord & { owner?: string; class?: string }) | null
  /** Of a census record only: the surveyed source, and who owns and runs it. */
  name?: string | null
  owner?: string | null
  agent?: string | null
  brc?: string | null
  /** A visit of a well has its own names for these. */
  form_type?: string
  cover_image?: File | string | null
  rand_str?: string | null
}

const visitTitle = ({ form_type }: UnsentRecord) => lookUp(VisitTitles, form_type)
export const boardOf = ({ img, rnd, cover_image, rand_str }: UnsentRecord) => ({
  photo: img ?? cover_image,
  code: (rnd ?? rand_str ?? '').replace(/\D/g, ''),
})

const censusTitle = ({ url }: UnsentRecord) => lookUp(CensusReportTitles, url)
export const sourceTypeName = (record: UnsentRecord) =>
  visitTitle(record) ?? lookUp(StationTypeNames, record.source?.type)
/** What the record is about. Not every well has a name. */
export const sourceName = ({ source }: UnsentRecord) => source?.name || source?.owner || source?.class

/** The texts by which a search finds a record. */
export function unsentSearchTexts(record: UnsentRecord) {
  const { owner, agent, name, brc } = record
  return censusTitle(record) ? [owner, agent, name, brc] : [sourceName(record)]
}

export function unsentCard(record: UnsentRecord): CardData {
  const { name, owner, agent, brc } = record
  const census = censusTitle(record)
  return {
    Time: JalaliDate.format(timeOfRecord(record), 'jDD jMMMM jYYYY : HH:mm'),
    Src: boardOf(record).photo,
    Badge: census ? brc : sourceTypeName(record),
    BadgeColors: 'blue',
    UserName: census ?? sourceTypeName(record),
    Subject: census ? name || owner || agent : sourceName(record),
  }
}

/** Whether a record needs its user. One that is on its way doesn't. */
export const hasFault = (record: UnsentRecord) =>
  isExpired(record) || (Boolean(record.errors) && !isMarked(record, 'Sending'))

/** Why the server has refused a record, where the queue has kept that: a mark of its own is no reason. */
export const refusalReasons = ({ errors }: UnsentRecord) =>
  Object.entries(errors ?? {})
    .filter(([field]) => field !== 'Error')
    .flatMap(([, reasons]) => reasons)
    .map(String)

export const expiredText = 'این گزارش منقضی شده است و قابل ارسال نیست'

/** Why a record stays on the device. */
export const reasonsToStay = (record: UnsentRecord) =>
  isExpired(record) ? [expiredText, ...refusalReasons(record)] : refusalReasons(record)
