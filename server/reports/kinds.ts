import { AllAccess } from '@/reference/rights'
import { leavesOf } from '@/reference/treeNode'
import { reportKinds, type ReportCode } from '@/reportKinds'
import { getReportTree } from '@/reports/sent/reportTree'
import type { ReportKind } from '@/reports/sent/reportTypes'

/** A kind of report as the app has it, with its code. */
export interface Kind extends ReportKind {
  code: ReportCode
}

/** The kinds that somebody with these rights may open. */
export function openKinds(rights: readonly string[]): Kind[] {
  const codes = leavesOf(getReportTree(rights)).map(({ id }) => id as ReportCode)
  return codes.map(code => ({ code, ...reportKinds[code] }))
}

export const allKinds = openKinds(Object.values(AllAccess).flat())

/** What a report on a source of this type is listed as. */
export const kindAt = (path: string, type: number) =>
  allKinds.find(({ url, types }) => url === path && (types?.includes(type) ?? true))

/** Reviewers and viewers see all reports of a kind, everybody else only their own. */
export const seesAll = (rights: readonly string[], { access }: Kind) =>
  [...'SNAHPWVD'].some(letter => rights.includes(`${access}_${letter}`))
