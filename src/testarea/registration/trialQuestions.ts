/*
 * Describes the registration form: for every question its label, its rules and the answers after
 * which it is shown. Small builders at the top return pieces of a question, which the form spreads
 * together; where two pieces have the same key, the later one wins. Much depends on the id of the
 * chosen post in rule: its beginning tells the unit and its third part the kind of post. These
 * conditions therefore rely on ids that carry a place, as in ABAF_12_D.
 */
import { identity } from '@/accounts/record/identityQuestions'
import { provinceOrder } from '@/accounts/record/places'
import { plate_valid } from '@/accounts/record/plate'
import type { CodeTable } from '@/core/tables/codeTable'
import { ProvinceNames } from '@/core/tables/provinces'
import { JalaliDate } from '@/core/values/dates'
import {
  datetime_valid,
  email,
  home_phone_valid,
  maxLength,
  minLength,
  mobile_phone_valid,
  not_html_valid,
  number_valid,
  numeric,
  or,
  persian_letter_valid,
  required,
  user_name_valid,
} from '@/core/values/validators'
import {
  answered,
  carried,
  choice,
  date,
  dateWithin,
  formOf,
  never,
  unless,
  when,
} from '@/ui/forms/questions'

export const GenderNames: CodeTable = { 0: 'زن', 1: 'مرد' }
const CarTypeNames: CodeTable = { 1: 'سواری', 2: 'پیکاپ', 3: 'وانت', 4: 'کامیون' }
/**
 * The codes rise with the degree, and studied compares them as numbers, so a new degree has to
 * keep that order.
 */
const EducationNames: CodeTable = {
  1: 'کمتر از سیکل',
  2: 'سیکل',
  3: 'دیپلم',
  4: 'کاردانی',
  5: 'کارشناسی',
  6: 'کارشناسی ارشد',
  7: 'دکتری',
  8: 'فوق دکتری',
}
const MilitaryNames: CodeTable = { 1: 'معافیت تحصیلی', 2: 'کارت پایان خدمت', 3: 'کارت معافیت', 4: 'سایر' }
const MaritalNames: CodeTable = { 0: 'مجرد', 1: 'متاهل' }
const EmploymentNames: CodeTable = { 1: 'کارمند رسمی', 2: 'کارمند قراردادی', 3: 'کارمند شرکتی' }

const CarNameSuggestions = ['سمند', 'پژو پارس', 'پژو 405', 'رانا', 'دنا', 'تندر 90', 'تیبا', 'شاهین']
const CarColourSuggestions = ['سفید', 'نقره ای', 'نوک مدادی', 'مشکی', 'بژ', 'قرمز']
/**
 * The separator is a Persian comma with a space after it. Two names with no space between them
 * would become one suggestion.
 */
const InsurerSuggestions =
  'ایران، آسیا، نوین، حکمت صبا، البرز، دانا، پارسیان، رازی، کار آفرین، سینا، ملت، حافظ، دی، سامان، ایران معین، پاسارگاد، معلم، میهن، ما، آرمان، آسماری، تعاون، سرمد، تجارت نو، امید، کوثر، خاورمیانه'.split(
    '، ',
  )

/**
 * The one answer that the conditions below need. It is empty until a post is chosen, and then none
 * of them holds.
 */
interface Post {
  rule: string
}

/** The letter in a post's id tells its kind: "D" drives, and "O" has a title that the user types. */
export const postLetter = (rule: string) => rule.split('_')[2] ?? ''
/**
 * ABAF_12_D splits into ABAF, 12 and D. A number at the end does no harm: RC_121003_E_1 still
 * gives E.
 */
const drives = ({ rule }: Post) => postLetter(rule) === 'D'
const namesItself = ({ rule }: Post) => postLetter(rule) === 'O'
/**
 * Compares beginnings, so a short unit takes in all that is below it: A holds for A_12_O as well
 * as for ABAF_12_D, while KP leaves out KM.
 */
const isIn =
  (...units: string[]) =>
  ({ rule }: Post) =>
    units.some(unit => rule.startsWith(unit))

/**
 * The last label also serves the posts that begin with USER, for which w_org is shown although no
 * case here names them.
 */
function workplaceLabel({ rule }: Post) {
  if (isIn('KG', 'UB', 'UC')({ rule })) return 'نام شرکت یا سازمان دولتی'
  if (isIn('UA')({ rule })) return 'نام دانشگاه'
  return isIn('KP')({ rule }) ? 'نام شرکت' : 'نام محل کار'
}

const optional = { requiredWhen: never } as const
const lengths = (longest: number) => ({ minLength: minLength(2), maxLength: maxLength(longest) })
/**
 * Sets no maxlength for the input itself, so fields that want one, such as w_org, add it beside
 * this.
 */
const persian = (longest: number) => ({ rules: { persian_letter_valid, ...lengths(longest) } })
/**
 * For texts that may have digits and signs, such as an address or "پژو 405", but no tags.
 */
const plain = (longest: number) => ({
  maxlength: longest,
  rules: { not_html_valid, ...lengths(longest) },
})
/**
 * Changes the keyboard and checks nothing. In driver_license the rules still come from plain.
 */
const digits = { inputmode: 'numeric' } as const
/**
 * An empty answer passes, so that optional fields can stay empty; whether an answer is needed is
 * settled by requiredWhen. With 0, 35 and 2, the answer 35 passes and 36 does not.
 */
const wholeNumber = (min: number, max: number, length: number) => ({
  ...digits,
  maxlength: length,
  rules: { number_valid: (value: string) => value === '' || number_valid(false, min, max, length, 0)(value) },
})
/**
 * One of the two rules is enough, so a mobile number also does for the home or the workplace.
 */
const anyPhone = {
  inputmode: 'tel',
  rules: { or: or(mobile_phone_valid, home_phone_valid) },
} as const
/**
 * The answer is a date alone while the rule is given a date with a time, so noon is added. An
 * empty answer has to pass first, since with the time added it would no longer be empty.
 */
const day = {
  ...date,
  rules: { datetime_valid: (value: string) => value === '' || datetime_valid(`${value} 12:00:00`) },
}
/**
 * Shared by the dates of birth and of the identity card. The latter also names birth_date as its
 * MinTime.
 */
const dayOfYouth = { ...day, ...dateWithin('years', 100, -15), init: -35 }
/**
 * Brings its own shownWhen, so the dates of insurance and licence appear for drivers without
 * saying so themselves. The starting dates add the name of their closing date in until.
 */
const term = (years: number) => ({
  ...day,
  ...dateWithin('years', years, years),
  init: 'now',
  shownWhen: drives,
})

/**
 * Lists the codes from the given one upwards: 6 gives 6, 7 and 8. An unanswered education is not
 * among them, so the questions that use it wait for an answer.
 */
const studied = (from: number) =>
  when('education', ...Object.keys(EducationNames).filter(code => Number(code) >= from))

/** The fuller record of a new account, in the order in which it is asked. */
export const trialRegistration = formOf({
  first_name: { label: 'نام', ...persian(40) },
  last_name: { label: 'نام خانوادگی', ...persian(60) },
  father: { label: 'نام پدر', ...optional, ...persian(40) },
  gender: choice('جنسیت', GenderNames),
  sh_sh: {
    label: 'شماره شناسنامه',
    ...digits,
    ...optional,
    rules: { numeric, maxLength: maxLength(10) },
  },
  melli: identity.code_melli,
  birth: { label: 'محل تولد', ...optional, ...persian(50) },
  birth_date: { ...dayOfYouth, label: 'تاریخ تولد' },
  issue: { label: 'محل صدور شناسنامه', ...optional, ...persian(50) },
  issue_date: { ...dayOfYouth, ...optional, label: 'تاریخ صدور شناسنامه', MinTime: 'birth_date' },
  phone: { label: 'شماره تلفن همراه', inputmode: 'tel', rules: { mobile_phone_valid } },
  tel: { label: 'شماره تلفن منزل', ...optional, ...anyPhone },
  state: { label: 'نام استان', type: 'select', options: ProvinceNames, orders: provinceOrder },
  rule: {
    label: 'نقش کاربر در سامانه',
    shownWhen: answered('state'),
    rules: { not_html_valid, maxLength: maxLength(40) },
  },
  // The title of the chosen post stands here unseen, whatever characters it has.
  post: {
    label: 'سمت یا پست شغلی',
    shownWhen: namesItself,
    keepsValue: true,
    rules: {
      required,
      // A title that came with the chosen post may have brackets, as "دانشجوی کارشناسی(ارشد)"
      // does, and the user could not correct it in a hidden field. The letters are therefore
      // checked just for posts with O, where "معلم (دبیر)" is refused. The required rule above
      // holds for both, so a missing choice of post is reported here.
      persian_letter_valid: (title: string, answers: Post) =>
        !namesItself(answers) || persian_letter_valid(title),
      ...lengths(80),
    },
  },
  employment: {
    ...choice('وضعیت اشتغال', EmploymentNames),
    ...optional,
    shownWhen: isIn('M', 'A'),
  },
  w_org: {
    ...persian(40),
    label: workplaceLabel,
    maxlength: 40,
    shownWhen: isIn('KG', 'UB', 'UC', 'UA', 'KP', 'US'),
  },
  job: {
    ...persian(40),
    label: 'شغل یا عنوان شغلی',
    maxlength: 40,
    // Matches the whole id and not just its beginning: KM_12_P and KH_12_U fit, also with a
    // further part at the end, but an id without a place does not.
    shownWhen: ({ rule }: Post) => /^(KM_\d+_P|KH_\d+_U)(_\w+)?$/.test(rule),
  },
  w_address: {
    ...plain(60),
    label: 'آدرس محل کار',
    shownWhen: isIn('RC', 'KG', 'KM', 'KH', 'UB', 'UC', 'UA', 'KP', 'US'),
  },
  w_phone: {
    ...anyPhone,
    label: 'تلفن محل کار',
    maxlength: 11,
    shownWhen: isIn('RC', 'KG', 'KM', 'KH', 'UB', 'UC', 'UA', 'KP', 'US'),
  },
  experience: {
    label: 'سابقه کار (بیمه) - سال',
    ...wholeNumber(0, 35, 2),
    ...optional,
    shownWhen: answered('rule'),
  },
  username: {
    label: 'نام کاربری یا کد پرسنلی',
    info: ['در صورت نداشتن کد پرسنلی', 'شماره ملی خود را وارد نمایید'],
    inputmode: 'email',
    ...optional,
    rules: {
      // The empty answer is let through first because the field is optional. A mobile number is
      // refused even where it would do as a user name.
      user_name_valid: (name: string) => name === '' || (user_name_valid(name) && !mobile_phone_valid(name)),
    },
  },
  car_type: { ...choice('نوع ماشین', CarTypeNames), shownWhen: drives },
  car_name: {
    ...plain(20),
    label: 'نام ماشین',
    // The suggestions are names of passenger cars, so the other types get none.
    options: ({ car_type }: { car_type: string }) => (car_type === '1' ? CarNameSuggestions : null),
    shownWhen: drives,
  },
  car_model: {
    label: 'مدل ماشین (سال تولید)',
    place: '1380',
    ...wholeNumber(1350, JalaliDate.of(new Date())?.year ?? 1405, 4),
    shownWhen: drives,
  },
  car_color: {
    ...persian(25),
    label: 'رنگ ماشین',
    maxlength: 25,
    options: CarColourSuggestions,
    shownWhen: drives,
  },
  car_tag: {
    label: 'پلاک ماشین',
    shownWhen: drives,
    rules: { plate_valid, numeric, maxLength: maxLength(9) },
  },
  car_insurance: {
    ...persian(40),
    label: 'شرکت بیمه گذار ماشین',
    maxlength: 40,
    datalist: InsurerSuggestions,
    shownWhen: drives,
  },
  insurance_number: { ...plain(25), label: 'شماره بیمه ماشین', shownWhen: drives },
  insurance_start: { ...term(1), label: 'تاریخ شروع بیمه', until: 'insurance_stop' },
  insurance_stop: { ...term(1), label: 'تاریخ خاتمه بیمه' },
  driver_license: { ...plain(25), ...digits, label: 'شماره گواهی نامه', shownWhen: drives },
  license_start: { ...term(10), label: 'تاریخ صدور گواهینامه رانندگی', until: 'license_stop' },
  license_stop: { ...term(10), label: 'تاریخ پایان اعتبار گواهینامه' },
  education: { ...choice('تحصیلات', EducationNames), ...optional },
  university: { ...plain(40), ...optional, label: 'دانشگاه محل تحصیل', shownWhen: studied(4) },
  field_study: {
    ...plain(40),
    ...optional,
    label: 'رشته تحصیلی',
    shownWhen: unless('education', '', '1', '2'),
  },
  thesis_topic: {
    ...plain(255),
    ...optional,
    // The question is shown from code 6 on, so the second label is left for 7 and 8.
    label: ({ education }: { education: string }) =>
      education === '6' ? 'موضوع پایان نامه' : 'موضوع رساله دکتری',
    type: 'textarea',
    shownWhen: studied(6),
  },
  graduation: {
    ...day,
    ...dateWithin('years', 50),
    ...optional,
    label: 'تاریخ اخذ مدرک',
    init: 'now',
    MinTime: 'birth_date',
    shownWhen: studied(3),
  },
  military: {
    ...choice('وضعیت نظام وظیفه', MilitaryNames),
    ...optional,
    shownWhen: when('gender', '1'),
  },
  marital: { ...choice('وضعیت تاهل', MaritalNames), ...optional },
  children: {
    label: 'تعداد فرزند',
    ...wholeNumber(0, 20, 2),
    ...optional,
    shownWhen: when('marital', '1'),
  },
  address: { ...plain(100), ...optional, label: 'آدرس محل سکونت' },
  email: {
    label: 'پست الکترونیکی',
    inputmode: 'email',
    maxlength: 60,
    ...optional,
    rules: { email },
  },
  // The server expects them from every registration. Who tries this one gets a password later.
  password: carried,
  password_confirmation: carried,
  description: { ...plain(255), ...optional, label: 'توضیحات', type: 'textarea' },
})
