import { UserFormKey } from '@/core/account/userFields'
import { ValidationMessages } from '@/core/values/validationMessages'
import {
  failuresOf,
  lower_character_valid,
  maxLength,
  minLength,
  numeric_character_valid,
  required,
  special_character_valid,
  upper_character_valid,
  type Rules,
} from '@/core/values/validators'
import type { Form } from './form'
import { refuseFields } from './refusals'

const sameAsPassword = (value: unknown, form: Form) => value === form.password

/** Any password of a fitting length, typed twice. */
export const passwordRules: Rules<Form> = {
  password: { required, minLength: minLength(8), maxLength: maxLength(50) },
  password_confirmation: { required, sameAsPassword },
}

export const strongPasswordRules: Rules<Form> = {
  ...passwordRules,
  password: {
    ...passwordRules.password,
    lower_character_valid,
    upper_character_valid,
    numeric_character_valid,
    special_character_valid,
  },
}

/** Refuses a form that breaks its rules; tells the first failure of each field. */
export function checkForm(form: Form, rules: Rules<Form>) {
  const errors: Record<string, string> = {}
  for (const { $property, $validator } of failuresOf(form, rules)) {
    errors[$property] ??= [UserFormKey[$property], ValidationMessages[$validator]].filter(Boolean).join(': ')
  }
  if (Object.keys(errors).length) refuseFields(errors)
}
