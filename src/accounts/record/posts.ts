import { lookUp } from '@/core/tables/codeTable'
import { DefaultAccess } from '@/reference/defaultAccess'
import { Rules } from '@/reference/posts'
import { rule_types } from '@/reference/roles'

/** The national company has none of the regional posts, and all others have none of the national ones. */
const foreignRoot = (company: string) => (company === '011' ? 'A' : 'M')

/** Whether somebody of the company can hold the post. */
export const hasPost = (company: string, rule: string) =>
  company !== '' && !rule.startsWith(foreignRoot(company))

/** The part of the post tree that a company offers. */
export const postsOf = (company: string) => Rules.filter(({ id }) => id && hasPost(company, id))

export const isDriver = ({ rule }: { rule: string }) => rule_types(rule) === 'Driver'

/** The rights that are proposed with a post, as JSON text; empty for posts without any. */
export function accessOf(rule: string, isGivable: (right: string) => boolean = () => true) {
  const rights = lookUp(DefaultAccess, rule_types(rule))
  return rights?.length ? JSON.stringify(rights.filter(isGivable)) : ''
}

/** Those who hold none of the rights that a post may bring. */
export const hasNoRights = (rule: string) => ['Driver', ''].includes(rule_types(rule))
