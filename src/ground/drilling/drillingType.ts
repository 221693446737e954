import { toNumber } from '@/core/values/numbers'
import { formOf, quantity, unless, when } from '@/ui/forms/questions'

const deepening = 'کفشکنی'
const moving = 'تغییر محل'

const depth = { min: 0.1, max: 99_999, digits: [5, 2] } as const

/** What kind of operation it is, and how deep it is going to be. */
export const drillingType = formOf({
  change_distance: quantity('فاصله تغییر محل (متر)', depth, [], when('drilling_type', moving)),
  well_depth: {
    ...quantity('', depth, [], unless('drilling_type', '')),
    label: ({ drilling_type }) =>
      drilling_type === deepening
        ? 'برآورد اولیه متراژ حفاری (متر)'
        : 'برآورد اولیه عمق چاه در پایان حفاری (متر)',
  },
  drilling_type: {
    label: 'نوع عملیات حفاری',
    type: 'select',
    options: ['حفاری جدید', moving, deepening],
  },
  old_depth: quantity('عمق قبلی چاه (متر)', depth, [], when('drilling_type', deepening)),
})

export type DrillingType = typeof drillingType.empty

/**
 * The metres that this operation drills, and the depth of the well after it. A sum of two decimals has no third one: the
 * last layer has to end right there.
 */
export function depthsOf({ drilling_type, well_depth, old_depth }: DrillingType) {
  const ActionDepth = toNumber(well_depth)
  const before = drilling_type === deepening ? toNumber(old_depth) : 0
  return { ActionDepth, WellDepth: Number((ActionDepth + before).toFixed(2)) }
}
