/*
 * Answers the one POST route through which a user acts on a report. The handler looks the row up
 * among those the user can see, then returns it, adds or removes a message, or lets decide find
 * the next level by the rules of the report's family. Rows are changed in place, and each change
 * takes a new moment from the archive as updated_at, by which devices find it.
 */
import { Hono } from 'hono'
import type { UserRecord } from '@/core/session/userRecord'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { LevelGroups, ReportLevelLabels, reportActionRole } from '@/core/tables/reviewLevels'
import { FaLevels, hasReportAccess, ReportLevels } from '@/reports/sent/reportLevels'
import { familyOf } from '@/reports/sent/reportTypes'
import type { ServerEnv } from '../data'
import { readForm } from '../form'
import { refuse, refuseFields } from '../refusals'
import { signedIn } from '../sessions'
import type { ArchivedReport } from './archive'
import type { Kind } from './kinds'
import { listPath, visibleReports } from './lists'
import { addEntry } from './thread'

/** The level to which each role moves a census record. */
const censusLevels: CodeTable<CodeTable<number>> = {
  Approved: { User: 11, Control: 20, Supervisor: 30, Study: 40, Protection: 48, Manager: 56, Admin: 61 },
  Returned: { Control: 5, Supervisor: 15, Study: 28, Protection: 37, Manager: 45, Admin: 53 },
  Deleted: { User: 1, Control: 3 },
  Filed: { Supervisor: 25 },
}
/** The same of a supervisor who has seen the source. */
const fieldLevels: CodeTable<number> = { Approved: 33, Returned: 16, Filed: 25 }

function censusLevelAfter(user: UserRecord, report: ArchivedReport, subject: string, action: string) {
  const role = reportActionRole(user, report, subject, action)
  if (!role) return
  const isInField = LevelGroups.FieldSupervisor.some(level => level === report.lvl)
  // In the field the action alone sets the level: Approved gives 33 whatever the role, where
  // Control would otherwise reach 20. An action without a field level, such as Deleted, falls
  // through to the level of the role.
  return (isInField && lookUp(fieldLevels, action)) || lookUp(censusLevels, action)?.[role]
}

function reportLevelAfter(user: UserRecord, report: ArchivedReport, subject: string, action: string) {
  const role = hasReportAccess(user, report, subject, action)
  return role ? ReportLevels.indexOf(`${role}_${action}`) : undefined
}

const needReason = ['Returned', 'Deleted']

/** Moves a report to its next level, as far as the user's rights allow it. */
function decide(user: UserRecord, { row, kind }: Found, action: string, reason = '') {
  const isCensus = familyOf(kind.code) === 'census'
  const levelAfter = isCensus ? censusLevelAfter : reportLevelAfter
  // Level 0 is a valid result, so this must stay ?? and not become ||.
  const lvl = levelAfter(user, row, kind.subject, action) ?? refuse(403)
  // Checked before the level is set, so that a refusal leaves the report as it was.
  if (needReason.includes(action) && (reason.length < 2 || reason.length > 150))
    refuseFields({ description: 'دلیل باید بین 2 تا 150 کاراکتر باشد' })
  row.lvl = lvl
  return { subject: isCensus ? ReportLevelLabels[lvl] : FaLevels[lvl], message: reason }
}

/**
 * The row has to be the archive's own object: the handler changes it and writes nothing back.
 */
interface Found {
  kind: Kind
  row: ArchivedReport
}

export const review = new Hono<ServerEnv>().post(`${listPath}/:id{\\d+}`, signedIn, async c => {
  const { archive } = c.var.data
  const user = c.var.session.account.record
  const id = Number(c.req.param('id'))
  // An unknown id and a report that the user cannot see get the same 403.
  const found =
    visibleReports(archive, user, c.req.param('list')).find(({ row }) => row.id === id) ?? refuse(403)
  const { row } = found
  const { action = '', description = '' } = await readForm(c)
  if (action === 'Refreshed') return c.json({ Model: row })

  if (action === 'SendMessage') {
    // One moment serves both the message and the row, so the two times agree.
    const created_at = archive.nextMoment()
    const message = addEntry(row.robots, user, { action, comment: JSON.parse(description), created_at })
    row.updated_at = created_at
    return c.json({ message })
  }
  if (action === 'DeleteMessage') {
    const { message_id } = JSON.parse(description)
    // An entry goes only if both its id and its author match; otherwise the thread comes back
    // unchanged.
    row.robots = row.robots.filter(entry => entry.id !== message_id || entry.user_id !== user.id)
    row.updated_at = archive.nextMoment()
    return c.json({ Messages: row.robots })
  }

  // A refusal ends the request here, before the thread is touched, so only a completed step gets
  // an entry.
  const comment = decide(user, found, action, description)
  row.updated_at = archive.nextMoment()
  addEntry(row.robots, user, { action, comment, created_at: row.updated_at })
  return c.json({ Model: row })
})
