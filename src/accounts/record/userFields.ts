/*
 * Names the fields of an account and turns their stored values into what a screen shows.
 * UserFormKey holds the labels, and the lists of own and time fields split it into UserKey and
 * InfoKey. labelsFor gives replacements for a few of these labels, which useUserRecord lays over
 * its own copy. getValue looks for a value on the account, then in info, and passes it through the
 * formatter in texts if the field has one.
 */
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { CompanyNames } from '@/core/tables/companies'
import { ProvinceNames } from '@/core/tables/provinces'
import { JalaliDate } from '@/core/values/dates'
import { codeText } from '@/core/values/numbers'
import { pickKeys } from '@/core/values/records'
import { plateText } from '@/core/values/text'
import type { UserRecord } from '@/core/values/userRecord'

/** The fields of an account, in the order in which screens list them. */
export const UserFormKey: CodeTable = {
  first_name: 'نام',
  last_name: 'نام خانوادگی',
  code_melli: 'کد ملی',
  username: 'کد پرسنلی',
  father_name: 'نام پدر',
  date_birth: 'تاریخ تولد',
  place_birth: 'محل تولد',
  sh_sh: 'شماره شناسنامه',
  place_issue: 'محل صدور شناسنامه',
  date_issue: 'تاریخ صدور شناسنامه',
  phone: 'شماره تلفن همراه',
  state: 'نام استان',
  company: 'شرکت یا سازمان مرتبط',
  post: 'سمت در سامانه',
  education: 'تحصیلات',
  gender: 'جنسیت',
  university: 'دانشگاه محل تحصیل',
  field_study: 'رشته تحصیلی',
  thesis_topic: 'موضوع پایان نامه',
  date_graduation: 'تاریخ اخذ مدرک',
  military_service_status: 'وضعیت نظام وظیفه',
  marital_status: 'وضعیت تاهل',
  number_child: 'تعداد فرزند',
  residence_address: 'آدرس محل سکونت',
  home_number: 'شماره تلفن منزل',
  employment_status: 'وضعیت اشتغال',
  work_place: 'نام محل کار',
  job_title: 'عنوان شغلی',
  work_experience: 'سابقه بیمه',
  work_address: 'آدرس محل کار',
  work_phone: 'تلفن محل کار',
  car_type: 'نوع ماشین',
  car_name: 'نام ماشین',
  car_model: 'مدل ماشین',
  car_color: 'رنگ ماشین',
  car_tag: 'پلاک ماشین',
  car_insurance_company: 'شرکت بیمه کننده ماشین',
  car_insurance_number: 'شماره بیمه',
  car_insurance_start: 'تاریخ شروع بیمه',
  car_insurance_stop: 'تاریخ پایان بیمه',
  driver_license_number: 'شماره گواهینامه',
  driver_license_start: 'تاریخ اخذ گواهینامه',
  driver_license_stop: 'پایان اعتبار گواهینامه',
  email: 'پست الکترونیکی',
  description: 'توضیحات',
  created_at: 'تاریخ ثبتنام',
  updated_at: 'آخرین ویرایش',
  deleted_at: 'تاریخ غیرفعالی',
}

const timeFields = ['created_at', 'updated_at', 'deleted_at']
/**
 * The order here is the order of UserKey, so email follows username there although UserFormKey has
 * it near its end. A field that is added to UserFormKey but neither here nor to timeFields falls
 * into InfoKey.
 */
const ownFields = [
  'first_name',
  'last_name',
  'code_melli',
  'username',
  'email',
  'phone',
  'state',
  'company',
  'post',
  'education',
  'gender',
]

/** The fields that stand on the account itself. */
export const UserKey: CodeTable = {
  ...pickKeys(UserFormKey, ownFields),
  company: 'نام شرکت یا سازمان مرتبط',
}

/** The fields that stand in its `info`. */
export const InfoKey: CodeTable = pickKeys(
  UserFormKey,
  Object.keys(UserFormKey).filter(field => !ownFields.includes(field) && !timeFields.includes(field)),
)

/**
 * The keys must match the stored status letter by letter. A status that isn't listed, such as 'شغل
 * آزاد', gets the general label in labelsFor.
 */
const employerLabels: CodeTable = {
  دانشجو: 'نام دانشگاه',
  'عضو هیات علمی دانشگاه': 'نام دانشگاه',
  'کارمند رسمی دولت': 'نام ارگان یا سازمان دولتی',
  'کارمند قراردادی': 'نام ارگان یا سازمان دولتی',
  'کارمند شرکتی': 'نام شرکت',
}
const employees = ['کارمند شرکتی', 'کارمند رسمی دولت', 'کارمند قراردادی']
const doctors = ['دکتری', 'فوق دکتری']

/** The labels of `InfoKey` that read differently for this user. Without the field that decides, none is given. */
export function labelsFor({ education, info }: UserRecord): CodeTable {
  // Spreading a null, undefined or empty status adds no keys, so Object.assign in initUser leaves
  // the earlier labels as they are.
  const employment = info?.employment_status
  return {
    ...(employment && {
      work_place: lookUp(employerLabels, employment) ?? 'نام محل کار',
      job_title: employees.includes(String(employment)) ? 'سمت شغلی' : 'عنوان شغلی',
    }),
    ...(education && {
      thesis_topic: doctors.includes(education) ? 'موضوع رساله دکتری' : 'موضوع پایان نامه',
    }),
  }
}

type FieldValue = string | number

const date = (value: FieldValue) => JalaliDate.format(String(value))

/** How a field reads that isn't shown as it is stored. */
const texts: CodeTable<(value: FieldValue) => string> = {
  date_birth: date,
  date_issue: date,
  date_graduation: date,
  car_insurance_start: date,
  car_insurance_stop: date,
  driver_license_start: date,
  driver_license_stop: date,
  // Codes are brought to two digits for provinces and to three for companies before the search, so
  // company 10 is found as '010'.
  state: value => lookUp(ProvinceNames, codeText(value, 2)) ?? '',
  company: value => lookUp(CompanyNames, codeText(value, 3)) ?? '',
  car_tag: plateText,
}

/** What a screen shows of one field, wherever the account keeps it. */
export function getValue(field: string, user: UserRecord): FieldValue {
  // An empty text, null or 0 on the account gives way to info, and the result is an empty text if
  // info has nothing either.
  const own: Record<string, unknown> = { ...user }
  const value = (own[field] || user.info?.[field] || '') as FieldValue
  // The ?? keeps an empty text that a formatter returns, so the unknown company 999 shows as
  // nothing. A field without a formatter shows its stored value.
  return lookUp(texts, field)?.(value) ?? value
}
