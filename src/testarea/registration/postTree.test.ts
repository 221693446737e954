/*
 * Checks the trees that postTreeOf builds by the ids of their nodes, not by their Persian labels.
 * One test reads the top of the tree, one the direct children of a chosen branch in their order,
 * and the last goes through all provinces and looks at the ids of their posts.
 */
import { expect, it } from 'vitest'
import { ProvinceNames } from '@/core/tables/provinces'
import { leavesOf, type TreeNode } from '@/reference/treeNode'
import { postTreeOf, type UnloadedBranch } from './postTree'

/**
 * Branches still to be loaded, such as CM, have no children and so turn up among the leaves. Their
 * ids hold no place and would fail the pattern below.
 */
const isPost = (node: TreeNode): boolean => !(node as UnloadedBranch).isUnloaded
const postsOf = (province: string) => leavesOf(postTreeOf(province)).filter(isPost)
/**
 * Searches depth first. A miss becomes an empty array, which flatMap drops, so [0] is the first
 * match in tree order, or undefined.
 */
const find = (nodes: readonly TreeNode[], id: string): TreeNode | undefined =>
  nodes.flatMap(node => (node.id === id ? node : (find(node.children ?? [], id) ?? [])))[0]
const idsUnder = (province: string, id: string) =>
  find(postTreeOf(province), id)?.children?.map(child => child.id)

it('begins with the companies that have posts in the province', () => {
  expect(postTreeOf('01').map(({ id }) => id)).toEqual(['M', 'A01', 'C', 'R', 'K', 'U', 'USER_01_O'])
  expect(postTreeOf('12').map(({ id }) => id)).toEqual(['A12', 'C', 'R', 'K', 'U', 'USER_12_O'])
  expect(postTreeOf('')).toEqual([])
})

it.each([
  { province: '12', branch: 'A12', holds: ['AEI', 'AB', 'A_12_O'] },
  { province: '08', branch: 'A08', holds: ['AE', 'AB', 'A_08_O'] },
  { province: '12', branch: 'AB', holds: ['ABA', 'ABI', 'AB_12_O'] },
  {
    province: '12',
    branch: 'AEI',
    holds: ['AEI_12_M', 'AEIF', 'AEIA', 'AEIB', 'AEIC', 'AEID', 'AEI_12_O'],
  },
  { province: '08', branch: 'AEI', holds: ['AEI_08_M', 'AEIF', 'AEIA', 'AEIB', 'AEIC', 'AEI_08_O'] },
  { province: '12', branch: 'RC1003', holds: ['RC_121003_P', 'RC_121003_E', 'RC_121003_E_1', 'RC_121003_O'] },
  { province: '15', branch: 'ABI1503', holds: ['ABI_1503_M', 'ABI_1503_E', 'ABI_1503_D', 'ABI_1503_O'] },
  { province: '01', branch: 'MCD', holds: ['MCD_00_B', 'MCD_00_E'] },
])('has $holds under $branch of province $province', ({ province, branch, holds }) => {
  expect(idsUnder(province, branch)).toEqual(holds)
})

it('gives every post of a province an id of its own, with its place and its letter', () => {
  for (const province of Object.keys(ProvinceNames)) {
    const ids = postsOf(province).map(({ id }) => id)
    expect(new Set(ids).size).toBe(ids.length)
    // The place is 00, a province, a four-digit office, or province and meter maker together:
    // RC_121003_E_1 joins 12 and 1003. Filtering for the misfits makes a failure name them.
    expect(ids.filter(id => !/^[A-Z]+_(00|\d\d|\d{4}|\d{6})_[MAFEDBCOPUG](_\d)?$/.test(id))).toEqual([])
  }
})
