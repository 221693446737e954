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
  /** Personal, work and car fields. */
  info?: Record<string, string | number | null> | null
  created_at?: string | null
  updated_at?: string | null
  deleted_at?: string | null
}
