/*
 * Builds the questions about a river's gauge and turns their answers into the record that is
 * posted. What is shown follows one chain: the water level decides whether there is water,
 * branch_number then decides how many branches ask for a method, and a branch gauged byMeter opens
 * the gauging questions, whose logger answers open further ones. The same predicates decide in
 * measurementRecord whether branch_data and molina_data are filled, so the form and the post stay
 * in step. The discharge itself is not worked out here but comes in as totals.
 */
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { toNumber } from '@/core/values/numbers'
import { pickKeys } from '@/core/values/records'
import { maxLength, not_html_valid } from '@/core/values/validators'
import { LevelArray, SoilArray } from '@/reports/questions/measuringCodes'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import {
  choice,
  dateAndTime,
  dateWithin,
  formOf,
  never,
  quantity,
  unless,
  when,
  type Question,
} from '@/ui/forms/questions'
import { byMeter, FlowMethod } from './branchQuestions'
import type { FlowTotals } from './riverFlow'

/**
 * As the water level, this code closes all that hangs on hasWater and opens soil_level instead.
 */
const dry = '10000013'
const otherReason = '10000030'
const seeRemarks = '10000011'

/** Into how many branches the river is split where it is measured. */
const BranchNumbers: CodeTable = {
  0: 'عدم اندازهگیری',
  ...Object.fromEntries([1, 2, 3, 4, 5, 6, 7, 8].map(number => [number, String(number)])),
}

/**
 * The order counts: measuredBranches takes the first branch_number keys, so '3' gives branch_1 to
 * branch_3. The list has to reach as far as the highest choice in BranchNumbers, since slice would
 * quietly return fewer.
 */
export const branchKeys = [
  'branch_1',
  'branch_2',
  'branch_3',
  'branch_4',
  'branch_5',
  'branch_6',
  'branch_7',
  'branch_8',
] as const
type BranchKey = (typeof branchKeys)[number]

type Branches = Record<BranchKey | 'water_level' | 'branch_number', string>

/**
 * An empty level is shut out along with the dry one, so nothing about the flow is asked before the
 * gauge is answered.
 */
export const hasWater = unless('water_level', '', dry)

/** The branches that are measured, as long as the gauge stands in water. */
export const measuredBranches = (answers: Omit<Branches, BranchKey>) =>
  hasWater(answers) ? branchKeys.slice(0, toNumber(answers.branch_number)) : []

/** Whether a current meter is at work. Its gauging takes long enough for the water to rise or fall meanwhile. */
const isGauged = (answers: Branches) => measuredBranches(answers).some(key => answers[key] === byMeter)

const branchMethod = (key: BranchKey, index: number): Question<keyof Branches> => ({
  ...choice('', FlowMethod, answers => measuredBranches(answers).includes(key)),
  // Has to follow the spread, to replace the empty label given to choice. The number is left out
  // for a single branch; otherwise index 0 reads as branch 1.
  label: ({ branch_number }) =>
    branch_number === '1' ? 'روش اندازهگیری دبی' : `روش اندازهگیری دبی شاخه ${index + 1}`,
})
/**
 * Object.fromEntries widens its keys to string; the cast brings the branch keys back for the type
 * of the whole form.
 */
const branchMethods = Object.fromEntries(
  branchKeys.map((key, index) => [key, branchMethod(key, index)]),
) as Record<BranchKey, Question<keyof Branches>>

const level = { min: -9999, max: 9999, digits: [4, 2] } as const
const recently = { ...dateAndTime, ...dateWithin('days', 10) } as const

type Gauged = Branches & Record<'logger_type' | 'logger_status', string>

/**
 * A water level found in LevelArray is a code and not a reading, so the levels at the start and
 * the end are not asked either.
 */
const isRead = (answers: Branches) => isGauged(answers) && !lookUp(LevelArray, answers.water_level)
/**
 * The texts must match the choices of logger_type letter for letter. Since isGauged is checked
 * too, a recorder that was chosen earlier counts for nothing once no measured branch uses a
 * current meter.
 */
const hasRecorder = (answers: Gauged) =>
  isGauged(answers) && ['دیتالاگر', 'لیمینگراف'].includes(answers.logger_type)
/**
 * Of the four states only this one opens the recorder's own levels and times.
 */
const hasRecord = (answers: Gauged) => hasRecorder(answers) && answers.logger_status === 'سالم و در حال کار'

/** What stands beside a gauging with a current meter: the gauge and its recorder, before and after. */
const gauging = {
  start_level: quantity('اشل شروع اندازهگیری', level, [], isRead),
  stop_level: quantity('اشل پایان اندازهگیری', level, [], isRead),
  start_time: { ...recently, label: 'زمان شروع اندازهگیری', until: 'stop_time', shownWhen: isGauged },
  stop_time: { label: 'زمان خاتمه اندازهگیری', shownWhen: isGauged },
  logger_type: choice('نوع دستگاه ثبات اشل', ['دیتالاگر', 'لیمینگراف', 'نامشخص', 'ندارد'], isGauged),
  logger_status: {
    ...choice(
      '',
      ['سالم و در حال کار', 'عدم دسترسی به دستگاه', 'نیازمند تعمیر', 'عدم ارتباط شناور با آب'],
      hasRecorder,
    ),
    label: ({ logger_type }: Gauged) => `وضعیت ${logger_type}`,
  },
  logger_start_level: {
    ...quantity('', level, [], hasRecord),
    label: ({ logger_type }: Gauged) => `عدد اشل ${logger_type} (شروع اندازهگیری)`,
  },
  logger_stop_level: {
    ...quantity('', level, [], hasRecord),
    label: ({ logger_type }: Gauged) => `عدد اشل ${logger_type} (پایان اندازهگیری)`,
  },
  logger_start_time: {
    ...recently,
    label: ({ logger_type }: Gauged) => `زمان ${logger_type} (شروع اندازهگیری)`,
    until: 'logger_stop_time',
    shownWhen: hasRecord,
  },
  logger_stop_time: {
    label: ({ logger_type }: Gauged) => `زمان ${logger_type} (پایان اندازهگیری)`,
    shownWhen: hasRecord,
  },
  raper_level: {
    label: 'ارتفاع رپر (متر)',
    inputmode: 'decimal',
    shownWhen: isGauged,
    requiredWhen: never,
    rules: { not_html_valid, maxLength: maxLength(20) },
  },
} as const

/** What is read at a hydrometry station, but for the discharge of its branches. */
export const measurementQuestions = formOf({
  water_level: quantity('اشل (سانتی متر)', level, LevelArray),
  soil_level: quantity('اشل خاک (سانتی متر)', { ...level, min: 0 }, SoilArray, when('water_level', dry)),
  flow_status: choice('نوع جریان', ['سیلابی', 'غیرسیلابی'], hasWater),
  longitudinal_slope: {
    ...quantity('شیب طولی رودخانه', { min: 0, max: 1, digits: [1, 3] }, [], hasWater),
    initially: '0.005',
  },
  branch_number: choice('تعداد شاخه یا انشعاب جریان', BranchNumbers, hasWater),
  ...branchMethods,
  ...gauging,
  description: {
    ...remarksWithoutMarkup,
    // Each code counts in one field only: otherReason in water_level, seeRemarks in soil_level. A
    // branch_number of '0' leaves no branch to measure and asks for remarks as well, while an
    // empty one does not.
    requiredWhen: ({ water_level, soil_level, branch_number }) =>
      water_level === otherReason || soil_level === seeRemarks || branch_number === '0',
  },
})

/**
 * Follows the form by itself, but a new question is posted only once measurementRecord or one of
 * its key lists names it.
 */
type Answers = typeof measurementQuestions.empty

/**
 * Matches the fields of gauging; a question added there must be added here too, or molina_data
 * goes out without its answer.
 */
const gaugingKeys = [
  'start_time',
  'stop_time',
  'start_level',
  'stop_level',
  'logger_type',
  'logger_status',
  'logger_start_level',
  'logger_stop_level',
  'logger_start_time',
  'logger_stop_time',
  'raper_level',
] as const

/** The measurement as it is posted: the branches and the gauging travel as texts of their own. */
export const measurementRecord = (answers: Answers, totals: FlowTotals) => ({
  water_level: answers.water_level,
  flow_status: answers.flow_status,
  soil_level: answers.soil_level,
  water_flow: totals.water_flow,
  water_width: totals.water_width,
  water_depth: totals.water_depth,
  description: answers.description,
  water_aria: totals.water_aria,
  water_speed: totals.water_speed,
  water_environment: totals.water_environment,
  water_radius: totals.water_radius,
  manning_coefficient: totals.manning_coefficient,
  branch_number: answers.branch_number,
  longitudinal_slope: answers.longitudinal_slope,
  branch_data: measuredBranches(answers).length ? JSON.stringify(pickKeys(answers, branchKeys)) : '',
  molina_data: isGauged(answers) ? JSON.stringify(pickKeys(answers, gaugingKeys)) : '',
})
