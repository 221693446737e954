/*
 * Holds the rules of the fuller registration form and translates such a form into the field names
 * of an account. The presence of melli tells the two kinds of form apart, even when it is empty.
 */
import { lookUp } from '@/core/tables/codeTable'
import {
  code_melli_valid,
  maxLength,
  minLength,
  mobile_phone_valid,
  not_html_valid,
  number_valid,
  persian_letter_valid,
  required,
  type Rules,
} from '@/core/values/validators'
import type { Form } from '../form'

const name = { required, persian_letter_valid, minLength: minLength(2), maxLength: maxLength(60) }
const genders = { 0: 'زن', 1: 'مرد' }

export const trialRules: Rules<Form> = {
  first_name: name,
  last_name: name,
  melli: { required, code_melli_valid },
  gender: { required },
  phone: { required, mobile_phone_valid },
  state: { required, number_valid: number_valid(false, 1, 31, 2, 0) },
  rule: { required, not_html_valid, maxLength: maxLength(40) },
  post: { required, not_html_valid, maxLength: maxLength(80) },
}

/** The fuller registration has names of its own for what an account holds, and no company. */
export const isTrialForm = (form: Form) => 'melli' in form

/**
 * Fields not named here pass through unchanged. Without a username, melli becomes the name to sign
 * in with; an unknown gender becomes an empty text. The company is derived from the state by
 * adding a 0, so '11' gives '110'.
 */
export const accountFormOf = ({ melli = '', username, gender, birth_date = '', ...form }: Form): Form => ({
  ...form,
  code_melli: melli,
  username: username || melli,
  gender: lookUp(genders, gender) ?? '',
  date_birth: birth_date,
  company: `${form.state}0`,
})
