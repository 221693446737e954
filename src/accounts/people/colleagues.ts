import { foldForSearch, normalizePersian } from '@/core/values/text'
import type { UserRecord } from '@/core/values/userRecord'

/** Somebody whom a field can name. */
export interface Colleague {
  id: string
  /** With the post, since names repeat. */
  name: string
  /** Post id. */
  rule: string
}

export const fullName = ({ first_name, last_name }: Pick<UserRecord, 'first_name' | 'last_name'>) =>
  `${first_name ?? ''} ${last_name ?? ''}`

export const colleaguesOf = (users: readonly UserRecord[]): Colleague[] =>
  users.map(user => ({
    id: String(user.id),
    name: normalizePersian(`${fullName(user)} - ${user.post ?? ''}`),
    rule: user.rule ?? '',
  }))

/** How many colleagues a list shows. */
export const mostSuggested = 100

/** The first ones whom a typed text finds, and one more where there are more; without a text simply the first. */
export function suggestColleagues(colleagues: readonly Colleague[], typed: string) {
  const wanted = foldForSearch(typed)
  return colleagues.filter(({ name }) => foldForSearch(name).includes(wanted)).slice(0, mostSuggested + 1)
}
