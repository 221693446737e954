/*
 * Carries out what users do to a report in its review: move it to another level, write a message,
 * take one back or just fetch it again. The route finds the report among those the user can see,
 * looks the action up in a table and hands it one request object. Actions that alter the report go
 * through a single function that also renews its time of change, which the next sync depends on.
 */
import { Hono } from 'hono'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { signedIn } from '../accounts/sessions'
import type { ServerEnv } from '../data'
import { readForm } from '../form'
import { tellAuthor } from '../notices/inboxes'
import { refuse, refuseFields } from '../refusals'
import type { ArchivedReport } from './archive'
import type { Kind } from './kinds'
import { levelAfter, levelsOf } from './levels'
import { listPath, visibleReports } from './lists'
import { checkReason, entryOf, messageOf, withoutMessage, type Posted } from './thread'

interface Request extends Posted {
  kind: Kind
  report: ArchivedReport
  /** The level that the screen showed to who decides. Older ones don't say. */
  from_level?: string
}

const changedMeanwhile = { toast: ['warning', 'وضعیت این گزارش تغییر کرده است. وضعیت تازه را بررسی کنید.'] }

/** Every device gets the change with its next sync. */
const change = (report: ArchivedReport, moment: number, fields: Partial<ArchivedReport>) =>
  Object.assign(report, fields, { updated_at: new Date(moment).toISOString() })

/** An action that moves the report to another level. */
const decision =
  (action: string, needsReason = false) =>
  ({ data, user, kind, report, description, from_level }: Request) => {
    // With "10" sent and the report at 20, somebody else was faster, and the answer is 409. An
    // absent or empty level skips this.
    if (from_level && Number(from_level) !== report.lvl) refuse(409, changedMeanwhile)
    // Comes before the check of the reason, so a user without the right gets 403 whatever the
    // reason is.
    const lvl = levelAfter(user, report, kind, action) ?? refuse(403)
    if (needsReason) checkReason(description)

    const moment = data.archive.nextMoment()
    // The label is that of the new level, not of the one being left.
    const comment = { subject: levelsOf(kind).labelOf(lvl), message: description }
    // A new list instead of a push: the report gets its level, its history and its time in one
    // step below.
    const robots = [...report.robots, entryOf(user, moment, action, comment)]
    tellAuthor(data, user, kind, report, comment.subject)
    return { Model: change(report, moment, { lvl, robots }) }
  }

function sendMessage({ kind, report, ...posted }: Request) {
  const entry = messageOf(posted)
  // "||" also catches an empty text, so a message without words is announced by the word for an
  // attachment.
  tellAuthor(posted.data, posted.user, kind, report, entry.comment?.message || 'پیوست')
  // The entry's id serves as the moment of the change, so it has to be a time in milliseconds.
  change(report, entry.id, { robots: [...report.robots, entry] })
  return { message: entry }
}

function deleteMessage({ report, ...posted }: Request) {
  const robots = withoutMessage(report.robots, posted)
  // Taking a message back counts as a change too, or other devices would go on showing it.
  change(report, posted.data.archive.nextMoment(), { robots })
  return { Messages: robots }
}

const actions: CodeTable<(request: Request) => object> = {
  // Writes nothing and leaves the time of change alone.
  Refreshed: ({ report }) => ({ Model: report }),
  Approved: decision('Approved'),
  Filed: decision('Filed'),
  Returned: decision('Returned', true),
  Deleted: decision('Deleted', true),
  SendMessage: sendMessage,
  DeleteMessage: deleteMessage,
}

export const review = new Hono<ServerEnv>().post(`${listPath}/:id{\\d+}`, signedIn, async c => {
  const { data, session } = c.var
  const user = session.account.record
  const id = Number(c.req.param('id'))
  const visible = visibleReports(data.archive, user, c.req.param('list'))
  // A report that doesn't exist and one that the user can't see get the same answer.
  const found = visible.find(({ report }) => report.id === id) ?? refuse(403)

  const { action, description = '', from_level } = await readForm(c)
  const act = lookUp(actions, action) ?? refuseFields({ action: 'این عملیات وجود ندارد' })
  const file = (await c.req.formData()).get('my_file')
  // "found" brings the report together with its kind. Text sent as "my_file" is passed on as null.
  return c.json(
    act({ data, user, ...found, description, from_level, file: file instanceof File ? file : null }),
  )
})
