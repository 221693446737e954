import { actingRole, isReviewed, isReviewer, type ReviewedRecord, type Reviewer } from './actingRole'
import { lookUp, mapTable, type CodeTable } from './codeTable'
import { ToneColors, type Tone } from './tones'

/** The review levels of census records, from the author's registration to the headquarters. */
const levels: CodeTable<readonly [label: string, tone: Tone]> = {
  1: ['حذف توسط کاربر', 'red'],
  2: ['حذف خودکار', 'red'],
  3: ['حذف توسط کنترلکننده', 'red'],
  5: ['برگشت توسط کنترلکننده', 'brown'],
  10: ['ثبت توسط کاربر', 'purple'],
  11: ['تایید توسط کاربر', 'green'],
  12: ['ویرایش توسط کاربر', 'blue'],
  15: ['برگشت توسط ناظر', 'brown'],
  16: ['برگشت توسط ناظر صحرایی', 'brown'],
  17: ['تمدید خودکار برای بررسی کنترلکننده', 'purple'],
  20: ['تایید توسط کنترل کننده', 'green'],
  21: ['تایید خودکار کنترل کننده', 'green'],
  22: ['ویرایش توسط کنترل کننده', 'blue'],
  24: ['انتخاب برای بازدید میدانی', 'purple'],
  25: ['تمدید زمان برای بازدید میدانی', 'purple'],
  28: ['برگشت توسط کارشناس مطالعات', 'brown'],
  30: ['تایید دفتری توسط ناظر', 'green'],
  31: ['تایید خودکار دفتری ناظر', 'green'],
  32: ['ویرایش دفتری توسط ناظر', 'blue'],
  33: ['تایید صحرایی توسط ناظر', 'green'],
  34: ['تایید خودکار صحرایی توسط ناظر', 'green'],
  35: ['ویرایش صحرایی توسط ناظر', 'blue'],
  37: ['برگشت توسط کارشناس حفاظت', 'brown'],
  40: ['تایید توسط کارشناس مطالعات', 'green'],
  41: ['تایید خودکار کارشناس مطالعات', 'green'],
  42: ['ویرایش توسط کارشناس مطالعات', 'blue'],
  45: ['برگشت توسط رییس گروه', 'brown'],
  48: ['تایید توسط کارشناس حفاظت', 'green'],
  49: ['تایید خودکار توسط کارشناس حفاظت', 'green'],
  50: ['ویرایش توسط کارشناس حفاظت', 'blue'],
  53: ['برگشت توسط کارشناس ستاد', 'brown'],
  56: ['تایید توسط رییس گروه', 'green'],
  57: ['تایید خودکار توسط رییس گروه', 'green'],
  58: ['ویرایش توسط رییس گروه', 'blue'],
  61: ['تایید توسط کارشناس ستاد', 'green'],
  62: ['تایید خودکار توسط کارشناس ستاد', 'green'],
  63: ['ویرایش و تایید توسط کارشناس ستاد', 'blue'],
}

export const ReportLevelLabels = mapTable(levels, ([label]) => label)
export const ReportLevelTones = mapTable(levels, ([, tone]) => tone)
export const ReportLevelColors = mapTable(levels, ([, tone]) => ToneColors[tone])

/** The levels at which each role is the next to act; 61 and above end the review. */
export const LevelGroups = {
  User: [5],
  Control: [10, 11, 12, 15, 16, 17],
  Supervisor: [20, 21, 22, 28],
  FieldSupervisor: [24, 25],
  Study: [30, 31, 32, 33, 34, 35, 37],
  Protection: [40, 41, 42, 45],
  Manager: [48, 49, 50, 53],
  Admin: [56, 57, 58],
  /** Levels that tell of a return or a deletion, whoever acts next. */
  returned: [5, 15, 16, 28, 37, 45, 53],
  deleted: [1, 2, 3],
} as const satisfies Record<string, readonly number[]>

type LevelGroup = keyof typeof LevelGroups

/** Each role and the letter of the right that gives it; an author is "User" without any right. */
const RoleLetters = {
  Admin: 'W',
  Manager: 'P',
  Protection: 'H',
  Study: 'A',
  Supervisor: 'N',
  Control: 'S',
  User: null,
} as const

export type WorkflowRole = keyof typeof RoleLetters

type ActionRule = readonly [role: WorkflowRole, group: LevelGroup]

/** Who may take an action: the first rule whose role the user holds, at a level of its group. */
const ActionRules: CodeTable<readonly ActionRule[]> = {
  Edited: [
    ['Admin', 'Admin'],
    ['Manager', 'Manager'],
    ['Protection', 'Protection'],
    ['Study', 'Study'],
    ['Supervisor', 'Supervisor'],
    ['Control', 'Control'],
    ['User', 'User'],
  ],
  Deleted: [
    ['User', 'User'],
    ['Control', 'Supervisor'], // what a controller has passed on, until the supervisor acts
  ],
  Returned: [
    ['Control', 'Control'],
    ['Supervisor', 'Supervisor'],
    ['Supervisor', 'FieldSupervisor'],
    ['Study', 'Study'],
    ['Protection', 'Protection'],
    ['Manager', 'Manager'],
    ['Admin', 'Admin'],
  ],
  Approved: [
    ['Admin', 'Admin'],
    ['Manager', 'Manager'],
    ['Protection', 'Protection'],
    ['Study', 'Study'],
    ['Supervisor', 'FieldSupervisor'],
    ['Supervisor', 'Supervisor'],
    ['Control', 'Control'],
    ['User', 'User'],
  ],
  Filed: [['Supervisor', 'FieldSupervisor']],
}

/**
 * The role in which a user may take an action on a census record, or null. `subject` is what the right codes of
 * its kind begin with, as "Amar_Well". The server has the last word.
 */
export function reportActionRole(
  user: Reviewer | null | undefined,
  record: ReviewedRecord,
  subject: string,
  action: string,
): WorkflowRole | null {
  const rules = lookUp(ActionRules, action)?.map(([role, group]) => [role, LevelGroups[group]] as const)
  return actingRole(user, record, subject, RoleLetters, rules)
}

/** Where the list of sent records files a census record for this user. */
export function reportTaskKind(user: Reviewer | null | undefined, record: ReviewedRecord, subject: string) {
  if (!isReviewer(user) || !isReviewed(record) || !subject) return null
  if (reportActionRole(user, record, subject, 'Approved')) return 'task' // whose turn it is may approve
  if (isIn('returned', record)) return 'return'
  return isIn('deleted', record) ? 'delete' : 'other'
}

const isIn = (group: LevelGroup, { lvl }: ReviewedRecord) =>
  LevelGroups[group].some(level => level === Number(lvl))
