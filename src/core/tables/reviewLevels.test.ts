/*
 * Pins down which role may take which action on a census record at each level, under which kind a
 * record is filed for a user, and how levels are labelled and coloured. Roles other than the
 * author's come from rights made of the subject `Amar_Well` and a letter.
 */
import { describe, expect, it } from 'vitest'
import {
  ReportLevelColors,
  ReportLevelLabels,
  ReportLevelTones,
  reportActionRole,
  reportTaskKind,
} from './reviewLevels'

const author = 7
const at = (lvl: number | string) => ({ user_id: String(author), lvl }) // some answers hold ids as texts
/**
 * The id differs from the author's, so these people get a role by their rights alone.
 * `holderOf('W', 'S')` holds `Amar_Well_W` and `Amar_Well_S`; the confirmed post makes them count.
 */
const holderOf = (...letters: string[]) => ({
  id: 1,
  access: letters.map(letter => `Amar_Well_${letter}`),
  rule_verified_at: '2024-05-01',
})

/** One person for each role, who holds its right and no other. */
const people = {
  User: { id: author, access: [] },
  Control: holderOf('S'),
  Supervisor: holderOf('N'),
  Study: holderOf('A'),
  Protection: holderOf('H'),
  Manager: holderOf('P'),
  Admin: holderOf('W'),
}

describe('who may act on a census record', () => {
  /** At these levels, who may approve, return, delete, edit and file it. */
  it.each([
    [[1, 2, 3], '', '', '', '', ''],
    [[5], 'User', '', 'User', 'User', ''],
    [[10, 11, 12, 15, 16, 17], 'Control', 'Control', '', 'Control', ''],
    [[20, 21, 22, 28], 'Supervisor', 'Supervisor', 'Control', 'Supervisor', ''],
    [[24, 25], 'Supervisor', 'Supervisor', '', '', 'Supervisor'],
    [[30, 31, 32, 33, 34, 35, 37], 'Study', 'Study', '', 'Study', ''],
    [[40, 41, 42, 45], 'Protection', 'Protection', '', 'Protection', ''],
    [[48, 49, 50, 53], 'Manager', 'Manager', '', 'Manager', ''],
    [[56, 57, 58], 'Admin', 'Admin', '', 'Admin', ''],
    [[61, 62, 63], '', '', '', '', ''],
  ])('levels %j: approve "%s", return "%s", delete "%s", edit "%s", file "%s"', (levels, ...expected) => {
    for (const lvl of levels) {
      // Tries everybody on each action and joins the roles of those who were given their own.
      // Equality thus also proves that nobody else may act: at level 20 "Deleted" yields "Control"
      // alone, and an empty text means no one.
      const granted = ['Approved', 'Returned', 'Deleted', 'Edited', 'Filed'].map(action =>
        Object.entries(people)
          .filter(([role, user]) => reportActionRole(user, at(lvl), 'Amar_Well', action) === role)
          .map(([role]) => role)
          .join(' '),
      )
      expect(granted, `level ${lvl}`).toEqual(expected)
    }
  })

  // With two rights the level decides: W and S give Admin at 56 but Control at 10. Levels may come
  // as texts, an action named like an inherited property finds nothing, and a right for another
  // subject does not count.
  it.each([
    { user: holderOf('W', 'S'), lvl: 56, action: 'Approved', role: 'Admin' },
    { user: holderOf('W', 'S'), lvl: 10, action: 'Approved', role: 'Control' },
    { user: holderOf('S'), lvl: '20', action: 'Deleted', role: 'Control' },
    { user: holderOf('S'), lvl: 10, action: 'Deleted', role: null },
    { user: { id: author, access: [] }, lvl: 5, action: 'Returned', role: null },
    { user: holderOf('N'), lvl: 24, action: 'Filed', role: 'Supervisor' },
    { user: holderOf('W'), lvl: 56, action: 'constructor', role: null },
    { user: { ...holderOf('W'), access: ['Amar_Fount_W'] }, lvl: 56, action: 'Approved', role: null },
  ])('gives $role for $action at level $lvl to $user.access', ({ user, lvl, action, role }) => {
    expect(reportActionRole(user, at(lvl), 'Amar_Well', action)).toBe(role)
  })

  // A record on which the user can act is a task, even at a returned level: 15 is a task for the
  // holder of S, but a return for the holder of A.
  it.each([
    { kind: 'task', user: holderOf('S'), lvl: 15 },
    { kind: 'return', user: holderOf('A'), lvl: 15 },
    { kind: 'task', user: { id: author, access: [] }, lvl: 5 },
    { kind: 'delete', user: holderOf('W', 'S'), lvl: 3 },
    { kind: 'other', user: holderOf('W'), lvl: 61 },
  ])('files level $lvl under "$kind" for $user.access', ({ user, lvl, kind }) => {
    expect(reportTaskKind(user, at(lvl), 'Amar_Well')).toBe(kind)
  })

  it('files what a mere reader sees by what became of it', () => {
    // An empty list of rights still makes a known user, unlike the null further down, for which
    // there is no kind at all.
    const reader = { id: 1, access: [] }
    const levelsUnder = (kind: string) =>
      Object.keys(ReportLevelLabels).filter(lvl => reportTaskKind(reader, at(lvl), 'Amar_Well') === kind)

    expect(levelsUnder('return').join(' ')).toBe('5 15 16 28 37 45 53')
    expect(levelsUnder('delete').join(' ')).toBe('1 2 3')
    // With the 7 returned and 3 deleted levels this makes 37, so no level is left out or shown to
    // a reader as a task.
    expect(levelsUnder('other')).toHaveLength(27)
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
  // Integer-like keys are listed in ascending order, wherever they stand in the table, so the
  // joined texts below are stable. The five tones hold 3, 7, 4, 15 and 8 levels, together all 37.
  const levelsIn = (tone: string) =>
    Object.keys(ReportLevelTones).filter(level => ReportLevelTones[level] === tone)

  expect(levelsIn('red').join(' ')).toBe('1 2 3')
  expect(levelsIn('brown').join(' ')).toBe('5 15 16 28 37 45 53')
  expect(levelsIn('purple').join(' ')).toBe('10 17 24 25')
  expect(levelsIn('green').join(' ')).toBe('11 20 21 30 31 33 34 40 41 48 49 56 57 61 62')
  expect(levelsIn('blue').join(' ')).toBe('12 22 32 35 42 50 58 63')
  expect(Object.keys(ReportLevelLabels)).toHaveLength(37)
  expect(ReportLevelLabels[63]).toBe('ویرایش و تایید توسط کارشناس ستاد')
  expect(ReportLevelColors[10]).toEqual(['#47026c', '#9d4edd', '#e0aaff'])
})
