import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import type { RightCode, RightSubject } from '@/reference/rights'
import { addLabelSet, type ListedForm } from './reportLabels'

/** One kind of sent report. It stands with the form that posts it. */
export interface ReportKind extends ListedForm {
  /** The path of its list, and of what is done to one of its reports. */
  readonly url: string
  /** What the codes of its rights begin with. */
  readonly access: RightSubject
  /** Rights to something else that open its list too. */
  readonly openedBy?: readonly RightCode[]
  /** Names its set of labels, which several kinds may share; of a census record the type of source. */
  readonly report_key: string
  /** Its name in the tree, and the title of its list. */
  readonly label: string
  readonly slot: string
  /** The types of source that it covers, where several kinds share a path. */
  readonly types?: readonly number[]
  /** The component that draws what one of its reports has beside its fields, as the list of its samples. */
  readonly details?: () => Promise<{ default: object }>
}

export type ReportKinds = CodeTable<ReportKind>

/**
 * Every kind of sent report under its code. The table begins empty: the roof hands the kinds over, since their
 * forms stand in rooms above this one.
 */
export const ReportTypeKeys: ReportKinds = {}

export function addReportKinds(kinds: ReportKinds) {
  Object.assign(ReportTypeKeys, kinds)
  Object.values(kinds).forEach(kind => addLabelSet(kind.report_key, kind))
}

export type ReportFamily = 'census' | 'curators' | 'operators'

/** Census records and the curators' daily readings are listed and reviewed in ways of their own. */
export function familyOf(code: string): ReportFamily {
  const subject = lookUp(ReportTypeKeys, code)?.access ?? ''
  if (subject.startsWith('Amar_')) return 'census'
  return subject.startsWith('Clerk_') ? 'curators' : 'operators'
}

/** The local key of a report begins with the code of its kind: "SHM_1532". */
export const typeIdOf = (code: string, id: string | number) => `${code}_${id}`
export const kindCodeOf = (type_id: string | undefined) => type_id?.split('_')[0] ?? ''
