import type { StoredCode } from '@/core/tables/codeTable'
import { JalaliDate } from '@/core/values/dates'
import { pictureOf } from '@/tools/toolPicture'
import type { ToolRecord } from '@/tools/toolRecord'
import { toolState, toolStates } from '@/tools/toolState'
import type { CardData } from '@/ui/lists/cardData'
import { changedAt } from '@/ui/lists/changedAt'

/** What the list can be sorted by. A card shows the time that its place comes from. */
export const toolOrders = [
  { name: 'زمان آخرین تغییر', order: 'updated_at' },
  { name: 'زمان ثبت', order: 'created_at' },
]
/** A copy that the record's screen keeps has its last change in a field of its own. */
export const toolOrderValues = { updated_at: changedAt }

/** The texts by which a search finds a tool. */
export const toolSearchTexts = (tool: ToolRecord): StoredCode[] => [
  tool.owner,
  tool.receiver,
  tool.operator,
  tool.number,
  tool.code,
  tool.name,
  tool.model,
  tool.phone,
  tool.manufacturer,
]

const badgeOf = ({ type, amount, tool_type, number, code, phone }: ToolRecord) =>
  type === 'consumer' ? `${Number(amount)} ${tool_type ?? ''}` : number || code || phone || '---'

export function toolCard(tool: ToolRecord, order: string): CardData {
  const time = order === 'updated_at' ? changedAt(tool) : tool.created_at
  return {
    Src: pictureOf(tool),
    Badge: badgeOf(tool),
    BadgeColors: toolStates.find(({ state }) => state === toolState(tool))?.tone,
    Time: JalaliDate.formatServerTime(time, 'jDD jMMMM jYYYY - HH:mm'),
    UserName: tool.operator || tool.receiver || tool.owner,
    Subject: tool.name || tool.model || tool.manufacturer,
  }
}

/** The tabs of the list: a tool stands in that of its state. */
export const toolTabs = (tools: readonly ToolRecord[]) =>
  toolStates.map(({ state, title }) => ({ title, rows: tools.filter(tool => toolState(tool) === state) }))
