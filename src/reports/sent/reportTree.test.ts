/*
 * Checks which kinds of report a set of rights opens, where they stand in the tree, and to which
 * family each belongs. `written` turns a tree into one line of text, so a wrong kind, branch or
 * order shows up in a single comparison. The kinds come from importing '@/reportKinds', which
 * fills the otherwise empty `ReportTypeKeys`.
 */
import { expect, it } from 'vitest'
import { AllAccess } from '@/reference/rights'
import { leavesOf } from '@/reference/treeNode'
import '@/reportKinds'
import { getReportTree, type ReportNode } from './reportTree'
import { familyOf, ReportTypeKeys } from './reportTypes'

/** The tree as text: "Surface(SR(SRM SRV SRE))". */
const written = (nodes: readonly ReportNode[]): string =>
  nodes.map(node => ('children' in node ? `${node.id}(${written(node.children)})` : node.id)).join(' ')

// The first two cases differ only in their last letter: Surface_Rain_C also opens the theft kind
// STT, Surface_Rain_A does not. In the fourth, AM comes before TFT although its right is named
// second, since the order is the tree's own.
it.each([
  { rights: ['Surface_Rain_C'], tree: 'Surface(SR(SRM SRV SRE)) TFT(STT)' },
  { rights: ['Surface_Rain_A'], tree: 'Surface(SR(SRM SRV SRE))' },
  { rights: ['Clerk_Hydrometry_D'], tree: 'SC(SCH)' },
  { rights: ['Quality_Theft_A', 'Amar_Dam_V'], tree: 'AM(ADM) TFT(QTT)' },
  { rights: ['User_All_A'], tree: '' },
])('shows $tree to the holder of $rights', ({ rights, tree }) => {
  expect(written(getReportTree(rights))).toBe(tree)
})

it('offers all 44 kinds in their order, each with the title of its list', () => {
  // With the rights of all groups together nothing is held back, so this is the full tree.
  const tree = getReportTree(Object.values(AllAccess).flat())
  expect(tree.map(group => written([group]))).toEqual([
    'AM(AWM AAM AFM ABM ACM AMM ADM APM)',
    'Surface(SH(SHM SHV SHE) SE(SEM SEV SEE) SR(SRM SRV SRE) ST(SCO SDO STV) SS(SSM SSV))',
    'GW(GO(GOM GOV) QTW(TWM TWV) QTA(TAM) QTF(TFM))',
    'QY(QYW(YWM YWV) QYF(YFM) QYA(YAM))',
    'LG(SHL SEL SRL GOL)',
    'SC(SCE SCH SCR)',
    'RP(SRR GRR)',
    'TFT(STT GTT QTT)',
  ])

  // The text above shows ids only, so titles and types are looked at on the leaves themselves.
  const all = leavesOf(tree)
  expect(all).toHaveLength(44)
  expect(all).toContainEqual(
    expect.objectContaining({ id: 'QTT', slot: 'تخریب و سرقت پایش کیفی', types: [62, 52, 43] }),
  )
  // A kind that names no types must give null here; undefined would not match.
  expect(all.find(({ id }) => id === 'SHM')).toMatchObject({ types: null })
})

/** By subject, the kinds that a right to see its reports opens. */
const kindsAbout = {
  Amar_Well: 'AWM',
  Amar_Aqueduct: 'AAM',
  Amar_Fount: 'AFM',
  Amar_Barrage: 'ABM',
  Amar_Creek: 'ACM',
  Amar_Motor: 'AMM',
  Amar_Dam: 'ADM',
  Amar_Pump: 'APM',
  Surface_Hydrometry: 'SHM SHV SHE',
  Surface_Evaporation: 'SEM SEV SEE',
  Surface_Rain: 'SRM SRV SRE',
  Surface_Storage: 'SCO SDO STV',
  Surface_Snow: 'SSM SSV',
  Ground_Observation: 'GOM GOV',
  Quantity_Well: 'TWM TWV',
  Quantity_Aqueduct: 'TAM',
  Quantity_Fount: 'TFM',
  Quality_Well: 'YWM YWV',
  Quality_Fount: 'YFM',
  Quality_Aqueduct: 'YAM',
  Surface_Logger: 'SHL SEL SRL',
  Ground_Logger: 'GOL',
  Clerk_Evaporation: 'SCE',
  Clerk_Hydrometry: 'SCH',
  Clerk_Rain: 'SCR',
  Surface_Repair: 'SRR',
  Ground_Repair: 'GRR',
  Surface_Theft: 'STT',
  Ground_Theft: 'GTT',
  Quality_Theft: 'QTT',
}

/** The rights to report on a site, which open the thefts there too. */
const reporting = {
  STT: 'Surface_Hydrometry_C Surface_Evaporation_C Surface_Rain_C Surface_Storage_C Surface_Snow_C',
  GTT: 'Ground_Observation_C Quantity_Well_C Quantity_Aqueduct_C Quantity_Fount_C',
  QTT: 'Quality_Well_C Quality_Aqueduct_C Quality_Fount_C',
}

it('opens each kind with the rights to its subject, and thefts with those to report on the site', () => {
  // Takes one right at a time, so that a kind opened by one right can't hide that another fails to
  // open it.
  const openedBy = (right: string) => leavesOf(getReportTree([right])).map(({ id }) => id)
  // A right ending in _V opens its own subject and nothing else: Surface_Rain_V gives "SRM SRV
  // SRE" without STT. Comparing whole texts proves both.
  const opened = Object.keys(kindsAbout).map(subject => [subject, openedBy(`${subject}_V`).join(' ')])
  expect(Object.fromEntries(opened)).toEqual(kindsAbout)

  // An absent group counts as empty, so the comparison below fails instead of this line throwing.
  // The expected Quantity rights have to be among these three groups.
  const rights = AllAccess.Surface?.concat(AllAccess.Ground ?? [], AllAccess.Quality ?? []) ?? []
  // The filter keeps the order of `rights`, so the texts in `reporting` must name them in that
  // same order.
  const rightsTo = (theft: string) =>
    rights.filter(right => right.endsWith('_C') && openedBy(right).includes(theft))
  const found = Object.keys(reporting).map(theft => [theft, rightsTo(theft).join(' ')])
  expect(Object.fromEntries(found)).toEqual(reporting)
})

it('tells the census and the curators from the operators', () => {
  const codes = (family: string) => Object.keys(ReportTypeKeys).filter(code => familyOf(code) === family)
  expect(codes('census')).toHaveLength(8)
  expect(codes('curators')).toEqual(['SCE', 'SCH', 'SCR'])
  // 8, 3 and 33 make up the 44 kinds. A new kind whose subject begins with neither Amar_ nor
  // Clerk_ raises this last number.
  expect(codes('operators')).toHaveLength(33)
})
