import type { Row } from '@/core/database/schema'
import { numeric } from '@/core/values/validators'

export type MeterType = 'ph' | 'ec' | 'depth'

/** A measuring tool that was handed to the user. */
export interface AssignedTool {
  id: string | number
  type: string
  name: string
  /** Its number among the company's assets. */
  number: string | number
  /** The number on its body. */
  code?: string
  manufacturer?: string
  /** Who works with it. */
  operator?: string
  /** The day on which its calibration ends. */
  expired_at?: string | null
  /** The ratings of a current meter's propellers, as `readPropellers` takes them. */
  formula?: unknown
}

export interface Meter {
  name: string
  value: string
}

const isTool = (entry: unknown): entry is AssignedTool => Boolean(entry) && typeof entry === 'object'

/** The user's tools of one type, out of the row "Tools" of the settings. */
export const toolsOf = (tools: Row | undefined, type: MeterType | 'molina') =>
  Object.values(tools ?? {})
    .filter(isTool)
    .filter(tool => tool.type === type)

/** The choices of a form among the user's meters of one type. */
export const metersOf = (tools: Row | undefined, type: MeterType): Meter[] =>
  toolsOf(tools, type).map(({ id, name, number }) => ({
    name: `${name} - ش.ا:${number}`,
    value: String(id),
  }))

/** Which of the user's meters has taken a reading. Nobody is asked who holds none. */
export const meterChoice = <Name extends string>(
  label: string,
  meters: () => readonly Meter[],
  isUsed: (answers: Record<Name, string>) => boolean,
) =>
  ({
    label,
    type: 'select',
    options: meters,
    shownWhen: (answers: Record<Name, string>) => isUsed(answers) && meters().length > 0,
    rules: { numeric },
  }) as const
