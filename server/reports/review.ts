import { Hono } from 'hono'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { fileKindOf } from '@/core/tables/fileKinds'
import type { UserRecord } from '@/core/values/userRecord'
import { signedIn } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readForm } from '../form'
import { readJson } from '../json'
import { refuse, refuseFields } from '../refusals'
import { storeFile } from '../storage'
import type { ArchivedReport } from './archive'
import type { Kind } from './kinds'
import { levelAfter, levelsOf } from './levels'
import { listPath, visibleReports } from './lists'
import { entryOf } from './thread'

interface Request {
  data: Data
  user: UserRecord
  kind: Kind
  report: ArchivedReport
  /** A reason, or what the thread sends as JSON. */
  description: string
  file: File | null
}

/** Every device gets the change with its next sync. */
const change = (report: ArchivedReport, moment: number, fields: Partial<ArchivedReport>) =>
  Object.assign(report, fields, { updated_at: new Date(moment).toISOString() })

const isReason = (text: string) => text.length >= 2 && text.length <= 150

/** An action that moves the report to another level. */
const decision =
  (action: string, needsReason = false) =>
  ({ data, user, kind, report, description }: Request) => {
    const lvl = levelAfter(user, report, kind, action) ?? refuse(403)
    if (needsReason && !isReason(description))
      refuseFields({ description: 'دلیل باید بین 2 تا 150 حرف باشد' })

    const moment = data.archive.nextMoment()
    const comment = { subject: levelsOf(kind).labelOf(lvl), message: description }
    const robots = [...report.robots, entryOf(user, moment, action, comment)]
    return { Model: change(report, moment, { lvl, robots }) }
  }

function sendMessage({ data, user, report, description, file }: Request) {
  const { message = '', parent = 0, parent_text = '' } = readJson<Record<string, string>>(description) ?? {}
  if (!message && !file) refuseFields({ description: 'پیام خالی است' })

  const moment = data.archive.nextMoment()
  const attachment = file && { file: storeFile(data, file), type: fileKindOf(file.name) ?? 'file' }
  const entry = entryOf(user, moment, 'SendMessage', { message, parent, parent_text, ...attachment })
  change(report, moment, { robots: [...report.robots, entry] })
  return { message: entry }
}

function deleteMessage({ data, user, report, description }: Request) {
  const { message_id } = readJson<{ message_id: number }>(description) ?? {}
  const message = report.robots.find(({ id }) => id === message_id)
  if (message?.user_id !== user.id || message.action !== 'SendMessage') refuse(403)

  const robots = report.robots.filter(entry => entry !== message)
  change(report, data.archive.nextMoment(), { robots })
  return { Messages: robots }
}

const actions: CodeTable<(request: Request) => object> = {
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
  const found = visible.find(({ report }) => report.id === id) ?? refuse(403)

  const { action, description = '' } = await readForm(c)
  const act = lookUp(actions, action) ?? refuseFields({ action: 'این عملیات وجود ندارد' })
  const file = (await c.req.formData()).get('my_file')
  return c.json(act({ data, user, ...found, description, file: file instanceof File ? file : null }))
})
