import type { QueuedRow } from '@/core/database/schema'
import { isExpired, isMarked } from '@/core/queue/queue'
import { CensusReportTitles } from '@/core/tables/census'
import { lookUp } from '@/core/tables/codeTable'
import { StationTypeNames } from '@/core/tables/stations'
import { JalaliDate } from '@/core/values/dates'
import type { SourceRecord } from '@/reference/sourceRecord'
import type { CardData } from '@/ui/lists/cardData'

/** What screens read of a record that waits on the device. */
export interface UnsentRecord extends QueuedRow {
  rpt_at?: string
  /** The presence photo, and the code on its board. */
  img?: File | string | null
  rnd?: string | null
  source?: SourceRecord | null
  /** Of a census record only: the surveyed source, and who owns and runs it. */
  name?: string | null
  owner?: string | null
  agent?: string | null
  brc?: string | null
}

const censusTitle = ({ url }: UnsentRecord) => lookUp(CensusReportTitles, url)
export const sourceTypeName = ({ source }: UnsentRecord) => lookUp(StationTypeNames, source?.type)

/** The texts by which a search finds a record. */
export function unsentSearchTexts(record: UnsentRecord) {
  const { owner, agent, name, brc, source } = record
  return censusTitle(record) ? [owner, agent, name, brc] : [source?.name]
}

export function unsentCard(record: UnsentRecord): CardData {
  const { rpt_at, img, source, name, owner, agent, brc } = record
  const census = censusTitle(record)
  return {
    Time: JalaliDate.format(rpt_at, 'jDD jMMMM jYYYY : HH:mm'),
    Src: img,
    Badge: census ? brc : sourceTypeName(record),
    BadgeColors: 'blue',
    UserName: census ?? sourceTypeName(record),
    Subject: census ? name || owner || agent : source?.name,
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
