import type { ServerSession } from '@/accounts/devices/sessionRows'
import type { UserRecord } from '@/core/values/userRecord'
import type { ThreadEntry } from '@/ui/thread/thread'

/** From when to when something is handed to a user, as days. */
export interface Term {
  start_time?: string | null
  stop_time?: string | null
}

/** A station that a curator reads. */
export interface AssignedStation extends Term {
  id: number | string
  type: number | string
  /** On the contract of the curator. */
  desc?: string | null
  created_at?: string | null
  updated_at?: string | null
}

/** What the user may report on, for one kind of source. */
export interface SourceGrant extends Term {
  type: string
  /** Null allows nothing, an empty list everything. */
  sources?: (number | string)[] | null
}

/** An account as its administrators see it. */
export interface AccountRecord extends UserRecord {
  Tokens?: ServerSession[] | null
  robots?: ThreadEntry[] | null
  stations?: AssignedStation[] | null
  sources?: SourceGrant[] | null
}
