import { useRequestStore } from '@/core/request/requestStore'
import { lookUp, type StoredCode } from '@/core/tables/codeTable'
import { CompanyNames } from '@/core/tables/companies'
import { codeText } from '@/core/values/numbers'
import { GroupNames, groupsOfKeeper } from './toolKinds'
import type { ToolKeeper } from './toolQuestions'

/** What the signed-in user can say about a tool. The group that it has already can always stay. */
export function useToolKeeper(group?: StoredCode): ToolKeeper {
  const { User } = useRequestStore()
  const own = lookUp(GroupNames, group)
  return {
    groups: { ...groupsOfKeeper(User?.access ?? []), ...(own && { [String(group)]: own }) },
    company: lookUp(CompanyNames, codeText(User?.company, 3)),
  }
}
