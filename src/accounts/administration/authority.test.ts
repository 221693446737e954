/*
 * Checks in tables who may change which account, which controls are offered for it and which
 * rights can be given with a post. mayManage answers the first question and also decides within
 * controlsOf whether anything is offered at all. grantableRights serves as the filter that
 * accessOf applies to the rights of a post.
 */
import { expect, it } from 'vitest'
import { accessOf } from '@/accounts/record/posts'
import { readJsonList } from '@/core/values/records'
import type { UserRecord } from '@/core/values/userRecord'
import { controlsOf, grantableRights, mayManage, type Administrator } from './authority'

/**
 * mayManage goes by the role behind these codes: the first is a WRS_Clerk, the third a Driver, and
 * the second neither.
 */
const curator = 'AEIA_C'
const expert = 'AEIB_E'
const driver = 'CM_D'

it.each([
  { rights: ['User_All_A'], manages: [curator, expert, driver, ''] },
  { rights: ['User_Surface_A'], manages: [curator, expert, driver, ''] },
  { rights: ['User_Ground_A'], manages: [expert, driver, ''] },
  { rights: ['User_Transport_A'], manages: [expert, driver, ''] },
  { rights: ['User_All_V', 'User_Transport_D'], manages: [driver, ''] },
  { rights: ['User_All_V', 'Surface_Rain_A'], manages: [] },
])('lets the holder of $rights manage $manages', ({ rights, manages }) => {
  // These accounts hold no rights, so the comparison of managing rights passes on an empty list
  // and only the administrator's rights and the role decide. User_Ground_A, for one, reaches all
  // but the curator.
  const managed = [curator, expert, driver, ''].filter(rule => mayManage({ access: rights }, { id: 1, rule }))
  expect(managed).toEqual(manages)
})

// Only held rights that begin with User_ and end in _A or _D must be matched. User_Transport_D is
// one that the holder of User_Ground_A lacks, whereas Amar_Well_A and User_All_V do not count.
// User_All_A passes before any comparison.
it.each([
  { own: ['User_Transport_A'], held: ['User_All_A'], may: false, because: 'the account can do more' },
  {
    own: ['User_Ground_A'],
    held: ['User_Ground_A', 'User_Transport_D'],
    may: false,
    because: 'one is missing',
  },
  {
    own: ['User_Ground_A'],
    held: ['User_Ground_A', 'Amar_Well_A'],
    may: true,
    because: 'both manage the same',
  },
  { own: ['User_Ground_A'], held: ['User_All_V'], may: true, because: 'seeing users is not managing them' },
  { own: ['User_All_A'], held: ['User_Ground_A', 'User_Amar_A'], may: true, because: 'it covers them all' },
  {
    own: ['User_Ground_A'],
    held: ['User_All_A'],
    isApplicant: true,
    may: true,
    because: 'it is only a wish',
  },
])('lets the holder of $own manage that of $held: $may, $because', ({ own, held, isApplicant, may }) => {
  // Without a confirmation date the held rights are ignored, so even User_All_A does not protect
  // an applicant's account.
  const rule_verified_at = isApplicant ? null : '2021-04-10'
  expect(mayManage({ access: own }, { id: 1, rule: expert, rule_verified_at, access: held })).toBe(may)
})

const confirmed: UserRecord = {
  id: 1,
  first_name: 'مریم',
  last_name: 'کاظمی',
  state: 11,
  company: 110,
  code_melli: '0921860544',
  phone: '09151000003',
  phone_verified_at: '2021-04-10',
  username: 'expert',
  rule: expert,
  rule_verified_at: '2021-04-10',
}
const anyTime = ['EditPostBtn', 'EditUserBtn', 'DisabledBtn']

it.each([
  { user: confirmed, controls: [...anyTime, 'DeletePostBtn'], because: 'the post is confirmed' },
  {
    user: { ...confirmed, rule_verified_at: null },
    controls: [...anyTime, 'ApprovedBtn'],
    because: 'the post waits',
  },
  { user: { ...confirmed, rule: null }, controls: anyTime, because: 'there is no post' },
  { user: { ...confirmed, deleted_at: '2024-01-01' }, controls: ['EnabledBtn'], because: 'it is disabled' },
])('offers $controls: $because', ({ user, controls }) => {
  const offered = Object.entries(controlsOf({ access: ['User_Ground_A'] }, user))
  // The names come in the order in which `standings` declares them, and toEqual compares that
  // order too.
  expect(offered.flatMap(([control, isShown]) => (isShown ? control : []))).toEqual(controls)
  // Somebody who may only view users gets false for each control, whatever the standing.
  expect(Object.values(controlsOf({ access: ['User_All_V'] }, user))).not.toContain(true)
})

it('gives with a post what the administrator can give, and what the rights fields offer', () => {
  // Combines the two functions as accessAnswers does for a post that is not yet confirmed.
  const rightsWithPost = (rule: string, administrator: Administrator) => {
    const grantable = grantableRights(administrator)
    return readJsonList(accessOf(rule, right => grantable.has(right)))
  }
  const ground = rightsWithPost('AEIB_E', { access: ['User_Ground_A'] })
  expect(ground).toEqual(expect.arrayContaining(['Ground_Pump_A', 'Ground_Theft_A', 'Quantity_Well_C']))
  // Nothing outside Ground and Quantity may slip in with the post.
  expect(ground.filter(right => !/^(Ground|Quantity)_/.test(String(right)))).toEqual([])

  expect(rightsWithPost('AEID_E_1', { access: ['User_Quality_A'] })).toContain('Quality_Sample_T')
  // A driver's post brings no rights, even from an administrator of all users. In the next case
  // the post has rights to bring, but Ground_Pump_A does not entitle its holder to give them.
  expect(rightsWithPost('CM_D', { access: ['User_All_A'] })).toEqual([])
  expect(rightsWithPost('AEIB_E', { access: ['Ground_Pump_A'] })).toEqual([])
})
