import { GregorianDate } from '@/core/values/dates'
import type { UserRecord } from '@/core/values/userRecord'
import type { SourceRecord } from '@/reference/sourceRecord'
import type { Changed } from '@/ui/lists/changedAt'
import type { ThreadEntry } from '@/ui/thread/thread'

/** A report as the server lists it, with the fields of its kind beside these. */
export interface ReportRecord extends Changed {
  /** The local key, made by `typeIdOf`. */
  type_id?: string
  /** Tells it from the others of its kind. */
  id?: number | string
  user_id?: number | string
  user?: Partial<UserRecord> | null
  /** How far its review has come. */
  lvl?: number | null
  /** When it was made, by the device's clock. A curator's readings carry the `date` of their day. */
  rpt_at?: string | number
  date?: string
  created_at?: string
  img?: string | null
  docs?: string[] | null
  /** The code on the board in its photo. */
  rnd?: string | number | null
  brc?: string | null
  /** Where the device was, and how exactly it knew. */
  lat?: number | string | null
  lng?: number | string | null
  alt?: number | string | null
  prs?: number | string | null
  source?: Partial<SourceRecord> | null
  robots?: ThreadEntry[] | null
  /** Of a census record only: the surveyed source, and who owns and runs it. */
  name?: string | null
  owner?: string | null
  agent?: string | null
  [field: string]: unknown
}

declare module '@/core/database/schema' {
  interface TableRows {
    Reports: ReportRecord
  }
}

/** When a report was made, as text. Some answers count the seconds or the milliseconds of that moment. */
export function madeAt({ rpt_at }: ReportRecord) {
  if (typeof rpt_at !== 'number') return rpt_at ?? ''
  return GregorianDate.format(rpt_at < 1e11 ? rpt_at * 1000 : rpt_at)
}
