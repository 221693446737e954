import type { Reviewer } from '@/core/tables/actingRole'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { reportTaskKind } from '@/core/tables/reviewLevels'
import { hadFlood, hadRain } from './dayReadings'
import type { ReportRecord } from './reportRecord'
import { familyOf, ReportTypeKeys } from './reportTypes'

/** The tabs of a list, and in which of them a report stands. */
interface Filing {
  titles: readonly string[]
  tabOf: (report: ReportRecord, user: Reviewer | null, subject: string) => number
}

/** A curator's day: base stations apart, then the days on which something happened. */
const days = (titles: readonly string[], isNotable: (day: ReportRecord) => boolean): Filing => ({
  titles: ['ایستگاه مبنا', ...titles],
  tabOf: day => (Number(day.source?.special) ? 0 : isNotable(day) ? 1 : 2),
})

const rainDays = days(['دارای بارندگی', 'فاقد بارندگی'], hadRain)
const ended: CodeTable<number> = { 15: 1, 6: 2, 10: 2, 14: 2, 1: 3, 5: 3, 9: 3, 13: 3 }
const taskTabs = ['task', 'other', 'return', 'delete']

const filings = {
  operators: {
    titles: ['درحال بررسی', 'تایید نهایی', 'برگشت شده', 'حذف شده'],
    tabOf: ({ lvl }) => lookUp(ended, lvl) ?? 0,
  },
  census: {
    titles: ['کارتابل من', 'سایر', 'برگشت شده', 'حذف شده'],
    tabOf: (record, user, subject) => taskTabs.indexOf(reportTaskKind(user, record, subject) ?? 'other'),
  },
  curators: rainDays,
  SCH: days(['ایستگاه سیلابی', 'ایستگاه غیرسیلابی'], hadFlood),
} satisfies Record<string, Filing>

/** The reports of one kind under the tabs of that kind; none as long as no kind is chosen. */
export function reportTabs(code: string, reports: readonly ReportRecord[], user: Reviewer | null) {
  const { titles, tabOf }: Filing = filings[code === 'SCH' ? code : familyOf(code)]
  const tabs = titles.map(title => ({ title, rows: [] as ReportRecord[] }))
  const subject = lookUp(ReportTypeKeys, code)?.access
  if (!subject) return tabs

  for (const report of reports) tabs[tabOf(report, user, subject)]?.rows.push(report)
  return tabs
}
