import { expect, it } from 'vitest'
import { AllAccess } from '@/reference/rights'
import { leavesOf } from '@/reference/treeNode'
import '@/reportKinds'
import { getReportTree, type ReportNode } from './reportTree'
import { familyOf, ReportTypeKeys } from './reportTypes'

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

it('offers all 44 kinds in their order, each with the title of its list', () => {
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

  const all = leavesOf(tree)
  expect(all).toHaveLength(44)
  expect(all).toContainEqual(
    expect.objectContaining({ id: 'QTT', slot: 'تخریب و سرقت پایش کیفی', types: [62, 52, 43] }),
  )
  expect(all.find(({ id }) => id === 'SHM')).toMatchObject({ types: null })
})

it('tells the census and the curators from the operators', () => {
  const codes = (family: string) => Object.keys(ReportTypeKeys).filter(code => familyOf(code) === family)
  expect(codes('census')).toHaveLength(8)
  expect(codes('curators')).toEqual(['SCE', 'SCH', 'SCR'])
  expect(codes('operators')).toHaveLength(33)
})
