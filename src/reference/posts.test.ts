/*
 * Checks the tree of units and posts, and the two functions that read post ids: `postTitle` for
 * the title and `rule_types` for the role. The totals of the tree come first, then chosen posts,
 * then a sweep for posts that have no role.
 */
import { expect, it } from 'vitest'
import { postTitle, Rules } from './posts'
import { rule_types } from './roles'
import { leavesOf, type TreeNode } from './treeNode'

const posts = leavesOf(Rules)

const nodesOf = (nodes: readonly TreeNode[]): TreeNode[] =>
  nodes.flatMap(node => [node, ...nodesOf(node.children ?? [])])

it('holds every unit and post', () => {
  const nodes = nodesOf(Rules)
  const sizes = Rules.map(({ id, children = [] }) => `${id} ${leavesOf(children).length}`)

  expect(nodes).toHaveLength(700)
  expect(new Set(nodes.map(({ id }) => id)).size).toBe(687) // a few ids stand for two nodes
  // `titleOf` joins title and unit with a space, so a label that ends in one has lost its unit.
  expect(nodes.every(({ label }) => label && !label.endsWith(' '))).toBe(true)
  expect(sizes).toEqual(['M 142', 'A 412', 'C 18', 'U 8', ' 0'])
})

it.each([
  ['M_G', 'مدیرعامل ruva raduru rarez ar ediri'],
  ['A_G', 'مدیرعامل شرکت آب منطقهای'],
  ['MI_A', 'معاون امور تلفیق و تنظیمگیری'],
  ['MIF_E', 'کارشناس معاونت امور تلفیق و تنظیمگیری'],
  ['MIA_M', 'مدیرکل دفتر برنامهریزی کلان منابع آب'],
  ['MJC_M', 'مدیر اداره کل منابع انسانی و پشتیبانی'],
  ['MH_M', 'مدیرکل هسته گزینش'],
  ['ML_M', 'مدیر حوضه آبریز رودخانه ارس'],
  ['MF_E_1', 'کارشناس هماهنگی و پیگیری دفتر مدیرعامل'],
  ['UA_C', 'دانشجوی کارشناسی ارشد'],
  ['', 'بدون نقش'],
])('calls the post "%s" %s', (post, title) => {
  expect(postTitle(post)).toBe(title)
})

// A post in `Official` takes the first role that lists it; otherwise the part after the first
// underscore decides, so 'MF_E_1' gives E and thus Expert. 'AEI' has no such part and U is no key
// of `RuleKeys`, hence the empty text.
it.each([
  { post: 'AEI_M', role: 'WRS_Chief' },
  { post: 'AEIA_B', role: 'WRS_Master' }, // not WRS_Surface_Master, which lists it too
  { post: 'AEID_E_1', role: 'WRS_Quality_Laboratory' },
  { post: 'AEIA_C', role: 'WRS_Clerk' },
  { post: 'AF_C', role: 'Clerk' },
  { post: 'AEIA_E_1', role: 'WRS_Surface_Expert' }, // no post any more, but accounts may still hold it
  { post: 'MF_E_1', role: 'Expert' },
  { post: 'AAC_D', role: 'Driver' },
  { post: 'AEI', role: '' },
  { post: 'KH_U', role: '' },
  { post: 'A_constructor', role: '' },
  { post: null, role: '' },
])('gives $post the role "$role"', ({ post, role }) => {
  expect(rule_types(post)).toBe(role)
})

it('gives every post a role', () => {
  // The entry with the empty id stands for no role, so it is left out.
  expect(posts.filter(({ id }) => id && !rule_types(id))).toEqual([])
})
