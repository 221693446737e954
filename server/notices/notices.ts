/*
 * Serves the signed-in user's own inbox and notes the push token of the session. Reading and
 * deleting look for the id in that user's list alone and answer 404 when it is not there.
 */
import { Hono } from 'hono'
import { signedIn, type Session } from '../accounts/sessions'
import type { Data, ServerEnv } from '../data'
import { readForm } from '../form'
import { changedSince } from '../places/catalogue'
import { refuse } from '../refusals'

const inboxOf = ({ data, session }: { data: Data; session: Session }) =>
  data.inboxes.of(session.account.record)

export const notices = new Hono<ServerEnv>()
  .post('/subscribe', signedIn, async c => {
    c.var.session.pushToken = (await readForm(c)).token
    return c.json({})
  })
  .post('/notifications', signedIn, async c =>
    c.json(changedSince(inboxOf(c.var), (await readForm(c)).LastUpdated)),
  )
  .post('/readNotify', signedIn, async c => {
    const { id } = await readForm(c)
    const notice = inboxOf(c.var).find(notice => notice.id === id) ?? refuse(404)
    // Moves the message past the mark of the user's other devices, so that changedSince sends them
    // its new state.
    notice.updated_at = new Date(c.var.data.archive.nextMoment()).toISOString()
    // Reading it again keeps the first time.
    notice.read_at ??= notice.updated_at
    return c.json({ NotificationRead: id, read_at: notice.read_at })
  })
  .post('/deleteNotify', signedIn, async c => {
    const { id } = await readForm(c)
    const inbox = inboxOf(c.var)
    const place = inbox.findIndex(notice => notice.id === id)
    // Has to stop here: splice at -1 would delete the last message.
    if (place < 0) refuse(404)
    inbox.splice(place, 1)
    return c.json({ NotificationDeleted: id })
  })
