/*
 * Declares the questions about a person, the login, the post and the workplace as groups that a
 * form can combine. Most are constant; the companies offered and the warning beside them are
 * worked out from the chosen province and company.
 */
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
import { carried, choice } from '@/ui/forms/questions'
import { companiesIn, provinceOrder } from './places'

/**
 * Returns a new set of rules for each limit: persianText(50) takes 2 to 50 characters.
 */
export const persianText = (longest: number) => ({
  persian_letter_valid,
  minLength: minLength(2),
  maxLength: maxLength(longest),
})

export const identity = {
  first_name: { label: 'نام', autocomplete: 'given-name', rules: persianText(50) },
  last_name: { label: 'نام خانوادگی', autocomplete: 'family-name', rules: persianText(80) },
  code_melli: { label: 'کد ملی', inputmode: 'numeric', isGrouped: true, rules: { code_melli_valid } },
} as const

const postLabel = 'نقش کاربر در سامانه'
/**
 * The post is kept as its id in `rule` and as its name in `post`, so both share a label.
 */
export const post = {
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
} as const

export const login = {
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
  // With company '011', province '01' gives no warning, but '09' does, since the code doesn't
  // begin with it. An empty company never warns.
  const isElsewhere = company !== '' && !(company in companiesIn(state))
  return isElsewhere ? { text: `${CompanyNames[company]} انتخاب شده است.` } : null
}

/**
 * The minimum of two characters just admits زن.
 */
export const gender = { ...choice('جنسیت', ['مرد', 'زن']), rules: persianText(20) }

export const phone = {
  label: 'شماره تلفن همراه',
  inputmode: 'tel',
  autocomplete: 'tel',
  rules: { mobile_phone_valid },
} as const

/**
 * The provinces need an explicit order: JavaScript lists keys such as '10' before '01', whatever
 * order they were written in.
 */
export const workplace = {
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
    // Worked out from the current province; without one the list is empty.
    options: ({ state }: Workplace) => companiesIn(state),
    warning: companyElsewhere,
    rules: { number_valid: number_valid(false, 10, 310, 3, 0) },
  },
} as const
