import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import {
  LevelGroups,
  ReportLevelLabels,
  ReportLevelTones,
  reportActionRole,
} from '@/core/tables/reviewLevels'
import type { Tone } from '@/core/tables/tones'
import type { UserRecord } from '@/core/values/userRecord'
import { FaLevels, hasReportAccess, LevelTones, ReportLevels } from '@/reports/sent/reportLevels'
import { familyOf } from '@/reports/sent/reportTypes'
import type { Kind } from './kinds'

/** What a decision looks at. */
interface Reviewed {
  user_id: number
  lvl?: number
}

/** The level of a census record after each action, by the role in which it was taken. */
const censusLevels: CodeTable<CodeTable<number>> = {
  Approved: { User: 11, Control: 20, Supervisor: 30, Study: 40, Protection: 48, Manager: 56, Admin: 61 },
  Edited: { User: 12, Control: 22, Supervisor: 32, Study: 42, Protection: 50, Manager: 58, Admin: 63 },
  Returned: { Control: 5, Supervisor: 15, Study: 28, Protection: 37, Manager: 45, Admin: 53 },
  Deleted: { User: 1, Control: 3 },
}
/** The same for a supervisor who goes to see the source. Choosing it once more gives him more time. */
const fieldLevels: CodeTable<number> = { Approved: 33, Returned: 16, Filed: 25 }

/** Where an action of this user takes a report; nowhere if the user may not take it. */
export function levelAfter(user: UserRecord, report: Reviewed, kind: Kind, action: string) {
  if (familyOf(kind.code) !== 'census') {
    const role = hasReportAccess(user, report, kind.access, action)
    return role ? ReportLevels.indexOf(`${role}_${action}`) : undefined
  }
  const role = reportActionRole(user, report, kind.access, action)
  if (!role) return
  const isInField = LevelGroups.FieldSupervisor.some(level => level === report.lvl)
  return isInField ? lookUp(fieldLevels, action) : lookUp(lookUp(censusLevels, action) ?? {}, role)
}

/** The levels to which one step leads from each. */
type Steps = CodeTable<readonly number[]>

const reportSteps: Steps = { 2: [4, 5, 6, 7, 8], 6: [1, 3], 7: [9, 10, 11, 12], 11: [13, 14, 15, 16] }
const censusSteps: Steps = {
  10: [5, 17, 20, 22],
  5: [1, 2, 11, 12],
  17: [21],
  20: [3, 15, 24, 30, 31, 32],
  24: [16, 25, 33, 35],
  25: [34],
  30: [28, 40, 41, 42],
  40: [37, 48, 49, 50],
  48: [45, 56, 57, 58],
  56: [53, 61, 62, 63],
}

function roadTo(level: number, steps: Steps): number[] {
  const before = Object.keys(steps).find(from => steps[from]?.includes(level))
  return before ? [...roadTo(Number(before), steps), level] : [level]
}

const actions: Record<Tone, string> = {
  purple: 'Filed',
  green: 'Approved',
  blue: 'Edited',
  brown: 'Returned',
  red: 'Deleted',
}

/** The levels of a kind: how they read, and by which steps a report comes to each. */
export function levelsOf({ code }: Kind) {
  const isCensus = familyOf(code) === 'census'
  return {
    all: isCensus ? Object.keys(ReportLevelLabels).map(Number) : FaLevels.map((_, level) => level),
    labelOf: (level: number) => (isCensus ? ReportLevelLabels[level] : FaLevels[level]) ?? '',
    roadTo: (level: number) => roadTo(level, isCensus ? censusSteps : reportSteps),
    /** The action that leads there. */
    actionOf: (level: number) => actions[(isCensus ? ReportLevelTones[level] : LevelTones[level]) as Tone],
  }
}
