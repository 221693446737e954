/*
 * Compares three views of the rights: the tree that the editor offers (`Access`), the lists that
 * count as a domain's own (`AllAccess`) and the sets that roles propose (`DefaultAccess`). The
 * totals are fixed on purpose, so adding or removing a letter of a subject means changing the
 * numbers here too. `offered` and `counted` are flat lists of codes that the tests below share.
 */
import { describe, expect, it } from 'vitest'
import { DefaultAccess } from './defaultAccess'
import { Access, AllAccess, user_available } from './rights'
import { leavesOf } from './treeNode'

const offered = leavesOf(Access).map(({ id }) => id)
const counted = Object.values(AllAccess).flat()

describe('the rights that an administrator can grant', () => {
  // `rights` counts the leaves of the tree, `counted` the list in `AllAccess`. Surface gains five
  // theft rights, 77 + 5 = 82; Quality loses two, gains one and the five, 30 - 2 + 1 + 5 = 34;
  // Amar loses its 17 rights in N, H and W, 68 - 17 = 51.
  it.each([
    { domain: 'Surface', subjects: 13, rights: 77, counted: 82 },
    { domain: 'Ground', subjects: 10, rights: 59, counted: 64 },
    { domain: 'Quality', subjects: 5, rights: 30, counted: 34 },
    { domain: 'Amar', subjects: 9, rights: 68, counted: 51 },
    { domain: 'User', subjects: 1, rights: 6, counted: 6 },
  ])('are $rights in the domain $domain', ({ domain, subjects, rights, counted }) => {
    const node = Access.find(({ id }) => id === domain)

    expect(node?.children).toHaveLength(subjects)
    expect(leavesOf(node?.children ?? [])).toHaveLength(rights)
    expect(new Set(AllAccess[domain]).size).toBe(counted)
  })

  it('each have a label, and begin with no subject but their own', () => {
    const subjects = Access.flatMap(({ children = [] }) => children)

    expect(new Set(offered).size).toBe(240)
    for (const { id, children = [] } of subjects) {
      expect(children.every(({ label }) => label)).toBe(true)
      // The prefix is compared without a closing underscore, so a subject whose id begins
      // another's id would collect foreign rights and fail.
      expect(offered.filter(right => right.startsWith(id))).toEqual(children.map(right => right.id))
    }
  })

  it.each([
    ['Surface_Hydrometry_E', 'ویرایش اطلاعات ایستگاه'],
    ['Quality_Well_V', 'مشاهده گزارش'],
    ['Quality_Sample_T', 'ثبت نتایج آزمایش'],
    ['Amar_Well_A', 'تایید مطالعات'],
    ['Amar_Dam_A', 'تایید'],
    ['User_All_V', 'مشاهده تمامی کاربران'],
  ])('show %s as "%s"', (right, label) => {
    expect(leavesOf(Access).find(({ id }) => id === right)?.label).toBe(label)
  })

  it('are not quite those that count as a domain’s own', () => {
    // From the 240 offered rights 19 drop out, 17 of Amar and 2 of Quality_Sample, and 16 others
    // join: 240 - 19 + 16 = 237.
    expect(counted).toHaveLength(237)
    expect(counted.filter(right => !offered.includes(right))).toHaveLength(16) // theft, and Quality_Sample_V
    expect(counted).not.toContain('Quality_Sample_T')
    expect(counted).not.toContain('Amar_Well_H')
  })
})

// The domains come in the order of `AllAccess`, not of the user's list, and their rights add up:
// 82 + 64 = 146. The text that merely looks like a list must give nothing, although it contains
// 'User_All_A'.
it.each([
  { access: ['User_Ground_A', 'User_Surface_A'], domains: ['Surface', 'Ground'], rights: 146 },
  {
    access: ['User_Amar_A', 'User_All_A'],
    domains: ['Surface', 'Ground', 'Quality', 'Amar', 'User'],
    rights: 237,
  },
  { access: ['User_All_V', 'User_User_A'], domains: [], rights: 0 },
  { access: '["User_All_A"]' as never, domains: [], rights: 0 },
  { access: null, domains: [], rights: 0 },
])('lets a holder of $access administer $domains', ({ access, domains, rights }) => {
  const { available_types, available_array } = user_available({ access })

  expect(available_types).toEqual(domains)
  expect(available_array).toHaveLength(rights)
})

describe('the rights that a post proposes', () => {
  it.each([
    ['WRS_Chief', 70, 'User_All_A'],
    ['WRS_Surface_Expert', 41, 'Surface_Theft_A'],
    ['WRS_Surface_Master', 59, 'Surface_Theft_P'],
    ['WRS_Ground_Expert', 38, 'Ground_HydroGraph_A'],
    ['WRS_Ground_Master', 59, 'Ground_HydroGraph_P'],
    ['WRS_Quality_Laboratory', 27, 'Quality_Sample_T'],
    ['WRS_Quality_Expert', 30, 'Quality_Tool_D'],
    ['WRS_Quality_Master', 54, 'Quality_Theft_P'],
    ['WRS_Integration_Expert', 33, 'Amar_Tool_D'],
    ['WRS_Integration_Master', 66, 'Quantity_Logger_E'],
    ['WRS_Master', 49, 'Clerk_Rain_D'],
    ['WRS_Clerk', 0, undefined],
  ])('are for %s %i, %s among them', (role, count, one) => {
    // Counted as a set, since a code may be listed twice; a role without an entry would count as 0
    // too.
    expect(new Set(DefaultAccess[role]).size).toBe(count)
    if (one) expect(DefaultAccess[role]).toContain(one)
  })

  it('are all known but two', () => {
    const proposed = new Set(Object.values(DefaultAccess).flat())
    // Quality_Sample_V passes through `counted`, as the editor doesn't offer it.
    const unknown = [...proposed].filter(right => !offered.includes(right) && !counted.includes(right))

    expect(unknown).toEqual(['Ground_HydroGraph_P', 'Quantity_Logger_E'])
  })
})
