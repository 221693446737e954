/*
 * Fills a map from report kind to rows, with one row for each level of the kind and each author.
 * The levels come from levelsOf, the source of a row is picked among those that suit the kind, and
 * dates and readings are drawn around them. All rows share one generator, so a draw that is added
 * or moved shifts those after it.
 */
import type { UserRecord } from '@/core/session/userRecord'
import { ReportLevelLabels } from '@/core/tables/reviewLevels'
import { ReportLabelSets } from '@/reports/sent/reportLabels'
import { FaLevels } from '@/reports/sent/reportLevels'
import { familyOf, type ReportCode } from '@/reports/sent/reportTypes'
import { createRandom } from '../random'
import type { Source } from '../sourceCatalogue'
import type { ArchivedReport } from './archive'
import { allKinds } from './kinds'
import { signatureOf } from './thread'

const day = 86_400_000
const levelsOf = (code: ReportCode) =>
  familyOf(code) === 'census' ? Object.keys(ReportLevelLabels).map(Number) : FaLevels.map((_, lvl) => lvl)

export function createPastReports(sources: Source[], authors: UserRecord[]) {
  const { whole, between, pick } = createRandom(1405)
  const now = new Date().setUTCHours(0, 0, 0, 0)
  const past = new Map<ReportCode, ArchivedReport[]>()

  for (const [place, { code, types, report_key }] of allKinds.entries()) {
    // Where a kind names no types, only sources of type 11 qualify. A false from includes stands,
    // since ?? replaces only null and undefined.
    const near = sources.filter(({ type }) => types?.includes(type) ?? type === 11)
    // The ids rely on there being at most ten authors: place 2, level 5 and author 3 give 10,000 *
    // 3 + 50 + 3 = 30053.
    const rows = levelsOf(code).flatMap(lvl =>
      authors.map((author, number): ArchivedReport => {
        const { id, type, name, lat, lng, status, study, special, code: number_ } = pick(near)
        // At least 39 days back, so that an update up to 30 days later still lies in the past.
        const made = now - whole(40, 730) * day + whole(0, day)
        return {
          id: 10_000 * (1 + place) + 10 * lvl + number,
          user_id: author.id,
          user: signatureOf(author),
          lvl,
          rpt_at: new Date(made).toISOString().slice(0, 19).replace('T', ' '),
          date: new Date(made).toISOString().slice(0, 10),
          created_at: new Date(made).toISOString(),
          updated_at: new Date(made + whole(0, 30 * day)).toISOString(),
          rnd: String(whole(0, 99_999)).padStart(5, '0'),
          lat: Number((lat + between(-0.0004, 0.0004)).toFixed(6)),
          lng: Number((lng + between(-0.0004, 0.0004)).toFixed(6)),
          alt: whole(300, 2400),
          prs: whole(4, 60),
          source: { id, type, name, lat, lng, status, study, special, code: number_ },
          robots: [],
          ...Object.fromEntries(Object.keys(ReportLabelSets[report_key] ?? {}).map(field => [field, '12'])),
        }
      }),
    )
    past.set(code, rows)
  }
  return past
}
