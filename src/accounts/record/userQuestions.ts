/*
 * Builds the form with which an account's record is filled in, by its user or by an administrator.
 * Small helpers make questions, which are gathered in groups such as person and work. A question
 * may carry conditions on other answers that decide whether it shows and how it is labelled.
 * userQuestions merges the groups, adjusts the duties and hands the result to formOf, while
 * userOrder merges the groups in another order for the screen.
 */
import {
  app_time_valid,
  email,
  home_phone_valid,
  maxLength,
  maxValue,
  minLength,
  minValue,
  mobile_phone_valid,
  not_html_valid,
  numeric,
  or,
} from '@/core/values/validators'
import { choice, date, dateWithin, formOf, never, rulesWhile, unless, when } from '@/ui/forms/questions'
import { driver } from './driverQuestions'
import { gender, identity, login, persianText, phone, post, workplace } from './identityQuestions'

const optional = { requiredWhen: never } as const

/**
 * The shortest length is 2 unless the caller says otherwise. The thesis asks for 4, so the two
 * letters of 'آب' fail there.
 */
const text = (label: string, longest: number, shortest = 2) =>
  ({
    ...optional,
    label,
    rules: { not_html_valid, minLength: minLength(shortest), maxLength: maxLength(longest) },
  }) as const
const tiles = (label: string, options: readonly string[], longest: number) =>
  ({ ...choice(label, options), ...optional, rules: persianText(longest) }) as const
/**
 * Both ends are allowed: with most at 20, the answers 0 and 20 pass and 21 fails.
 */
const count = (label: string, most: number) =>
  ({
    ...optional,
    label,
    inputmode: 'numeric',
    rules: { numeric, minValue: minValue(0), maxValue: maxValue(most) },
  }) as const

/** It outlives a look at answers that don't ask for it. */
const day = { ...date, ...optional, keepsValue: true, rules: { app_time_valid } } as const
const dayOfYouth = { ...day, ...dateWithin('years', 100, -15) } as const

/**
 * The empty text is listed too, so an education that isn't answered yet keeps the questions that
 * hang on it hidden. 'دیپلم' isn't listed and shows them.
 */
const hasStudied = unless('education', '', 'کمتر از سیکل', 'سیکل')
const hasWork = unless('employment_status', '', 'بیکار')

const officials = ['کارمند رسمی دولت', 'کارمند قراردادی']
const employees = [...officials, 'کارمند شرکتی']
interface Employment {
  employment_status: string
}
/**
 * Has to agree with employerLabels in userFields.ts, which labels the same field for display.
 * 'کارمند قراردادی' gives the label of a government office, and 'شغل آزاد' falls through to the
 * general one.
 */
function employerLabel({ employment_status }: Employment) {
  if (['دانشجو', 'عضو هیات علمی دانشگاه'].includes(employment_status)) return 'نام دانشگاه'
  if (officials.includes(employment_status)) return 'نام ارگان یا سازمان دولتی'
  return employment_status === 'کارمند شرکتی' ? 'نام شرکت' : 'نام محل کار'
}

const person = {
  first_name: identity.first_name,
  last_name: identity.last_name,
  father_name: { ...optional, label: 'نام پدر', rules: persianText(50) },
  code_melli: identity.code_melli,
  date_birth: { ...dayOfYouth, label: 'تاریخ تولد' },
  place_birth: text('محل تولد', 50),
} as const

const certificate = {
  sh_sh: {
    ...optional,
    label: 'شماره شناسنامه',
    inputmode: 'numeric',
    rules: { numeric, maxLength: maxLength(20) },
  },
  place_issue: text('محل صدور شناسنامه', 50),
  date_issue: { ...dayOfYouth, label: 'تاریخ صدور شناسنامه' },
} as const

/**
 * Questions open by degree: 'دیپلم' brings the field of study and the graduation date, 'کارشناسی'
 * adds the university and 'کارشناسی ارشد' the thesis. The graduation date keeps its value while
 * hidden, so rulesWhile holds its rule back then. Otherwise a wrong date that is out of sight
 * could still fail the form.
 */
const schooling = {
  education: tiles(
    'تحصیلات',
    ['کمتر از سیکل', 'سیکل', 'دیپلم', 'کاردانی', 'کارشناسی', 'کارشناسی ارشد', 'دکتری', 'فوق دکتری'],
    50,
  ),
  university: {
    ...text('دانشگاه محل تحصیل', 100),
    shownWhen: unless('education', '', 'کمتر از سیکل', 'سیکل', 'دیپلم'),
  },
  field_study: { ...text('رشته تحصیلی', 100), shownWhen: hasStudied },
  thesis_topic: {
    ...text('موضوع پایان نامه', 255, 4),
    // The question shows for three degrees, so the second label is seen for the two doctorates
    // alone.
    label: ({ education }: { education: string }) =>
      education === 'کارشناسی ارشد' ? 'موضوع پایان نامه' : 'موضوع رساله دکتری',
    shownWhen: when('education', 'کارشناسی ارشد', 'دکتری', 'فوق دکتری'),
  },
  date_graduation: {
    ...day,
    ...dateWithin('years', 100, 100),
    label: 'تاریخ اخذ مدرک',
    shownWhen: hasStudied,
    rules: rulesWhile(hasStudied, { app_time_valid }),
  },
} as const

const family = {
  gender,
  military_service_status: {
    ...tiles('وضعیت نظام وظیفه', ['معافیت تحصیلی', 'کارت پایان خدمت', 'کارت معافیت', 'سایر'], 40),
    shownWhen: when('gender', 'مرد'),
  },
  marital_status: tiles('وضعیت تاهل', ['مجرد', 'متاهل'], 20),
  number_child: { ...count('تعداد فرزند', 20), shownWhen: when('marital_status', 'متاهل') },
} as const

const contact = {
  residence_address: text('آدرس محل سکونت', 255),
  home_number: {
    ...optional,
    label: 'شماره تلفن منزل',
    inputmode: 'tel',
    rules: { home_phone_valid },
  },
  phone,
} as const

/**
 * A student is asked for work_place but not for job title, address or phone. The phone may be a
 * landline or a mobile, and fails under the name 'or' when neither rule accepts it.
 */
const work = {
  employment_status: tiles(
    'وضعیت اشتغال',
    ['بیکار', 'دانشجو', ...employees, 'عضو هیات علمی دانشگاه', 'شغل آزاد'],
    50,
  ),
  work_place: { ...text('', 100), label: employerLabel, shownWhen: hasWork },
  job_title: {
    ...text('', 100),
    label: ({ employment_status }: Employment) =>
      employees.includes(employment_status) ? 'سمت شغلی' : 'عنوان شغلی',
    shownWhen: when('employment_status', ...employees, 'شغل آزاد'),
  },
  work_experience: count('سابقه کار (بیمه) - سال', 50),
  work_address: {
    ...text('آدرس محل کار', 255),
    shownWhen: unless('employment_status', '', 'بیکار', 'دانشجو'),
  },
  work_phone: {
    ...optional,
    label: 'تلفن محل کار',
    inputmode: 'tel',
    shownWhen: unless('employment_status', '', 'بیکار', 'دانشجو'),
    rules: { or: or(home_phone_valid, mobile_phone_valid) },
  },
} as const

const description = {
  description: {
    ...optional,
    label: 'توضیحات',
    type: 'textarea',
    rows: 4,
    rules: { not_html_valid, maxLength: maxLength(255) },
  },
} as const
const mail = {
  email: {
    ...optional,
    label: 'پست الکترونیکی',
    inputmode: 'email',
    autocomplete: 'email',
    rules: { email },
  },
} as const

/**
 * A copy, so that driver itself, which registration uses too, keeps its own car_type.
 */
const car = { ...driver, car_type: { ...driver.car_type, type: 'checklist' } } as const

/** What users must tell of themselves, and an administrator may leave open. */
const ownDuties = ['code_melli', 'date_birth', 'education', 'gender', 'phone'] as const

/**
 * All that an account holds of its user, in the order in which a failing form leads to what is wrong. `isOwn` is for
 * users themselves. They can't change the name by which they sign in, unless it is missing or wrong.
 */
export function userQuestions(isOwn: boolean, isNameFixed: boolean) {
  const questions = {
    ...person,
    ...workplace, // before the post, which nobody can choose without a company
    ...post,
    ...certificate,
    ...schooling,
    ...family,
    ...contact,
    ...work,
    ...description,
    ...car,
    ...mail,
    username: { ...login.username, readonly: isNameFixed },
  }
  // Copies each duty and changes nothing but requiredWhen. Laid over questions, the copy replaces
  // the value but leaves the key where it stood, so the order of failures stays the same.
  const duties = ownDuties.map(name => [name, { ...questions[name], requiredWhen: () => isOwn }])
  return formOf({
    ...questions,
    ...(Object.fromEntries(duties) as Pick<typeof questions, (typeof ownDuties)[number]>),
  })
}

/** The screen asks for the post once the company is known, since that decides on the posts. */
export const userOrder = Object.keys({
  ...person,
  ...certificate,
  ...workplace,
  ...post,
  ...login,
  ...car,
  ...schooling,
  ...family,
  ...contact,
  ...work,
  ...mail,
  ...description,
})
