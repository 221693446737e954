import { webAddress } from './files'

/** An account as the server sends it. Numbers and texts both occur in `state` and `company`. */
export interface UserRecord {
  id: number
  first_name?: string | null
  last_name?: string | null
  code_melli?: string | null
  username?: string | null
  email?: string | null
  email_verified_at?: string | null
  phone?: string | null
  phone_verified_at?: string | null
  /** Two-digit province code. */
  state?: string | number | null
  /** Three-digit company code. */
  company?: string | number | null
  /** The title of the post that `rule` names. */
  post?: string | null
  /** Post id. */
  rule?: string | null
  rule_verified_at?: string | null
  /** Right codes. */
  access?: string[] | null
  education?: string | null
  gender?: string | null
  profile_photo_url?: string | null
  /** Paths in the storage, by name. Those whose names begin with "avatar" are pictures of the user, the oldest first. */
  docs?: Record<string, string | null> | null
  /** Personal, work and car fields. */
  info?: Record<string, string | number | null> | null
  created_at?: string | null
  updated_at?: string | null
  deleted_at?: string | null
}

/** Without these the app sends a user to the profile first. */
export const UserCompleteKey = [
  'first_name',
  'last_name',
  'state',
  'company',
  'code_melli',
  'phone',
  'username',
] as const satisfies (keyof UserRecord)[]

export const UserStatus = {
  Confirm: 'تایید شده',
  noConfirm: 'تایید نشده',
  Delete: 'غیر فعال',
  noPost: 'بدون نقش و دسترسی',
  Defective: 'ثبت نام ناقص',
  NotComplete: 'اطلاعات ناقص',
}

/** How far an account has come; the first thing that it lacks decides. */
export function userType(user: UserRecord | null | undefined): keyof typeof UserStatus | null {
  if (!user) return null
  if (user.deleted_at) return 'Delete'
  if (UserCompleteKey.some(field => !user[field])) return 'NotComplete'
  if (!user.email_verified_at && !user.phone_verified_at) return 'Defective'
  if (!user.rule) return 'noPost'
  return user.rule_verified_at ? 'Confirm' : 'noConfirm'
}

export function userImage(user: Pick<UserRecord, 'profile_photo_url'> | null | undefined) {
  return webAddress(user?.profile_photo_url) || '/img/User/no_avatar.png'
}
