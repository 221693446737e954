import { roundText, toNumber } from '@/core/values/numbers'
import { unmeasurable } from '@/surface/precipitation'

/** What runs through a cross-section, in metres and seconds. `NaN` stands for what could not be measured. */
export interface RiverFlow {
  /** Of the water's surface. */
  width: number
  /** The discharge. */
  flow: number
  area: number
  /** The wetted one. */
  perimeter: number
}

export const noFlow: RiverFlow = { width: 0, flow: 0, area: 0, perimeter: 0 }

/** The number in a field: 0 before it is filled, `NaN` where the answer is that it can't be measured. */
export const measured = (answer: string) => (answer === unmeasurable ? NaN : toNumber(answer))

/** A section that is as deep everywhere. */
export function rectangle(width: number, depth: number) {
  const area = width * depth
  return { width, area, perimeter: area === 0 ? 0 : width + 2 * depth }
}

const decimals = { width: 2, flow: 3, area: 3, perimeter: 3 } as const

/** What several branches carry together, each as it reads on the screen. */
export function joinFlows(flows: readonly RiverFlow[]): RiverFlow {
  const sumOf = (part: keyof RiverFlow) =>
    flows.reduce((sum, flow) => sum + Number(flow[part].toFixed(decimals[part])), 0)
  return { width: sumOf('width'), flow: sumOf('flow'), area: sumOf('area'), perimeter: sumOf('perimeter') }
}

/** No text for 0 and for what can't be worked out. */
export const textOf = (number: number, places = 3) => (number ? roundText(number, places) : '')

/** How much the bed holds the water back, from the discharge that it lets through on this slope. */
function roughness({ flow, area, perimeter }: RiverFlow, slope: number) {
  if (!(flow > 0 && slope > 0)) return 0
  return (area * (area / perimeter) ** (2 / 3) * slope ** 0.5) / flow
}

/** All that follows from a flow, as reports carry it. */
export const flowTotals = (river: RiverFlow, slope: string, speedPlaces = 3) => ({
  water_width: textOf(river.width, decimals.width),
  water_aria: textOf(river.area, decimals.area),
  water_flow: textOf(river.flow, decimals.flow),
  water_speed: textOf(river.flow / river.area, speedPlaces),
  water_environment: textOf(river.perimeter, decimals.perimeter),
  /** The hydraulic one, as is the radius. */
  water_depth: textOf(river.area / river.width, 4),
  water_radius: textOf(river.area / river.perimeter, 4),
  manning_coefficient: textOf(roughness(river, toNumber(slope)), 4),
})

export type FlowTotals = ReturnType<typeof flowTotals>

/** The totals of the whole river, in the order in which they are shown. */
export const riverLabels = {
  water_width: 'عرض سطح آب (متر)',
  water_aria: 'مساحت جریان (متر مربع)',
  water_flow: 'دبی کل (مترمکعب بر ثانیه)',
  water_speed: 'سرعت متوسط (متر بر ثانیه)',
  water_environment: 'کل محیط خیس شده(متر)',
  water_depth: 'عمق هیدرولیکی (متر)',
  water_radius: 'شعاع هیدرولیکی (متر)',
  manning_coefficient: 'ضریب زبری مانینگ',
}
export const branchLabels = {
  ...riverLabels,
  water_flow: 'دبی کل شاخه(مترمکعب بر ثانیه)',
  water_speed: 'سرعت متوسط شاخه(متر بر ثانیه)',
}

/** Whether there is anything to show yet. */
export const hasTotals = ({ water_width, water_depth, water_flow }: FlowTotals) =>
  Boolean(water_width || water_depth || water_flow)
