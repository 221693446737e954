import { roundText, toNumber } from '@/core/values/numbers'
import { words } from '@/ground/project/words'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, formOf, never, quantity, when } from '@/ui/forms/questions'
import { depthQuestions, type Interval } from './intervals'
import { depthLabels } from './layers'

/** The casings of a well. */
export const PipeTypes = { Conductor: 'هادی', Support: 'پشتیبان', Wall: 'جدار' }
export type PipeType = keyof typeof PipeTypes

/** Says of a casing that the well has it. */
export const has = 'دارد'

/** How an interval of a casing reads, in this order. */
export const pipeLabels = {
  ...depthLabels,
  pipe_material: 'جنس لوله',
  pipe_width: 'ضخامت لوله (میلیمتر)',
  pipe_diameter: 'قطر لوله (اینچ)',
  pipe_type: 'نوع لوله',
  lattice_type: 'نحوه مشبک کردن',
  lattice_width: 'عرض شبکه (میلیمتر)',
  lattice_length: 'طول شبکه (میلیمتر)',
  lattice_density: 'تراکم شبکه (در متر لوله)',
  lattice_surface: 'سطح شبکه (درصد)',
}

const slotted = 'مشبک'
const isSlotted = when('pipe_type', slotted)
const size = { min: 0, max: 999, digits: [3, 2] } as const
const slots = (label: string) => ({
  ...quantity(label, { min: 0, max: 9999, digits: [4, 2] }, [], isSlotted),
  requiredWhen: never,
})

/** What is asked of a pipe. Water only comes in through the inner ones, so a conductor is never slotted. */
export function pipeQuestions(type: PipeType, isFirst: boolean) {
  const kind = PipeTypes[type]
  return formOf({
    ...depthQuestions(isFirst),
    pipe_material: {
      ...words(`جنس لوله ${kind}`, 1, 60),
      options: ['PVC', 'UPVC', 'فولادی', 'نامشخص'],
    },
    pipe_width: quantity(`ضخامت لوله ${kind} (میلیمتر)`, size),
    pipe_diameter: quantity(`قطر لوله ${kind} (اینچ)`, size),
    pipe_type: choice(`نوع لوله ${kind}`, [slotted, 'ساده'], () => type !== 'Conductor'),
    lattice_type: {
      ...words('نحوه مشبک کردن', 1, 100),
      options: ['کارخانه ای', 'دستی'],
      shownWhen: isSlotted,
      requiredWhen: never,
    },
    lattice_width: slots('عرض شیارهای شبکه (میلیمتر)'),
    lattice_length: slots('طول شیارهای شبکه (میلیمتر)'),
    lattice_density: slots('تعداد شیارهای در یک متر طول لوله'),
    description: remarksWithoutMarkup,
  })
}

/** More slots than this weaken a pipe. */
const mostOpen = 3

/** The share of a slotted pipe's surface that is open, in per cent; no text for a pipe without slots. */
export function openAreaOf(answers: Partial<Interval>) {
  const { pipe_diameter, lattice_width, lattice_length, lattice_density } = answers
  const surface = 25_400 * Math.PI * toNumber(pipe_diameter)
  const open = 100 * toNumber(lattice_width) * toNumber(lattice_length) * toNumber(lattice_density)
  const share = surface && open ? open / surface : 0
  return { lattice_surface: share ? roundText(share, 2) : '', isTooOpen: share > mostOpen }
}
