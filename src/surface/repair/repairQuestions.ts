/*
 * Builds the questions of a repair report from a few shared pieces. `party` makes the same five
 * questions for the contractor and the supervisor, and the form lays them out under flat names
 * such as `contractors_phone`. Two answers steer the rest: the type of a party brings up its
 * details, and the credit source brings up either the project or the budget row.
 */
import { home_phone_valid, maxLength, mobile_phone_valid, not_html_valid, or } from '@/core/values/validators'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { answered, choice, date, dateAndTime, dateWithin, formOf, never, when } from '@/ui/forms/questions'

const text = (length: number) => ({ rules: { not_html_valid, maxLength: maxLength(length) } })
/**
 * The length stands here twice, for the text box and for the rule, and both must change together.
 */
const story = { ...text(500), type: 'textarea', maxlength: 500 } as const
/**
 * `inputmode` merely suggests a keyboard; the rules are still those of a text of at most 30
 * characters.
 */
const code = { ...text(30), inputmode: 'numeric' } as const

/**
 * Both an option and the value that the name's label is compared with, so the two can't drift
 * apart.
 */
const person = 'شخص حقیقی'

/** Somebody who took part under a contract. `type` is the question that tells whether it was a person or a company. */
function party<Type extends string>(title: string, type: Type) {
  // Details appear once the type is answered and may then stay empty.
  const detail = { shownWhen: answered(type), requiredWhen: never }
  return {
    type: choice(`نوع ${title}`, [person, 'شرکت حقوقی']),
    name: {
      ...text(60),
      ...detail,
      // With شخص حقیقی the contractor's label asks for a first and last name, with any other
      // answer for a company's name.
      label: (answers: Record<Type, string>) =>
        answers[type] === person ? `نام و نام خانوادگی ${title}` : `نام شرکت ${title}`,
    },
    number: { ...code, ...detail, label: `شماره قرارداد ${title}` },
    date: { ...date, ...dateWithin('years', 5), ...detail, label: `تاریخ ابلاغ قرارداد ${title}` },
    phone: {
      ...detail,
      label: `شماره تماس ${title}`,
      inputmode: 'tel',
      rules: { or: or(home_phone_valid, mobile_phone_valid) },
    },
  } as const
}
/**
 * The second argument must be the key under which the form puts `contractor.type`, as the details
 * look up their condition there.
 */
const contractor = party('پیمانکار', 'contractors_type')
const supervisor = party('ناظر', 'supervisor_type')

const isProject = { shownWhen: when('credit_source', 'طرح'), requiredWhen: never }

/** What was mended at a station, by whom and out of which budget. */
export const repairOperation = formOf({
  problem_statement: { ...story, label: 'شرح مشکل' },
  actions_taken: { ...story, label: 'اقدامات انجام شده' },
  start_time: {
    ...dateAndTime,
    ...dateWithin('months', 12),
    label: 'زمان شروع عملیات',
    init: 'now',
    until: 'stop_time',
  },
  stop_time: { label: 'زمان خاتمه عملیات' },
  contractors_type: contractor.type,
  contractors_name: contractor.name,
  contractors_number: contractor.number,
  contractors_date: contractor.date,
  contractors_phone: contractor.phone,
  supervisor_type: supervisor.type,
  supervisor_name: supervisor.name,
  supervisor_number: supervisor.number,
  supervisor_date: supervisor.date,
  supervisor_phone: supervisor.phone,
  credit_source: { ...choice('محل تامین اعتبار', ['طرح', 'جاری']), requiredWhen: never },
  credit_name: { ...text(60), ...isProject, label: 'نام طرح' },
  credit_number: { ...code, ...isProject, label: 'شماره طرح' },
  credit_index: {
    ...code,
    label: 'ردیف تامین اعتبار',
    shownWhen: when('credit_source', 'جاری'),
    requiredWhen: never,
  },
  description: { ...remarksWithoutMarkup, label: 'توضیحات' },
})
