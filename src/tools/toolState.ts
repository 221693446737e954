import type { Tone } from '@/core/tables/tones'
import { GregorianDate } from '@/core/values/dates'
import { roundText, toNumber } from '@/core/values/numbers'
import type { UserRecord } from '@/core/values/userRecord'
import { mayKeepTools } from './toolKinds'
import type { HandOverEntry, ToolPlaceEntry, ToolRecord } from './toolRecord'

/** What is left of a consumable. Amounts have three decimals; what the computer adds to them is no remainder. */
export const remainingAmount = ({ amount, consumed }: ToolRecord) =>
  Number(roundText(toNumber(amount) - toNumber(consumed)))

const isUsedUp = (tool: ToolRecord) => tool.type === 'consumer' && remainingAmount(tool) <= 0

/** The states of a tool, in the order of the list's tabs. */
export const toolStates = [
  { state: 'active', title: 'فعال', tone: 'green' },
  { state: 'expired', title: 'منقضی شده', tone: 'brown' },
  { state: 'inactive', title: 'غیر فعال', tone: 'red' },
] as const satisfies { state: string; title: string; tone: Tone }[]

export type ToolState = (typeof toolStates)[number]['state']

/** A tool expires as its last day begins. */
export function toolState(tool: ToolRecord, now = new Date()): ToolState {
  function hasBegun(day: string | null | undefined) {
    const start = GregorianDate.format(day)
    return start !== '' && start < GregorianDate.format(now)
  }

  if (!tool.apr_at || isUsedUp(tool)) return 'inactive'
  const isOver =
    (tool.type === 'consumer' && hasBegun(tool.warranty_date)) || hasBegun(tool.calibrations?.[0]?.expired_at)
  return isOver ? 'expired' : 'active'
}

/** Whether a user may change a tool: by a right of their own to its group, and as long as something is left of it. */
export const mayManage = (tool: ToolRecord, user: Pick<UserRecord, 'access'> | null) =>
  mayKeepTools('A', tool.group, user?.access ?? []) && !isUsedUp(tool)

/** The one with whom or at which a tool is now, if there is one. */
export const currentHolder = (users: readonly HandOverEntry[]) => users.find(({ return_at }) => !return_at)
export const currentPlace = (places: readonly ToolPlaceEntry[]) =>
  places.find(({ uninstalled_at }) => !uninstalled_at)
