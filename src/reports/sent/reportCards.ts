import { lookUp } from '@/core/tables/codeTable'
import { ReportLevelLabels, ReportLevelTones } from '@/core/tables/reviewLevels'
import { JalaliDate } from '@/core/values/dates'
import { storedFileAddress } from '@/core/values/files'
import type { CardData } from '@/ui/lists/cardData'
import { changedAt } from '@/ui/lists/changedAt'
import { dayTable } from './dayReadings'
import { FaLevels, LevelTones } from './reportLevels'
import { madeAt, type ReportRecord } from './reportRecord'
import { kindCodeOf, familyOf, typeIdOf } from './reportTypes'

/** What the list can be sorted by. A card shows the time that its place comes from. */
export const reportOrders = [
  { name: 'زمان تهیه گزارش', order: 'rpt_at' },
  { name: 'زمان ثبت در سامانه', order: 'created_at' },
  { name: 'زمان آخرین تغییر', order: 'updated_at' },
]

/** A copy that the review screen keeps has its last change in a field of its own. */
export const reportOrderValues = { updated_at: changedAt }

function timeText(report: ReportRecord, order: string) {
  const day = 'jDD jMMMM jYYYY'
  if (order === 'rpt_at')
    return JalaliDate.format(madeAt(report), kindOf(report) === 'curators' ? day : `${day} - HH:mm`)
  const time = order === 'updated_at' ? changedAt(report) : report.created_at
  return JalaliDate.formatServerTime(time, `${day} - HH:mm`)
}

const kindOf = ({ type_id }: ReportRecord) => familyOf(kindCodeOf(type_id))

/** What a report is about. */
function subjectOf(report: ReportRecord) {
  const { source, name, owner, agent } = report
  return kindOf(report) === 'census' ? name || owner || agent : source?.name
}

/** The texts by which a search finds a report. */
export const reportSearchTexts = (report: ReportRecord) => [subjectOf(report), report.brc]

/** How far the review has come. */
function reviewBadge(report: ReportRecord) {
  const { lvl } = report
  if (kindOf(report) === 'census')
    return { Badge2: lookUp(ReportLevelLabels, lvl), BadgeColors: lookUp(ReportLevelTones, lvl) }
  const level = Number(lvl ?? NaN)
  return { Badge2: FaLevels[level], BadgeColors: LevelTones[level] }
}

export function reportCard(report: ReportRecord, order: string): CardData {
  const { type_id, user, img, brc } = report
  const kind = kindOf(report)
  const who = {
    Time: timeText(report, order),
    UserName: user ? [user.first_name, user.last_name].filter(Boolean).join(' ') : 'کاربر پیدا نشد',
    Subject: subjectOf(report) || (kind === 'census' ? 'منبع نامشخص' : 'ایستگاه نامشخص'),
  }
  if (kind === 'curators') return { ...who, Table: dayTable(report, kindCodeOf(type_id)) }

  return { ...who, ...reviewBadge(report), Badge: brc, Src: storedFileAddress(img) }
}

/** The row to keep of a report that the server lists; none of one that lacks what the list lives by. */
export function rowFromList(report: ReportRecord, code: string): ReportRecord | null {
  const { id, created_at, updated_at } = report
  const rpt_at = familyOf(code) === 'curators' ? report.date : madeAt(report)
  if (!id || !created_at || !updated_at || !rpt_at) return null
  return { ...report, rpt_at, type_id: typeIdOf(code, id) }
}
