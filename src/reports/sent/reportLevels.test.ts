/*
 * Checks who may act on a report at each level, and in which role. Four people, the author and one
 * holder for each right, are tried against every level and action. A user with several roles then
 * shows which rule comes first, and the refusals follow.
 */
import { expect, it } from 'vitest'
import type { Reviewer } from '@/core/tables/actingRole'
import { FaLevels, hasReportAccess, LevelTones, ReportLevels } from './reportLevels'

const confirmed = { rule_verified_at: '2024-05-01' }
/**
 * The author has no rights and no confirmation, so what is granted here comes from the id alone;
 * it matches the report's '7' although that is text.
 */
const author = { id: 7, access: [] }
const holderOf = (letter: string) => ({ id: 1, access: [`Surface_Rain_${letter}`], ...confirmed })
const people = { author, S: holderOf('S'), A: holderOf('A'), P: holderOf('P') }
const may = (user: Reviewer | null, lvl: number | string, action: string) =>
  hasReportAccess(user, { user_id: '7', lvl }, 'Surface_Rain', action)

/** At each level, who may approve, return, delete and edit. */
it.each([
  [0, '', '', '', ''],
  [1, '', '', '', ''],
  [2, 'S', 'S', 'S', 'author S'],
  [3, 'S', 'S', 'author S', 'author S'],
  [4, 'S', 'S', 'author S', 'author S'],
  [5, '', '', '', ''],
  [6, 'author', '', 'author S', 'author'],
  [7, 'A', 'S A', 'S A', 'S A'],
  [8, 'A', 'S A', 'S A', 'S A'],
  [9, '', '', '', ''],
  [10, 'S', 'S', 'S A', 'S'],
  [11, 'P', 'A P', 'A P', 'A P'],
  [12, 'P', 'A P', 'A P', 'A P'],
  [13, '', '', '', ''],
  [14, 'A', 'A', 'A P', 'A'],
  [15, '', 'P', '', 'P'],
  [16, '', 'P', '', 'P'],
] as const)('level %i: approve "%s", return "%s", delete "%s", edit "%s"', (lvl, ...expected) => {
  // Names are joined in the order of `people`, so the expected texts have to keep author, S, A, P.
  const granted = ['Approved', 'Returned', 'Deleted', 'Edited'].map(action =>
    Object.entries(people)
      .filter(([, user]) => may(user, lvl, action))
      .map(([name]) => name)
      .join(' '),
  )
  expect(granted).toEqual(expected)
})

it('gives the first role that holds, and none to strangers or for other actions', () => {
  // At level 7 the order of the rules decides: deleting tries the author first, but his rule lacks
  // 7, so the operator's holds. At level 3 it holds for the author.
  const all = { id: 7, access: ['Surface_Rain_S', 'Surface_Rain_A', 'Surface_Rain_P'], ...confirmed }
  expect(['Approved', 'Returned', 'Deleted', 'Edited'].map(action => may(all, 7, action))).toEqual([
    'Expert',
    'Operator',
    'Operator',
    'Expert',
  ])
  expect(may(all, 3, 'Deleted')).toBe('User')
  expect(may(all, 7, 'TamabSend')).toBeNull()
  expect(may({ id: 1, access: ['Surface_Snow_A'], ...confirmed }, 7, 'Approved')).toBeNull()
  // Being the author isn't enough when the user has no `access` list.
  expect(may({ id: 7 }, 6, 'Approved')).toBeNull()
  expect(may({ ...people.S, rule_verified_at: null }, 2, 'Approved')).toBeNull() // only wished for
  expect(may(null, 7, 'Approved')).toBeNull()
})

it('names each level', () => {
  // A level is a place in the list, 0 to 16, so an entry put in between would shift those after
  // it.
  expect([ReportLevels.length, FaLevels[10], LevelTones[10]]).toEqual([17, 'برگشت توسط کارشناس', 'brown'])
})
