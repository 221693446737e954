import type { CensusSourceType } from '@/census/fields/sourceTypes'
import type { Reviewer } from '@/core/tables/actingRole'
import { lookUp } from '@/core/tables/codeTable'
import { reportActionRole, ReportLevelLabels, ReportLevelTones } from '@/core/tables/reviewLevels'
import { readJsonList } from '@/core/values/records'
import { userImage } from '@/core/values/userRecord'
import type { ReportRecord } from '@/reports/sent/reportRecord'
import { matchesOf, presenceCode, subjectOf, timeOf } from './recordHead'

/** What its screen needs to know of a kind. */
export interface CensusKind {
  url: string
  access: string
  report_key: CensusSourceType
}

/** The stored files of a record, the photo that proves the visit first. */
const documentsOf = ({ img, documents }: ReportRecord) => [
  img,
  ...readJsonList(documents).map(document => (document as { url?: string } | null)?.url),
]

/** A sent census record as its screen shows it, and what the user may do to it. */
export function censusView(record: ReportRecord, kind: CensusKind, user: Reviewer | null) {
  const { id, lvl, brc } = record
  if (!id) return null
  return {
    url: `${kind.url}/${id}`,
    AssignForm: { report_id: id, description: '' },
    from_level: Number(lvl) || undefined,
    type: kind.report_key,
    record,
    Subject: subjectOf(record),
    Time: timeOf(record),
    brc,
    code: presenceCode(record),
    matches: matchesOf(record),
    level: lookUp(ReportLevelLabels, lvl),
    tone: lookUp(ReportLevelTones, lvl),
    documents: documentsOf(record),
    Src: userImage(record.user),
    may: (action: string) => reportActionRole(user, record, kind.access, action) !== null,
  }
}
