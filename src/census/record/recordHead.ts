import type { CensusSourceSelection } from '@/census/chosen/draft'
import { JalaliDate, type TimeValue } from '@/core/values/dates'

// What stands above a census record, be it on the device or with the server.

interface CensusHead {
  name?: string | null
  owner?: string | null
  agent?: string | null
  rpt_at?: unknown
  rnd?: string | number | null
  matches?: unknown
}

/** The surveyed source, or who has it. */
export const subjectOf = ({ name, owner, agent }: CensusHead) => name || owner || agent || ''

export const timeOf = ({ rpt_at }: CensusHead) =>
  JalaliDate.format(rpt_at as TimeValue, 'dddd jDD jMMMM jYYYY ساعت HH:mm')

/** The code that stood on the board, as it is copied. */
export const presenceCode = ({ rnd }: CensusHead) => [...String(rnd ?? '')].join('-')

/** The sources with which a record was matched. The server has them as an object, the queue as a text. */
export function matchesOf({ matches }: CensusHead): Partial<CensusSourceSelection> | null {
  try {
    return typeof matches === 'string' ? JSON.parse(matches) : Object(matches)
  } catch {
    return null
  }
}
