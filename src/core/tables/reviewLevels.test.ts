import { describe, expect, it } from 'vitest'
import {
  ActionRules,
  LevelGroups,
  ReportLevelColors,
  ReportLevelLabels,
  ReportLevelTones,
  reportActionRole,
  reportTaskKind,
  RoleLetters,
} from './reviewLevels'

const author = 7
const at = (lvl: number | string) => ({ user_id: String(author), lvl }) // some answers hold ids as texts
const holderOf = (...letters: string[]) => ({ id: 1, access: letters.map(letter => `Amar_Well_${letter}`) })

/** Each role of each action, with all the levels at which the rules give it. */
const grants = Object.entries(ActionRules).flatMap(([action, rules]) =>
  [...new Set(rules.map(([role]) => role))].map(role => {
    const groups = rules.filter(rule => rule[0] === role).map(([, group]) => group)
    return { action, role, levels: groups.flatMap<number>(group => LevelGroups[group]) }
  }),
)

describe('who may act on a census record', () => {
  it.each(grants)('$role may have it $action at the levels $levels', ({ action, role, levels }) => {
    const letter = RoleLetters[role]
    const user = letter ? holderOf(letter) : { id: author, access: [] }

    for (const level of Object.keys(ReportLevelLabels).map(Number))
      expect(reportActionRole(user, at(level), 'Amar_Well', action)).toBe(
        levels.includes(level) ? role : null,
      )
  })

  it.each([
    { user: holderOf('W', 'S'), lvl: 56, action: 'Approved', role: 'Admin' },
    { user: holderOf('W', 'S'), lvl: 10, action: 'Approved', role: 'Control' },
    { user: holderOf('S'), lvl: '20', action: 'Deleted', role: 'Control' },
    { user: holderOf('S'), lvl: 10, action: 'Deleted', role: null },
    { user: { id: author, access: [] }, lvl: 5, action: 'Returned', role: null },
    { user: holderOf('N'), lvl: 24, action: 'Filed', role: 'Supervisor' },
    { user: holderOf('W'), lvl: 56, action: 'constructor', role: null },
    { user: { id: 1, access: ['Amar_Fount_W'] }, lvl: 56, action: 'Approved', role: null },
  ])('gives $role for $action at level $lvl to $user.access', ({ user, lvl, action, role }) => {
    expect(reportActionRole(user, at(lvl), 'Amar_Well', action)).toBe(role)
  })

  it.each([
    { kind: 'task', user: holderOf('S'), lvl: 15 },
    { kind: 'return', user: holderOf('A'), lvl: 15 },
    { kind: 'task', user: { id: author, access: [] }, lvl: 5 },
    { kind: 'delete', user: holderOf('W', 'S'), lvl: 3 },
    { kind: 'other', user: holderOf('W'), lvl: 61 },
  ])('files level $lvl under "$kind" for $user.access', ({ user, lvl, kind }) => {
    expect(reportTaskKind(user, at(lvl), 'Amar_Well')).toBe(kind)
  })

  it('decides nothing without a user, rights, a level or a kind of record', () => {
    const user = holderOf('W')
    for (const [who, record, prefix] of [
      [null, at(56), 'Amar_Well'],
      [{ id: 1, access: null }, at(56), 'Amar_Well'],
      [user, { user_id: author }, 'Amar_Well'],
      [user, { lvl: 56 }, 'Amar_Well'],
      [user, at(56), ''],
    ] as const) {
      expect(reportActionRole(who, record, prefix, 'Approved')).toBeNull()
      expect(reportTaskKind(who, record, prefix)).toBeNull()
    }
  })
})

it('labels and colours the 37 levels', () => {
  const toneOf = (levels: readonly number[]) => new Set(levels.map(level => ReportLevelTones[level]))

  expect(Object.keys(ReportLevelLabels)).toHaveLength(37)
  expect(ReportLevelLabels[63]).toBe('ویرایش و تایید توسط کارشناس ستاد')
  expect(ReportLevelColors[10]).toEqual(['#47026c', '#9d4edd', '#e0aaff'])
  expect(toneOf(LevelGroups.returned)).toEqual(new Set(['brown']))
  expect(toneOf(LevelGroups.deleted)).toEqual(new Set(['red']))
})
