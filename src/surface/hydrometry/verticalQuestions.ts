import { toNumber } from '@/core/values/numbers'
import { choice, formOf, never, quantity, when } from '@/ui/forms/questions'

export const onePoint = 'یک نقطه ای'
export const twoPoints = 'دو نقطه ای'
export const atSurface = 'سطحی'
export const estimated = 'تخمینی'

const measuredMethods = { [onePoint]: onePoint, [twoPoints]: twoPoints, [atSurface]: atSurface }
const allMethods = { ...measuredMethods, [estimated]: 'تخمینی (با ضریب تصحیح)' }

const isMeasured = (vertical?: { method: string }) =>
  vertical !== undefined && Object.hasOwn(measuredMethods, vertical.method)

const length = { min: 0.001, max: 100, digits: [3, 3] } as const
const depth = { ...length, min: 0 }
const factor = { min: 0.001, max: 1, digits: [1, 3] } as const
const turns = { min: 0, max: 9999, digits: [4, 0] } as const

/** How high above the bed each point below the surface lies, as a share of the depth. */
export const heights = { '0.2': 0.8, '0.6': 0.4, '0.8': 0.2 }

/** The revolutions at a point, with its height above the bed once the depth is known. */
const turnsAt = (point: keyof typeof heights, method: string) => ({
  ...quantity('', turns, [], when('method', method)),
  label: ({ depth }: { depth: string }) => {
    const height = toNumber(depth) * heights[point]
    return `تعداد دور در عمق ${point}${height ? ` (${height.toFixed(2)} متر از کف)` : ''}`
  },
})

/**
 * What is measured at one place across the river. Number 0 is the edge of the water where the gauging begins, and the
 * last one also tells how the water ends at the other side. `previous` is there from number 2 on.
 */
export const verticalQuestions = (index: number, previous?: { method: string }) => {
  const isEstimated = when('method', estimated)
  const isLast = when('last_section', 'بلی')

  return formOf({
    last_section: {
      ...choice('آخرین مقطع اندازه گیری؟', ['خیر', 'بلی'], () => index > 2 || isMeasured(previous)),
      initially: 'خیر',
      disabled: index > 1 && isEstimated,
    },
    method: choice(
      'روش اندازه گیری',
      previous && index === 2 && !isMeasured(previous) ? measuredMethods : allMethods,
      () => index > 0,
    ),
    time: {
      ...quantity('مدت زمان اندازه گیری (ثانیه)', { min: 1, max: 999, digits: [3, 0] }, [], isMeasured),
      initially: '40',
    },
    distance: quantity(
      index === 1 ? 'فاصله از لبه آب (متر)' : 'فاصله از مقطع قبلی (متر)',
      length,
      [],
      () => index > 0,
    ),
    last_distance: quantity('فاصله تا لبه انتهایی آب (متر)', length, [], isLast),
    depth: quantity(index ? 'عمق آب (متر)' : 'عمق آب در لبه جریان (متر)', depth),
    last_depth: quantity('عمق آب در لبه انتهایی جریان (متر)', depth, [], isLast),
    factor: {
      ...quantity('ضریب تصحیح سرعت سطحی', factor, [], when('method', atSurface)),
      initially: '0.85',
    },
    n00: quantity('تعداد دور مولینه (N)', turns, [], when('method', atSurface)),
    n02: turnsAt('0.2', twoPoints),
    n06: turnsAt('0.6', onePoint),
    n08: turnsAt('0.8', twoPoints),
    start_factor: {
      ...quantity('ضریب تصحیح ابتدا', factor, [], index === 1 ? isEstimated : never),
      initially: '0.6',
    },
    end_factor: {
      ...quantity('ضریب تصحیح انتها', factor, [], index > 1 ? isEstimated : never),
      initially: '0.6',
    },
  })
}

/** A vertical as it was entered. */
export type VerticalRecord = ReturnType<typeof verticalQuestions>['empty']

/** After an estimate nothing can follow but the other edge of the water, unless it is the first vertical. */
export const endAfterEstimate = (index: number) => (vertical: VerticalRecord) => {
  if (index > 1 && vertical.method === estimated) vertical.last_section = 'بلی'
}

/** Why a changed vertical can't stand where it is; no text when it can. */
export function orderError(vertical: VerticalRecord, index: number, verticals: readonly VerticalRecord[]) {
  const isEstimated = vertical.method === estimated
  const endsRiver = (index > 1 && isEstimated) || vertical.last_section === 'بلی'
  if (endsRiver && index < verticals.length - 1) return 'ثبت این مقطع بعنوان مقطع آخر میسر نیست'
  if (index === 1 && isEstimated && verticals[2]?.method === estimated)
    return 'روش اندازه گیری مقطع دوم تخمینی است لذا امکان ثبت روش تخمینی برای این مقطع میسر نیست'
  return ''
}
