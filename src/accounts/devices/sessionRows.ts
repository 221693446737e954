import { JalaliDate, serverInstant } from '@/core/values/dates'

/** A session of an account as the server keeps it, with what the device said about itself at sign-in. */
export interface ServerSession {
  id: number | string
  created_at?: string | null
  updated_at?: string | null
  last_used_at?: string | null
  description?: SessionDevice | null
}

interface SessionDevice {
  platform?: string
  agent?: { browser?: string | null } | null
  [detail: string]: unknown
}

function systemOf({ platform, agent }: SessionDevice) {
  if (platform === 'android') return 'androidOs'
  if (platform === 'ios') return 'ios'
  return agent?.browser?.toLowerCase() || 'internet'
}

const clock = (time?: string | null) => JalaliDate.formatServerTime(time, 'HH:mm:ss - jYYYY/jMM/jDD')

/** The sessions as a screen lists them. `token` is this device's own. */
export function sessionRows(sessions: unknown, token: string | null) {
  if (!Array.isArray(sessions)) return []
  return sessions.map(({ description, ...session }: ServerSession) => ({
    ...description,
    start_session: clock(session.created_at),
    stop_session: clock(session.updated_at),
    last_online: JalaliDate.ago(serverInstant(session.updated_at)),
    last_used: JalaliDate.ago(serverInstant(session.last_used_at)) || 'استفاده نشده',
    session_id: session.id,
    is_current: token?.split('|')[0] === String(session.id),
    os: systemOf(description ?? {}),
  }))
}
