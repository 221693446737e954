import { UserCompleteKey, type UserRecord } from '@/core/values/userRecord'

/** What a route asks of its user; a key stands only where it applies. */
export interface RouteNeeds {
  /** Signed in. */
  auth?: true
  /** Not signed in. */
  guest?: true
  /** Not verified yet. */
  unverified?: true
  /** With a complete user record. */
  complete?: true
  /** With a verified phone or e-mail address. */
  verified?: true
  /** With a confirmed post. Menus go by this; the guard by the rights, which count only with such a post. */
  rule_verified?: true
  /** Right codes, of which the user needs one. */
  access?: string[]
}

export interface Session {
  Token: string | null
  User: UserRecord | null
  /** Right codes of the user and of those whom the user stands in for. */
  Accesses: string[]
}

/** What the session proves about the user; each fact rests on the one before. */
function sessionFacts({ Token, User, Accesses }: Session) {
  const signedIn = Boolean(Token && User)
  const complete = signedIn && UserCompleteKey.every(field => User?.[field])
  const verified =
    complete && Boolean((User?.email && User.email_verified_at) || (User?.phone && User.phone_verified_at))
  const confirmed = verified && User?.rule && User.rule_verified_at && Array.isArray(Accesses)
  return { signedIn, complete, verified, rights: confirmed ? Accesses : [] }
}

/** The route that resolves the first unmet need of a route, or nothing when it may open. */
export function redirectFor(session: Session, needs: RouteNeeds) {
  const { signedIn, complete, verified, rights } = sessionFacts(session)
  if (needs.auth && !signedIn) return 'app_login'
  if (needs.complete && !complete) return 'app_user_update'
  if (needs.verified && !verified) return 'app_verify_user'
  if (needs.access && !needs.access.some(code => rights.includes(code))) return 'app_home'
  if ((needs.guest && signedIn) || (needs.unverified && verified)) return 'app_home'
  return undefined
}
