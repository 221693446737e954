import { Places } from '@/tools/toolKinds'
import type { ToolRecord } from '@/tools/toolRecord'
import { atMost, dateSince, notes } from '@/tools/toolQuestions'
import { always, answered, formOf, never } from '@/ui/forms/questions'

/** What the record of a tool says about the place where it is now. */
export interface CurrentPlace {
  /** Asks for the day on which it leaves; empty where it is nowhere. */
  Label: string
  OldDate: string | null
}

export function placeQuestions({ pay_date }: Pick<ToolRecord, 'pay_date'>, { Label, OldDate }: CurrentPlace) {
  const day = dateSince(OldDate || pay_date, 30)
  return formOf({
    uninstalled_at: {
      ...day,
      label: Label,
      MaxTime: 'installed_at',
      shownWhen: Label ? always : never,
    },
    place: {
      label: 'محل استقرار جدید',
      options: Object.keys(Places),
      requiredWhen: never,
      rules: atMost(80),
    },
    installed_at: {
      ...day,
      label: ({ place }: { place: string }) => `تاریخ نصب در ${place}`,
      MinTime: 'uninstalled_at',
      shownWhen: answered('place'),
    },
    desc: notes,
  })
}
