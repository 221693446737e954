import { actingRole, type RoleRule, type ReviewedRecord, type Reviewer } from '@/core/tables/actingRole'
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { ToneColors, type Tone } from '@/core/tables/tones'

/** Who acted last on a report, and how; the place in the list is the level. */
const levels: readonly (readonly [name: string, label: string, tone: Tone])[] = [
  ['', 'اعلام نشده', 'red'],
  ['User_Deleted', 'حذف توسط کاربر', 'red'],
  ['User_Registered', 'ثبت توسط کاربر', 'purple'],
  ['User_Approved', 'تایید توسط کاربر', 'green'],
  ['User_Edited', 'ویرایش توسط کاربر', 'blue'],
  ['Operator_Deleted', 'حذف توسط ناظر', 'red'],
  ['Operator_Returned', 'برگشت توسط ناظر', 'brown'],
  ['Operator_Approved', 'تایید توسط ناظر', 'green'],
  ['Operator_Edited', 'ویرایش توسط ناظر', 'blue'],
  ['Expert_Deleted', 'حذف توسط کارشناس', 'red'],
  ['Expert_Returned', 'برگشت توسط کارشناس', 'brown'],
  ['Expert_Approved', 'تایید توسط کارشناس', 'green'],
  ['Expert_Edited', 'ویرایش توسط کارشناس', 'blue'],
  ['Manager_Deleted', 'حذف توسط مدیر', 'red'],
  ['Manager_Returned', 'برگشت توسط مدیر', 'brown'],
  ['Manager_Approved', 'تایید توسط مدیر', 'green'],
  ['Manager_Edited', 'ویرایش توسط مدیر', 'blue'],
]

export const ReportLevels = levels.map(([name]) => name)
export const FaLevels = levels.map(([, label]) => label)
export const LevelTones = levels.map(([, , tone]) => tone)
export const ColorLevels = LevelTones.map(tone => ToneColors[tone])

/** Those who review a report, from its author up, with the letter of the right that each needs. */
const letters = { User: null, Operator: 'S', Expert: 'A', Manager: 'P' } as const

export type ReviewRole = keyof typeof letters

/** Who may do what at which levels; the first rule that holds counts. */
const rules: CodeTable<readonly RoleRule<ReviewRole>[]> = {
  Edited: [
    ['Manager', [11, 12, 15, 16]],
    ['Expert', [7, 8, 11, 12, 14]],
    ['Operator', [2, 3, 4, 7, 8, 10]],
    ['User', [2, 3, 4, 6]],
  ],
  Deleted: [
    ['User', [3, 4, 6]],
    ['Operator', [2, 3, 4, 6, 7, 8, 10]],
    ['Expert', [7, 8, 10, 11, 12, 14]],
    ['Manager', [11, 12, 14]],
  ],
  Returned: [
    ['Operator', [2, 3, 4, 7, 8, 10]],
    ['Expert', [7, 8, 11, 12, 14]],
    ['Manager', [11, 12, 15, 16]],
  ],
  Approved: [
    ['Manager', [11, 12]],
    ['Expert', [7, 8, 14]],
    ['Operator', [2, 3, 4, 10]],
    ['User', [6]],
  ],
}

/**
 * The role in which a user may take an action on a report, or null. `subject` is what the right codes of its
 * kind begin with, as "Surface_Rain". The server has the last word.
 */
export const hasReportAccess = (
  user: Reviewer | null | undefined,
  report: ReviewedRecord | null | undefined,
  subject: string,
  action: string,
): ReviewRole | null => actingRole(user, report, subject, letters, lookUp(rules, action))
