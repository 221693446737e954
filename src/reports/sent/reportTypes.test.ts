/*
 * Checks the tree that given rights open, written as one line of text, then that each kind in
 * `ReportTypeKeys` can be reached through it, and how the kinds divide into families.
 */
import { expect, it } from 'vitest'
import { leavesOf } from '@/reference/treeNode'
import { familyOf, getReportTree, ReportTypeKeys, type ReportNode } from './reportTypes'

/** The tree as text: "Surface(SR(SRM SRV SRE))". */
const written = (nodes: readonly ReportNode[]): string =>
  nodes.map(node => ('children' in node ? `${node.id}(${written(node.children)})` : node.id)).join(' ')

it.each([
  { rights: ['Surface_Rain_C'], tree: 'Surface(SR(SRM SRV SRE)) TFT(STT)' },
  { rights: ['Surface_Rain_A'], tree: 'Surface(SR(SRM SRV SRE))' },
  { rights: ['Clerk_Hydrometry_D'], tree: 'SC(SCH)' },
  { rights: ['Quality_Theft_A', 'Amar_Dam_V'], tree: 'AM(ADM) TFT(QTT)' },
  { rights: ['User_All_A'], tree: '' },
])('shows $tree to the holder of $rights', ({ rights, tree }) => {
  expect(written(getReportTree(rights))).toBe(tree)
})

it('reaches all 44 kinds, each with the title of its list', () => {
  // Makes the rights from the table itself, one per kind, such as Surface_Rain_A. A kind whose
  // subject has no place in the tree would then be absent from the leaves.
  const all = leavesOf(getReportTree(Object.values(ReportTypeKeys).map(({ access }) => `${access}_A`)))

  // Both sides are sorted, because the tree and the table may hold the kinds in different orders.
  expect(all.map(({ id }) => id).sort()).toEqual(Object.keys(ReportTypeKeys).sort())
  expect(all).toHaveLength(44)
  expect(all).toContainEqual(
    expect.objectContaining({ id: 'QTT', slot: 'تخریب و سرقت پایش کیفی', types: [62, 52, 43] }),
  )
  // No types means null, not undefined.
  expect(all.find(({ id }) => id === 'SHM')).toMatchObject({ types: null })
})

it('tells the census and the curators from the operators', () => {
  const codes = (family: string) => Object.keys(ReportTypeKeys).filter(code => familyOf(code) === family)
  expect(codes('census')).toHaveLength(8)
  expect(codes('curators')).toEqual(['SCE', 'SCH', 'SCR'])
  // The operators are what remains of the 44 after 8 census and 3 curators' kinds.
  expect(codes('operators')).toHaveLength(33)
})
