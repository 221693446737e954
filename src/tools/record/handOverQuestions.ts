import type { HandOverEntry, ToolRecord } from '@/tools/toolRecord'
import { nameAlone } from '@/tools/toolRecord'
import { amountRule, atMost, dateSince, notes } from '@/tools/toolQuestions'
import { always, answered, carried, formOf, never } from '@/ui/forms/questions'

/** "receiver" answers for a tool, "operator" uses it, or takes some of a consumable. */
export type HolderType = 'receiver' | 'operator'

const words = {
  receiver: { holder: 'تحویل گیرنده', next: 'تحویل گیرنده بعدی' },
  operator: { holder: 'کاربر استفادهکننده', next: 'کاربر استفاده کننده بعدی' },
}

/** Whether a user is given some of a consumable, which nobody returns. */
export const isHandedOut = (type: HolderType, tool: Pick<ToolRecord, 'type'>) =>
  type === 'operator' && tool.type === 'consumer'

/** Who gives a tool back, and who has it next; either can be told alone. `holder` is who has it now. */
export function handOverQuestions(type: HolderType, tool: ToolRecord, holder: HandOverEntry | undefined) {
  const day = dateSince(holder?.delivered_at || tool.pay_date)
  const unit = tool.tool_type ?? ''
  const isAmount = isHandedOut(type, tool)
  return formOf({
    return_at: {
      ...day,
      label: `تاریخ عودت از ${nameAlone(holder?.name) || words[type].holder}`,
      MaxTime: 'delivered_at',
      shownWhen: holder ? always : never,
    },
    user: {
      label: isAmount ? 'کاربر استفاده کننده' : words[type].next,
      requiredWhen: holder ? never : always,
      rules: atMost(150),
    },
    user_id: carried,
    delivered_at: {
      ...day,
      label: ({ user }: { user: string }) => `تاریخ تحویل به ${nameAlone(user)}`,
      MinTime: 'return_at',
      shownWhen: answered('user_id'),
    },
    amount: {
      label: `مقدار تحویلی (${unit})`,
      inputmode: 'decimal',
      shownWhen: isAmount ? always : never,
      rules: { number_valid: amountRule(() => unit) },
    },
    desc: notes,
  })
}
