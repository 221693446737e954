import type { Reviewer } from '@/core/tables/actingRole'
import { lookUp } from '@/core/tables/codeTable'
import { StationTypeNames } from '@/core/tables/stations'
import { JalaliDate } from '@/core/values/dates'
import { readJsonList } from '@/core/values/records'
import { userImage } from '@/core/values/userRecord'
import type { QualitySample } from '@/reports/samples/sample'
import { datedBack } from '@/ui/lists/changedAt'
import { readThread } from '@/ui/thread/thread'
import { rowFromList } from './reportCards'
import { reportInWords } from './reportFields'
import { FaLevels, hasReportAccess, LevelTones } from './reportLevels'
import { madeAt, type ReportRecord } from './reportRecord'
import { familyOf, ReportTypeKeys } from './reportTypes'

/** What the screen of one report shows. Census records have a screen of their own. */
export function kindOnScreen(code: string) {
  return familyOf(code) === 'census' ? undefined : lookUp(ReportTypeKeys, code)
}

/** The row to keep of a report that the server sent alone. The list still has to fetch what came before it. */
export const rowFromAnswer = (report: ReportRecord, code: string, LastUpdated: string) =>
  rowFromList(datedBack(report, LastUpdated), code)

function timeText(report: ReportRecord) {
  const time = madeAt(report)
  const day = 'dddd jDD jMMMM jYYYY'
  const isDay = !time.includes(':') // as of a curator's readings
  return JalaliDate.format(time, isDay ? day : `${day} ساعت HH:mm`)
}

function subjectText({ source }: ReportRecord) {
  const type = lookUp(StationTypeNames, source?.type)
  return type && source?.name ? `${type} ${source.name}` : ''
}

/** Why the last step sent a record back or deleted it. */
export function reasonOf({ robots }: ReportRecord) {
  const { action = '', comment } = readThread(robots).findLast(({ action }) => action !== 'SendMessage') ?? {}
  return ['Returned', 'Deleted'].includes(action) ? comment?.message : null
}

/** A report as its screen shows it, and what the user may do to it. */
export function reportView(report: ReportRecord, code: string, user: Reviewer | null) {
  const { url, access = '', report_key = '' } = kindOnScreen(code) ?? {}
  if (!url || !report.id) return null

  const { id, lvl, rnd, img, docs } = report
  const level = Number(lvl ?? NaN)
  return {
    url: `${url}/${id}`,
    AssignForm: { report_id: id, report_type: code, description: '', ticks: '' },
    from_level: level || undefined,
    /** In words, and apart from all below: some kinds have fields of the same names. */
    report: reportInWords(report, report_key),
    Time: timeText(report),
    Subject: subjectText(report),
    level: FaLevels[level],
    tone: LevelTones[level],
    reason: reasonOf(report),
    isWithAuthor: hasReportAccess(user, report, access, 'Approved') === 'User',
    rnd: rnd ? String(rnd).padStart(5, '0') : '',
    /** The photo that proves the visit comes first. */
    documents: [img, docs].flat(),
    samples: readJsonList(report.Samples) as QualitySample[],
    Src: userImage(report.user),
    may: (action: string) => Boolean(hasReportAccess(user, report, access, action)),
  }
}
