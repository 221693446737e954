import type { UserRecord } from '@/core/values/userRecord'
import type { StoredCode } from './codeTable'

export type Reviewer = Pick<UserRecord, 'id' | 'access' | 'rule_verified_at'>

/** The rights that count. Until somebody has confirmed the post, they are only what an applicant wished for. */
export const grantedRights = (user: Omit<Reviewer, 'id'> | null | undefined) =>
  (user?.rule_verified_at && user.access) || []

/** What a review looks at: who wrote the record, and how far it has come. */
export interface ReviewedRecord {
  user_id?: StoredCode
  lvl?: StoredCode
}

/** A role that may act while the record stands at one of these levels. */
export type RoleRule<Role extends string> = readonly [role: Role, levels: readonly number[]]

export const isReviewer = (user: Reviewer | null | undefined): user is Reviewer & { access: string[] } =>
  Boolean(user?.id) && Array.isArray(user?.access)

export const isReviewed = (record: ReviewedRecord | null | undefined): record is ReviewedRecord =>
  Boolean(record?.user_id) && Number(record?.lvl) > 0

/**
 * The first role that the rules give a user at the level of a record. A role is held by the right made of the
 * subject and the role's letter; one without a letter by the author alone.
 */
export function actingRole<Role extends string>(
  user: Reviewer | null | undefined,
  record: ReviewedRecord | null | undefined,
  subject: string,
  letters: Readonly<Record<Role, string | null>>,
  rules: readonly RoleRule<Role>[] = [],
): Role | null {
  if (!isReviewer(user) || !isReviewed(record) || !subject) return null

  const rights = grantedRights(user)
  const holds = (role: Role) =>
    letters[role]
      ? rights.includes(`${subject}_${letters[role]}`)
      : String(user.id) === String(record.user_id)
  return rules.find(([role, levels]) => levels.includes(Number(record.lvl)) && holds(role))?.[0] ?? null
}
