import type { ReportCode } from '@/reports/sent/reportTypes'
import type { ThreadEntry } from '@/ui/records/thread'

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

/** All reports that were ever sent, by kind. The older ones are made when first asked for: most tests need none. */
export function createArchive(createPast: () => Map<ReportCode, ArchivedReport[]>) {
  let kept: Map<ReportCode, ArchivedReport[]> | undefined
  let latest = 0

  function rowsOf(code: ReportCode) {
    kept ??= createPast()
    const rows = kept.get(code) ?? []
    kept.set(code, rows)
    return rows
  }

  /** The present, but later than any change before: devices ask for what is newer than their newest row. */
  function nextMoment() {
    latest = Math.max(Date.now(), latest + 1)
    return new Date(latest).toISOString()
  }

  return { rowsOf, nextMoment }
}

export type Archive = ReturnType<typeof createArchive>
