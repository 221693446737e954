/*
 * Describes the registration form as plain data: its empty answers, the order on the screen, the
 * fields and the rules. registrationFields works the fields out from the answers it is given, so
 * its result holds for those answers and has to be made again when the province or the company
 * changes. The parts on the car and the licence come from driverFields and are merged into the
 * same tables.
 */
import { repeated, strongPassword, strongPasswordHelp } from '@/accounts/passwords/passwordRules'
import { driverFields, driverRules, emptyDriver } from '@/accounts/record/driverFields'
import { companiesIn, provinceOrder } from '@/accounts/record/places'
import { CompanyNames } from '@/core/tables/companies'
import { ProvinceNames } from '@/core/tables/provinces'
import {
  code_melli_valid,
  maxLength,
  minLength,
  mobile_phone_valid,
  not_html_valid,
  number_valid,
  persian_letter_valid,
  user_name_valid,
  type Rules,
} from '@/core/values/validators'
import type { FieldsOf } from '@/ui/forms/fieldDefinition'

/** In the order in which a failing form leads the user to what is wrong. */
export const emptyRegistration = {
  first_name: '',
  last_name: '',
  code_melli: '',
  rule: '',
  post: '',
  access: '',
  username: '',
  gender: '',
  phone: '',
  state: '',
  company: '',
  ...emptyDriver,
  password: '',
  password_confirmation: '',
}
/**
 * Follows the empty form, so a field added there is known to registrationFields and
 * registrationRules without a second list.
 */
type Registration = typeof emptyRegistration

/** In the order in which the screen shows them. */
export const registrationOrder = [
  'first_name',
  'last_name',
  'code_melli',
  'gender',
  'phone',
  'state',
  'company',
  'rule',
  'username',
  'car_type',
  'car_name',
  'car_model',
  'car_color',
  'car_tag',
  'car_insurance_company',
  'car_insurance_number',
  'car_insurance',
  'driver_license_number',
  'driver_license',
  'password',
  'password_confirmation',
]

/**
 * Spread first in a field, so what follows can replace its type, as gender and state do.
 */
const text = { type: 'text', VIf: true, required: true } as const
const newPassword = {
  ...text,
  type: 'password',
  inputmode: 'email',
  autocomplete: 'new-password',
} as const
/**
 * Shared by rule and post, so both go by the same label. The screen order lists rule alone.
 */
const post = { label: 'نقش کاربر در سامانه', required: true }

export function registrationFields(data: Registration) {
  const companies = companiesIn(data.state)
  // True when a company is chosen that the list of the present province lacks: '110' chosen under
  // province '11' stays when the province becomes '12', and the warning then names it. An empty
  // company doesn't count.
  const isElsewhere = data.company !== '' && !(data.company in companies)
  return {
    first_name: { ...text, label: 'نام', autocomplete: 'given-name' },
    last_name: { ...text, label: 'نام خانوادگی', autocomplete: 'family-name' },
    code_melli: { ...text, label: 'کد ملی', inputmode: 'numeric' },
    rule: post,
    post,
    username: {
      ...text,
      label: 'نام کاربری یا کد پرسنلی',
      info: ['در صورت نداشتن کد پرسنلی', 'شماره ملی خود را وارد نمایید'],
      inputmode: 'email',
      autocomplete: 'username',
    },
    gender: { ...text, label: 'جنسیت', type: 'checklist', options: ['مرد', 'زن'] },
    phone: { ...text, label: 'شماره تلفن همراه', inputmode: 'tel', autocomplete: 'tel' },
    state: { ...text, label: 'نام استان', type: 'select', options: ProvinceNames, orders: provinceOrder },
    company: {
      ...text,
      label: 'نام شرکت یا سازمان مرتبط',
      type: 'select',
      options: companies,
      // It stays chosen when the province changes, but the list can no longer show it.
      warning: isElsewhere ? { text: `${CompanyNames[data.company]} انتخاب شده است.` } : null,
    },
    ...driverFields(data),
    password: { ...newPassword, label: 'گذرواژه', info: strongPasswordHelp },
    password_confirmation: { ...newPassword, label: 'تکرار گذر واژه' },
  } satisfies FieldsOf<Registration>
}

const persianText = (longest: number) => ({
  persian_letter_valid,
  minLength: minLength(2),
  maxLength: maxLength(longest),
})

/**
 * The key of a rule is the name under which its failure is known, so renaming one changes what a
 * reader of the failures finds.
 */
export const registrationRules: Rules<Registration> = {
  first_name: persianText(50),
  last_name: persianText(80),
  code_melli: { code_melli_valid },
  rule: { not_html_valid, maxLength: maxLength(50) },
  post: { not_html_valid, minLength: minLength(2), maxLength: maxLength(150) },
  username: { user_name_valid },
  gender: persianText(20),
  phone: { mobile_phone_valid },
  state: { number_valid: number_valid(false, 1, 31, 2, 0) },
  company: { number_valid: number_valid(false, 10, 310, 3, 0) },
  ...driverRules,
  password: strongPassword,
  password_confirmation: repeated,
}
