import { AllAccess } from '@/reference/rights'
import { leavesOf } from '@/reference/treeNode'
import { getReportTree, ReportTypeKeys, type ReportCode } from '@/reports/sent/reportTypes'

/** A kind of report, with what tells it from the others on its path. */
export interface Kind {
  code: ReportCode
  /** The path of its list and its actions. */
  url: string
  /** What the codes of its rights begin with. */
  subject: string
  /** The label set of its fields. */
  report_key: string
  /** The types of its sources; none where it has the path for itself. */
  types: readonly number[] | null
}

/** The kinds that somebody with these rights may open. */
export function openKinds(rights: readonly string[]): Kind[] {
  return leavesOf(getReportTree(rights)).map(({ id, types }) => {
    const { url = '', access: subject = '', report_key = '' } = ReportTypeKeys[id] ?? {}
    return { code: id as ReportCode, url, subject, report_key, types }
  })
}

export const allKinds = openKinds(Object.values(AllAccess).flat())

/** What a report on a source of this type is listed as. */
export const kindAt = (path: string, type: number) =>
  allKinds.find(({ url, types }) => url === path && (types?.includes(type) ?? true))

/** Reviewers and viewers see all reports of a kind, everybody else only their own. */
export const seesAll = (rights: readonly string[], { subject }: Kind) =>
  [...'SNAHPWVD'].some(letter => rights.includes(`${subject}_${letter}`))
