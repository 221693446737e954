import type { CensusSourceType } from '@/census/fields/sourceTypes'
import type { Reviewer } from '@/core/tables/actingRole'
import { lookUp } from '@/core/tables/codeTable'
import { reportActionRole, ReportLevelLabels, ReportLevelTones } from '@/core/tables/reviewLevels'
import { readJsonList } from '@/core/values/records'
import { userImage } from '@/core/values/userRecord'
import type { ReportRecord } from '@/reports/sent/reportRecord'
import { reasonOf } from '@/reports/sent/reportView'
import { matchesOf, presenceCode, subjectOf, timeOf } from './recordHead'

/** What its screen needs to know of a kind. */
export interface CensusKind {
  url: string
  access: string
  report_key: CensusSourceType
}

/** The stored files of a record: the photos of the board, the source and its outlet first, and each of them once. */
function documentsOf({ img, source_img, flow_img, documents }: ReportRecord) {
  const others = readJsonList(documents).map(document => (document as { url?: string } | null)?.url)
  return [...new Set([img, source_img as string, flow_img as string, ...others])].filter(Boolean)
}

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
    reason: reasonOf(record),
    isWithAuthor: reportActionRole(user, record, kind.access, 'Approved') === 'User',
    documents: documentsOf(record),
    Src: userImage(record.user),
    may: (action: string) => reportActionRole(user, record, kind.access, action) !== null,
  }
}
