/*
 * Builds the question forms about the parties, people and workshop of a well project. `contractOf`
 * takes the field name of a party and returns the parts that its contract questions share, and the
 * three party forms spread those parts under their own keys. The answer `none` to the party
 * question hides everything that depends on it, so that question itself carries no such condition.
 * The workshop and person forms are functions, since their labels need a title and the person form
 * also offers details of the user.
 */
import { identity } from '@/accounts/record/identityQuestions'
import { mobile_phone_valid } from '@/core/values/validators'
import type { UserRecord } from '@/core/values/userRecord'
import { remarksWithoutMarkup } from '@/reports/questions/siteQuestions'
import { choice, date, dateWithin, formOf, never, unless } from '@/ui/forms/questions'
import { words } from './words'

// Who takes part in the drilling or the test of a well.

const none = 'ندارد'

/** What is asked about the contract of a party, as long as there is one. */
function contractOf<Party extends string>(party: Party) {
  // `party` has to be the key of the party's question in the same form, because the condition
  // reads that answer. Only `none` hides the questions; an empty answer still shows them, and they
  // may be left blank.
  const isOptional = { shownWhen: unless(party, none), requiredWhen: never }
  // With `init` the calendar opens today and not at the start of the ten years. `keepsValue`
  // leaves a hidden date in the form, and `reportedAnswers` blanks it on the way out.
  const day = { ...date, ...dateWithin('years', 10), init: 'now', ...isOptional, keepsValue: true }
  return {
    detail: (label: string, longest = 60) => ({ ...words(label, 2, longest), ...isOptional }),
    contractDay: { ...day, label: 'تاریخ قرارداد' },
    letterDay: { ...day, label: 'تاریخ نامه ابلاغ قرارداد' },
  }
}

/**
 * The name passed here must stay equal to the `consultant` key below, although that question comes
 * after the plan and project.
 */
const consulting = contractOf('consultant')
/**
 * `until` names the field that ends the pair, so it has to change along with the key
 * `contract_letter_date`.
 */
export const ConsultantForm = formOf({
  plan_title: consulting.detail('عنوان طرح'),
  plan_number: consulting.detail('شماره طرح', 30),
  project_title: consulting.detail('عنوان پروژه'),
  project_number: consulting.detail('شماره پروژه', 30),
  contract_subject: consulting.detail('عنوان قرارداد'),
  consultant: { ...words('نام مشاور', 2, 60), options: [none] },
  contract_number: consulting.detail('شماره قرارداد', 30),
  contract_letter_number: consulting.detail('شماره نامه ابلاغ قرارداد', 30),
  contract_date: { ...consulting.contractDay, until: 'contract_letter_date' },
  contract_letter_date: consulting.letterDay,
})

/**
 * No length is passed for the numbers below, so they take the default of 60: a plan number of 45
 * characters fits here, but exceeds the 30 of the consultant's form.
 */
const contracting = contractOf('contractor')
export const ContractorForm = formOf({
  contractor: { ...words('نام پیمانکار', 2, 60), options: [none] },
  plan_title: contracting.detail('عنوان طرح'),
  plan_number: contracting.detail('شماره طرح'),
  project_title: contracting.detail('عنوان پروژه'),
  project_number: contracting.detail('شماره پروژه'),
  covenant_subject: contracting.detail('موضوع پیمان'),
  contract_number: contracting.detail('شماره قرارداد'),
  contract_letter_number: contracting.detail('شماره نامه ابلاغ قرارداد'),
  contract_date: { ...contracting.contractDay, until: 'contract_letter_date' },
  contract_letter_date: contracting.letterDay,
})

const associating = contractOf('association')
/** Nothing can be told about an association that has no name yet. */
const ofNamed = { shownWhen: unless('association', none, '') }
/**
 * `ofNamed` is spread after the detail because its `shownWhen` must replace the one from
 * `contractOf`, which hides only on `none`. The two dates don't take it, so they show even before
 * a name is given.
 */
export const AssociationForm = formOf({
  association: { ...words('نام انجمن', 2, 60), options: [none] },
  association_title: { ...associating.detail('عنوان قرارداد'), ...ofNamed },
  association_number: { ...associating.detail('شماره قرارداد'), ...ofNamed },
  association_letter_number: { ...associating.detail('شماره نامه ابلاغ قرارداد'), ...ofNamed },
  association_date: { ...associating.contractDay, until: 'association_letter_date' },
  association_letter_date: associating.letterDay,
})

const ratings = ['عالی', 'خوب', 'متوسط', 'ضعیف', 'غیرقابل قبول']
/**
 * The ratings are offered as options, but the length rules of `words` still apply to the answer.
 */
const rating = (label: string, shortest: number) => ({ ...words(label, shortest, 100), options: ratings })

/** How a workshop is kept. `BossType` is the title of its technical head, such as "سرحفار". */
export const WorkshopStatusForm = (BossType: string) =>
  formOf({
    safe_status: rating('وضعیت ایمنی کارگاه', 2),
    equipment_way: rating('وضعیت تجهیزات کارگاه', 1),
    boss_status: {
      ...rating(`وضعیت فنی ${BossType}`, 2),
      // The title is fixed when the form is built; an empty one leaves this question out for good.
      shownWhen: () => BossType !== '',
      requiredWhen: never,
    },
    worker_status: { ...rating('وضعیت فنی کارگران', 1), requiredWhen: never },
    description: remarksWithoutMarkup,
  })

const education = [
  'کمتر از سیکل',
  'سیکل',
  'دیپلم',
  'کاردانی',
  'کارشناسی',
  'کارشناسی ارشد',
  'دکتری',
  'فوق دکتری',
]

/** Somebody who works for the project, as `PersonType` says. It may be the user. */
export function ProjectPersonForm(PersonType: string, user?: UserRecord | null) {
  // Only the remarks stay when the name is `none`. While the name is still empty, the other
  // questions are shown.
  const exists = unless('full_name', none)
  // A missing first or last name leaves no stray space, and without a user the result is an empty
  // string.
  const ownName = [user?.first_name, user?.last_name].filter(Boolean).join(' ')
  // Drops missing details, so an empty `ownName` adds no blank option and a user without a phone
  // number gives an empty list.
  const known = (...details: unknown[]) => details.filter(Boolean).map(String)

  // The details of the user are read once, here. If the user changes later, the form has to be
  // built again to offer the new ones.
  return formOf({
    full_name: {
      ...words(`نام و نام خانوادگی ${PersonType}`, 2, 60),
      options: [none, ...known(ownName)],
    },
    code_melli: {
      ...identity.code_melli,
      options: known(user?.code_melli),
      shownWhen: exists,
    },
    education: choice('تحصیلات', education, exists),
    phone: {
      label: 'شماره تلفن همراه',
      inputmode: 'tel',
      options: known(user?.phone),
      shownWhen: exists,
      rules: { mobile_phone_valid },
    },
    address: {
      ...words('آدرس', 2, 100),
      options: known(user?.info?.work_address, user?.info?.residence_address),
      shownWhen: exists,
      requiredWhen: never,
    },
    description: { ...remarksWithoutMarkup, label: 'توضیحات و ملاحظات', rows: 4 },
  })
}
