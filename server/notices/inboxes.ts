import type { NotificationRow } from '@/core/page/siteSetting'
import type { UserRecord } from '@/core/values/userRecord'
import type { Data } from '../data'
import { createRandom } from '../random'
import type { ArchivedReport } from '../reports/archive'
import { allKinds, openKinds, type Kind } from '../reports/kinds'
import { levelsOf } from '../reports/levels'
import { day } from '../times'

/** A message to a user, as the inbox of the app keeps it. */
export type Notice = Required<NotificationRow>

/** What a push service would carry to the user's devices. It can only carry texts. */
export interface Push {
  to: UserRecord['id']
  /** Of the devices that want to be told. */
  tokens: string[]
  message: {
    notification: { title?: string; body?: string; icon?: string }
    data: { id: string; created_at: string; updated_at: string; data: string }
  }
}

function noticeOf(id: string, moment: number, sender: UserRecord, body: string): Notice {
  const created_at = new Date(moment).toISOString()
  const data = {
    id,
    user_id: sender.id,
    title: `${sender.first_name} ${sender.last_name}`,
    body,
    icon: sender.profile_photo_url ?? '',
    url: '/reports',
  }
  return { id, created_at, updated_at: created_at, read_at: null, data }
}

/** What a user has heard in the last weeks. The older ones are read. */
function pastOf({ id, access }: UserRecord, senders: UserRecord[], now: number) {
  const random = createRandom(Number(id))
  const own = openKinds(access ?? [])
  const kinds = own.length ? own : allKinds
  return Array.from({ length: random.whole(12, 25) }, (_, age) => {
    const kind = random.pick(kinds)
    const body = `${kind.label}: ${levelsOf(kind).labelOf(random.pick(levelsOf(kind).all))}`
    const notice = noticeOf(
      `${id}-${age}`,
      now - (age + random.between(0.1, 0.9)) * day,
      random.pick(senders),
      body,
    )
    return age < 3 ? notice : { ...notice, read_at: notice.created_at }
  })
}

/** Everybody's messages. Those of the past are made when somebody first asks for them. */
export function createInboxes(senders: UserRecord[]) {
  const start = Date.now()
  const inboxes = new Map<UserRecord['id'], Notice[]>()
  return {
    of(user: UserRecord) {
      const others = senders.filter(({ id }) => id !== user.id)
      const inbox = inboxes.get(user.id) ?? pastOf(user, others, start)
      inboxes.set(user.id, inbox)
      return inbox
    },
  }
}

/** Tells the author of a report what somebody else has done with it. */
export function tellAuthor(
  data: Data,
  sender: UserRecord,
  kind: Kind,
  { user_id, source }: ArchivedReport,
  text: string,
) {
  const author = data.accounts.find(({ record }) => record.id === user_id)?.record
  if (!author || author.id === sender.id) return
  const moment = data.archive.nextMoment()
  const notice = noticeOf(String(moment), moment, sender, [kind.label, source?.name, '-', text].join(' '))
  data.inboxes.of(author).push(notice)

  const { title, body, icon } = notice.data
  const { id, created_at, updated_at } = notice
  data.pushes.push({
    to: author.id,
    tokens: data.sessions.flatMap(({ account, pushToken }) =>
      account.record === author && pushToken ? pushToken : [],
    ),
    message: {
      notification: { title, body, icon },
      data: { id: String(id), created_at, updated_at, data: JSON.stringify(notice.data) },
    },
  })
}
