import type { CodeTable } from '@/core/tables/codeTable'
import { userType, type UserRecord } from '@/core/values/userRecord'
import { Access, user_available } from '@/reference/rights'
import { rule_types } from '@/reference/roles'
import { leavesOf } from '@/reference/treeNode'

/** Somebody who administers accounts. Only rights of one's own count, not those of substitutes. */
export type Administrator = Pick<UserRecord, 'access'> | null | undefined

const rightsOf = (user: Administrator) => (Array.isArray(user?.access) ? user.access : [])

/** The rights by which somebody manages the accounts of others. An applicant has only wished for them. */
const managingRights = (user: UserRecord) =>
  user.rule_verified_at ? rightsOf(user).filter(right => /^User_.+_[AD]$/.test(right)) : []

/**
 * Whether somebody may change this account. It takes the whole record: whoever manages users can only be changed by
 * those who may do as much, or they would get at more rights through the account than they have.
 */
export function mayManage(administrator: Administrator, user: UserRecord) {
  const access = rightsOf(administrator)
  const holdsOne = (...rights: string[]) => rights.some(right => access.includes(right))
  const role = rule_types(user.rule)

  if (holdsOne('User_All_A')) return true
  if (!managingRights(user).every(right => access.includes(right))) return false
  if (holdsOne('User_Surface_A')) return true
  if (holdsOne('User_Transport_A', 'User_Amar_A', 'User_Quality_A', 'User_Ground_A') && role !== 'WRS_Clerk')
    return true
  return holdsOne('User_Transport_D') && ['', 'Driver'].includes(role)
}

type Status = NonNullable<ReturnType<typeof userType>>

/** In which standing of an account each of its controls is of use. */
const standings = {
  EditPostBtn: status => status !== 'Delete',
  EditUserBtn: status => status !== 'Delete',
  DisabledBtn: status => status !== 'Delete',
  EnabledBtn: status => status === 'Delete',
  ApprovedBtn: status => status === 'noConfirm',
  DeletePostBtn: status => status === 'Confirm',
} satisfies CodeTable<(status: Status) => boolean>

export type Control = keyof typeof standings

/** What an administrator may do to an account as it stands. */
export function controlsOf(administrator: Administrator, user: UserRecord) {
  const status = userType(user)
  const mayAct = mayManage(administrator, user)
  return Object.fromEntries(
    Object.entries(standings).map(([control, isOfUse]) => [
      control,
      mayAct && status !== null && isOfUse(status),
    ]),
  ) as Record<Control, boolean>
}

/** The rights that an administrator can give: those of the managed domains, and what their fields offer. */
export function grantableRights(administrator: Administrator): ReadonlySet<string> {
  const { available_types, available_array } = user_available(administrator)
  const offered = leavesOf(Access.filter(({ id }) => available_types.includes(id)))
  return new Set([...available_array, ...offered.map(({ id }) => id)])
}

/** Whether an account is limited to some sources. Curators have the stations of their post, and drivers none. */
export const hasOwnSources = ({ rule }: Pick<UserRecord, 'rule'>) =>
  !['', 'WRS_Clerk', 'Driver'].includes(rule_types(rule))
