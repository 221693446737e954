import { newPassword, repeatedPassword } from '@/accounts/passwords/passwordQuestions'
import { driver } from '@/accounts/record/driverQuestions'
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
  required,
  user_name_valid,
} from '@/core/values/validators'
import { carried, choice, formOf } from '@/ui/forms/questions'

const persianText = (longest: number) => ({
  persian_letter_valid,
  minLength: minLength(2),
  maxLength: maxLength(longest),
})

const identity = {
  first_name: { label: 'نام', autocomplete: 'given-name', rules: persianText(50) },
  last_name: { label: 'نام خانوادگی', autocomplete: 'family-name', rules: persianText(80) },
  code_melli: { label: 'کد ملی', inputmode: 'numeric', rules: { code_melli_valid } },
} as const

const postLabel = 'نقش کاربر در سامانه'
const post = {
  rule: {
    label: postLabel,
    placeholder: 'نقش کاربر در سامانه را انتخاب نمایید',
    searchable: true,
    rules: { not_html_valid, maxLength: maxLength(50) },
  },
  post: {
    ...carried,
    label: postLabel,
    rules: { required, not_html_valid, minLength: minLength(2), maxLength: maxLength(150) },
  },
  access: carried,
  username: {
    label: 'نام کاربری یا کد پرسنلی',
    info: ['در صورت نداشتن کد پرسنلی', 'شماره ملی خود را وارد نمایید'],
    inputmode: 'email',
    autocomplete: 'username',
    rules: { user_name_valid },
  },
} as const

interface Workplace {
  state: string
  company: string
}

/** A company stays chosen when the province changes, but the list can no longer show it. */
function companyElsewhere({ state, company }: Workplace) {
  const isElsewhere = company !== '' && !(company in companiesIn(state))
  return isElsewhere ? { text: `${CompanyNames[company]} انتخاب شده است.` } : null
}

const whereabouts = {
  gender: { ...choice('جنسیت', ['مرد', 'زن']), rules: persianText(20) },
  phone: { label: 'شماره تلفن همراه', inputmode: 'tel', autocomplete: 'tel', rules: { mobile_phone_valid } },
  state: {
    label: 'نام استان',
    type: 'select',
    options: ProvinceNames,
    orders: provinceOrder,
    rules: { number_valid: number_valid(false, 1, 31, 2, 0) },
  },
  company: {
    label: 'نام شرکت یا سازمان مرتبط',
    type: 'select',
    options: ({ state }: Workplace) => companiesIn(state),
    warning: companyElsewhere,
    rules: { number_valid: number_valid(false, 10, 310, 3, 0) },
  },
} as const

const secret = {
  password: newPassword('گذرواژه'),
  password_confirmation: repeatedPassword('تکرار گذر واژه'),
}

/** In the order in which a failing form leads to what is wrong. */
export const registration = formOf({ ...identity, ...post, ...whereabouts, ...driver, ...secret })

/** The screen asks for the post once the company is known, since that decides on the posts. */
export const registrationOrder = Object.keys({
  ...identity,
  ...whereabouts,
  ...post,
  ...driver,
  ...secret,
})
