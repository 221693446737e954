import type { Row } from '@/core/database/schema'
import { numeric } from '@/core/values/validators'

export type MeterType = 'ph' | 'ec' | 'depth'

/** A measuring tool that was handed to the user. */
interface Tool {
  id: string | number
  type: string
  name: string
  /** Serial number. */
  number: string | number
}

export interface Meter {
  name: string
  value: string
}

const isTool = (entry: unknown): entry is Tool => Boolean(entry) && typeof entry === 'object'

/** The choices of a form among the user's meters of one type, out of the row "Tools" of the settings. */
export const metersOf = (tools: Row | undefined, type: MeterType): Meter[] =>
  Object.values(tools ?? {})
    .filter(isTool)
    .filter(tool => tool.type === type)
    .map(({ id, name, number }) => ({ name: `${name} - ش.ا:${number}`, value: String(id) }))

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
