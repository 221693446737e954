/*
 * Builds the form of a day's work for each role. `dayOfWork` turns a table of tasks into
 * questions, while the driver's form is written out by hand. Both begin with the kind of day, and
 * every other question is shown only on a working day and may be left blank. `roles` ties each
 * form to its route, and `isRole` guards the lookup by name.
 */
import type { RouteName } from '@/core/page/routeTo'
import { settings } from '@/core/values/settings'
import { maxLength, not_html_valid } from '@/core/values/validators'
import type { FormPlan } from '@/ui/forms/field'
import {
  answered,
  choice,
  formOf,
  longText,
  never,
  quantity,
  shortText,
  unless,
  type Condition,
  type Question,
} from '@/ui/forms/questions'
import { executiveTasks, meterTasks, qualityTasks, surfaceTasks, undergroundTasks, type Tasks } from './tasks'

type Answers = Record<string, string>

/** What kind of day it was. */
export const ActivityKinds = ['مامویت', 'حضور در امور', 'مرخصی', 'تعطیل کاری', 'تعطیل رسمی', 'گشت شبانه']

/**
 * The forms store this under `activity` or `select_option`, and their conditions must name the
 * same key, or the other questions would not follow the choice.
 */
const kindOfDay = (label: string) => ({ ...choice(label, ActivityKinds), isFinal: true })

/** Of a day of rest there is nothing more to tell. */
const isWorkday = (question: string): Condition<string> => unless(question, '', 'مرخصی', 'تعطیل رسمی')

/** A question for each task, and one for remarks on it where the role has such. */
function dayOfWork(label: string, tasks: Tasks, remarksEnding = ''): FormPlan<Answers> {
  const shownWhen = isWorkday('activity')
  const questions: Record<string, Question<string>> = { activity: kindOfDay(label) }
  for (const [name, task] of Object.entries(tasks)) {
    // Within the loop `label` is the task's and hides that of the day. The empty hint stands in
    // for tasks that bring none.
    const { label, hint } = typeof task === 'string' ? { label: task } : { hint: '', ...task }
    // A task with `rules` is already a whole question, such as a quantity. Any other becomes a
    // text of up to 60 characters.
    const asked = typeof task === 'object' && 'rules' in task ? task : shortText(label, 60)
    // The conditions come after the spread, so they override whatever the question brought along.
    questions[name] = { ...asked, info: hint ? [hint] : null, shownWhen, requiredWhen: never }
    if (!remarksEnding) continue
    const remarks = longText('توضیحات', 60, answered(name) as Condition<string>)
    // 'Repair' with the ending '_description' gives 'Repair_description', shown once `Repair` has
    // an answer.
    questions[name + remarksEnding] = { ...remarks, requiredWhen: never }
  }
  return formOf<string>(questions)
}

/**
 * Spread this before a question's own `rules`. Those replace the whole object rather than add to
 * it, so they must name `not_html_valid` again.
 */
const withoutMarkup = {
  shownWhen: isWorkday('select_option'),
  requiredWhen: never,
  rules: { not_html_valid },
}
const unknown = ['نامشخص']
const reading = (label: string, max: number, digits: number) => {
  // The rules are taken out first, because spreading `withoutMarkup` would overwrite them, and are
  // then merged back. `StartKM` thus takes '150' or 'نامشخص', but not '0', '12.345' with its three
  // decimals, or '10000000'.
  const { rules, ...question } = quantity(label, { min: 0.01, max, digits: [digits, 2] }, unknown)
  return { ...question, ...withoutMarkup, rules: { not_html_valid, ...rules } }
}

const driverDay = formOf<string>({
  select_option: kindOfDay('انتخاب گزینه'),
  StartKM: reading('کیلومتر شروع ماموریت', 9_999_999, 7),
  EndKM: reading('کیلومتر پایان ماموریت', 9_999_999, 7),
  StopRate: reading('میزان توقف', 100, 4),
  Expert_name: {
    ...withoutMarkup,
    label: 'نام کارشناس همراه',
    type: 'select',
    options: settings.ridingExperts,
  },
  ReplacementReason: { ...withoutMarkup, label: 'دلیل تعویض وسیله نقلیه', type: 'textarea' },
  Driver: { ...withoutMarkup, label: 'نام راننده', rules: { maxLength: maxLength(60), not_html_valid } },
  plate: { ...withoutMarkup, label: 'پلاک خودرو', rules: { maxLength: maxLength(60), not_html_valid } },
})

interface Role {
  /** Stands before the day in the title. */
  title: string
  /**
   * Holds the empty answers, the rules and the fields that follow from a set of answers.
   */
  questions: FormPlan<Answers>
}

/** Those whose days are recorded, by the routes that open their form. */
export const roles = {
  conservation_performance_meter: {
    title: 'عملکرد کارشناس کنتور',
    questions: dayOfWork('نوع فعالیت', meterTasks, '_description'),
  },
  conservation_performance_quality: {
    title: 'عملکرد کارشناس کیفی',
    questions: dayOfWork('نوع فعالیت', qualityTasks, '_desc'),
  },
  conservation_performance_underground: {
    title: 'عملکرد کارشناس زیرزمینی',
    questions: dayOfWork('نوع فعالیت', undergroundTasks, '_description'),
  },
  conservation_performance_surface: {
    title: 'عملکرد کارشناس سطحی',
    questions: dayOfWork('نوع فعالیت', surfaceTasks, '_description'),
  },
  conservation_performance_office: {
    title: 'عملکرد کارشناس دفتری',
    questions: dayOfWork('شرح فعالیت', {}),
  },
  conservation_performance_executive: {
    title: 'عملکرد کارشناس اجرائیات',
    questions: dayOfWork('شرح فعالیت', executiveTasks),
  },
  conservation_performance_driver: { title: 'عملکرد راننده', questions: driverDay },
} as const satisfies Partial<Record<RouteName, Role>>

/**
 * Follows the keys of `roles`, so a new entry there is a role at once, but its key must be a
 * route's name.
 */
export type RoleName = keyof typeof roles

/** A role named by an address, which anybody can write. */
export const isRole = (name: unknown): name is RoleName =>
  typeof name === 'string' && Object.hasOwn(roles, name)
