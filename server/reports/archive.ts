import { pickKeys } from '@/core/values/records'
import type { ReportCode } from '@/reportKinds'
import type { ThreadEntry } from '@/ui/thread/thread'
import type { Source } from '../places/sourceCatalogue'
import type { Kind } from './kinds'

/** A report as the lists answer it. */
export interface ArchivedReport {
  id: number
  user_id: number
  created_at: string
  updated_at: string
  /** How far its review has come. A curator's day has a level for each reading instead. */
  lvl?: number
  source?: { type: number } & Record<string, unknown>
  robots: ThreadEntry[]
  /** What its kind is about, and all that no rule of the server looks at. */
  [field: string]: unknown
}

/** What a report tells of its source. */
export const sourceFields = (source: Source) =>
  pickKeys(source, ['id', 'type', 'name', 'lat', 'lng', 'status', 'study', 'special', 'code'])

/** All reports that were ever sent. Those of the past are made when their kind is first asked for. */
export function createArchive(createPast: (kind: Kind) => ArchivedReport[]) {
  const past = new Map<ReportCode, ArchivedReport[]>()
  const added: { code: ReportCode; report: ArchivedReport }[] = []
  let latest = 0

  return {
    reportsOf(kind: Kind) {
      const reports = past.get(kind.code) ?? createPast(kind)
      past.set(kind.code, reports)
      return [...reports, ...added.flatMap(({ code, report }) => (code === kind.code ? report : []))]
    },
    add({ code }: Kind, report: ArchivedReport) {
      added.push({ code, report })
    },
    /** The present, but later than any change before: devices ask for what is newer than their newest row. */
    nextMoment: () => (latest = Math.max(Date.now(), latest + 1)),
  }
}

export type Archive = ReturnType<typeof createArchive>
