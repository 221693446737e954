import { readJsonList } from './records'
import type { UserRecord } from './userRecord'

/** Right codes come as a list, or as the JSON text of one. */
type WithAccess<Row> = Omit<Row, 'access'> & { access?: string[] | string | null }

/** Somebody whom the user may stand in for, with that person's post and rights. */
export type Successor = Pick<UserRecord, 'rule' | 'rule_verified_at' | 'access' | 'deleted_at'>

/** A station that a curator reads every day. */
export interface Station {
  id: number
  /** Source type code. */
  type: string | number
  name: string
  [field: string]: unknown
}

/** What an answer to an account request may carry. */
export interface AccountAnswer {
  /** Opens a new session. */
  Token?: string
  /** A new key to the same session, as the record of its user may bring it. */
  RenewedToken?: string
  Device?: string
  Model?: WithAccess<UserRecord>
  Passengers?: unknown[]
  Drivers?: unknown[]
  Successor?: WithAccess<Successor>[]
  Stations?: Station[]
  /** The sources that the user may report on, one entry for each kind. */
  Sources?: { type?: string }[]
  Tools?: object[]
  /** Which code the server has sent to the user, and to whom. */
  ActiveType?: string
  username?: string
  code?: string
  /** Seconds. */
  expired_at?: number | string
}

/** An answer may come without the user whom it was asked for, or with nothing at all. */
export function readAccountAnswer(path: string, data: AccountAnswer | null): AccountAnswer {
  const { Model, Token, ...others } = data ?? {}
  const key = path === '/user' ? { RenewedToken: Token } : { Token }
  return { ...others, ...key, ...(Model?.id && { Model }) }
}

/** What remains of an answer about somebody else's account: only the code that the server waits for. */
export const codeOnly = ({ ActiveType, username, code, expired_at }: AccountAnswer): AccountAnswer => ({
  ActiveType,
  username,
  code,
  expired_at,
})

/** The one-time code that the server waits for. */
export interface Activation {
  type?: string
  expired_at?: string
  /** Its lifetime in seconds. */
  total?: number
  /** When it came, in milliseconds since the page was loaded. */
  came_at?: number
  username?: string
  code?: string
  /** It has served its end, or its user got in without it. */
  isOver?: boolean
}

/** Whether its user may still be looking for the message that brings it. */
export const isAwaited = ({ type, expired_at, isOver }: Activation, now = Date.now()) =>
  Boolean(type && expired_at && !isOver && Date.parse(expired_at) > now)

export function withAccessList<Row extends { access?: unknown }>(row: Row) {
  return { ...row, access: readJsonList(row.access).map(String) }
}

/** Those who count: not removed, and with a confirmed post. */
export function confirmedSuccessors(rows: WithAccess<Successor>[]): Successor[] {
  return rows
    .filter(row => !row.deleted_at && row.rule !== 'user' && row.rule_verified_at)
    .map(withAccessList)
}

/** What is known of the pending code after an answer, which may name only a part. */
export function pendingCode(known: Activation, answer: AccountAnswer, now = Date.now()): Activation {
  const total = Number(answer.expired_at ?? NaN)
  const isNew = Number.isFinite(total) || answer.ActiveType
  return {
    ...known,
    type: answer.ActiveType ?? known.type,
    username: answer.username ?? known.username,
    code: answer.code ?? known.code,
    ...(isNew && { came_at: performance.now(), isOver: false }),
    ...(Number.isFinite(total) && { total, expired_at: new Date(now + total * 1000).toISOString() }),
  }
}
