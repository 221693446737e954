/*
 * Builds the tree of report kinds that somebody with given rights may open. `getReportTree` walks
 * the fixed `branches`, puts the opened kinds in place of each subject, and drops what stays
 * empty. The kinds are read from `ReportTypeKeys` at each call, so the tree is empty until they
 * have been added there.
 */
import { subjectsOf } from '@/reference/rightCodes'
import type { RightSubject } from '@/reference/rights'
import { ReportTypeKeys } from './reportTypes'

export interface ReportLeaf {
  /** The code of the kind. */
  readonly id: string
  readonly label: string
  /** The title of the list. */
  readonly slot: string
  /**
   * Null where the kind names no types of source.
   */
  readonly types: readonly number[] | null
}
export interface ReportBranch {
  readonly id: string
  readonly label: string
  readonly children: readonly ReportNode[]
}
/**
 * Told apart by `children`, which only a branch has, so a leaf must not get a field of that name.
 */
export type ReportNode = ReportBranch | ReportLeaf

/** A branch holds all kinds about its subjects, or further branches. */
type Branch = readonly [label: string, id: string, parts: readonly (RightSubject | Branch)[]]

/**
 * The order here is the order on the tree. Among the kinds of one subject, the order of
 * `ReportTypeKeys` decides.
 */
const branches: readonly Branch[] = [
  ['آماربرداری سراسری', 'AM', subjectsOf('Amar', 'Well Aqueduct Fount Barrage Creek Motor Dam Pump')],
  [
    'آبهای سطحی',
    'Surface',
    [
      ['هیدرومتری', 'SH', ['Surface_Hydrometry']],
      ['تبخیرسنجی', 'SE', ['Surface_Evaporation']],
      ['باران سنجی', 'SR', ['Surface_Rain']],
      ['بارانسنج ذخیرهای', 'ST', ['Surface_Storage']],
      ['برف سنجی', 'SS', ['Surface_Snow']],
    ],
  ],
  [
    'آبهای زیرزمینی',
    'GW',
    [
      ['چاه مشاهدهای', 'GO', ['Ground_Observation']],
      ['چاه - کمی', 'QTW', ['Quantity_Well']],
      ['قنات - کمی', 'QTA', ['Quantity_Aqueduct']],
      ['چشمه - کمی', 'QTF', ['Quantity_Fount']],
    ],
  ],
  [
    'منابع انتخابی کیفی',
    'QY',
    [
      ['چاه', 'QYW', ['Quality_Well']],
      ['چشمه', 'QYF', ['Quality_Fount']],
      ['قنات', 'QYA', ['Quality_Aqueduct']],
    ],
  ],
  ['بازدید ایستگاه دیتالاگری', 'LG', ['Surface_Logger', 'Ground_Logger']],
  ['اندازهگیری متصدیان', 'SC', subjectsOf('Clerk', 'Evaporation Hydrometry Rain')],
  ['تعمیر و مرمت', 'RP', ['Surface_Repair', 'Ground_Repair']],
  ['تخریب و سرقت', 'TFT', ['Surface_Theft', 'Ground_Theft', 'Quality_Theft']],
]

/** The kinds about one subject that one of these rights opens, if only by how it begins. */
function openLeaves(subject: RightSubject, rights: readonly string[]): ReportLeaf[] {
  return Object.entries(ReportTypeKeys).flatMap(
    ([id, { access, openedBy = [], label, slot, types = null }]) => {
      // One match is enough. An `access` of Surface_Rain fits Surface_Rain_A as well as
      // Surface_Rain_V, while a full code in `openedBy`, such as Surface_Rain_C, lets in only
      // rights that begin with all of it.
      const isOpen = rights.some(right => [access, ...openedBy].some(prefix => right.startsWith(prefix)))
      return access === subject && isOpen ? { id, label, slot, types } : []
    },
  )
}

/** What somebody with these rights may open. */
export function getReportTree(rights: readonly string[]): ReportNode[] {
  const nodesOf = (parts: Branch[2]): ReportNode[] =>
    parts.flatMap((part): readonly ReportNode[] => {
      // A subject adds no level of its own: its leaves, none or several, go straight into the
      // branch around it.
      if (typeof part === 'string') return openLeaves(part, rights)
      const [label, id, inside] = part
      const children = nodesOf(inside)
      // Children are built first, so emptiness climbs: with only Surface_Rain_A, SH and its
      // siblings vanish and Surface keeps SR alone; with no fitting right the result is an empty
      // list.
      return children.length ? [{ label, id, children }] : []
    })
  return nodesOf(branches)
}
