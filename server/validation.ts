import { UserFormKey } from '@/accounts/record/userFields'
import type { CodeTable } from '@/core/tables/codeTable'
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
import type { FormPlan } from '@/ui/forms/field'
import { addRequiredRules } from '@/ui/forms/formEngine'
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
export function checkForm(form: Form, rules: Rules<Form>, labels: CodeTable = UserFormKey) {
  const errors: Record<string, string> = {}
  for (const { $property, $validator } of failuresOf(form, rules)) {
    errors[$property] ??= [labels[$property], ValidationMessages[$validator]].filter(Boolean).join(': ')
  }
  if (Object.keys(errors).length) refuseFields(errors)
}

/** The answers to the questions of one of the app's forms. Refuses what that form would not have sent. */
export function checkAnswers<Name extends string>(plan: FormPlan<Record<Name, string>>, form: Form) {
  const names = Object.keys(plan.empty) as Name[]
  const answers = Object.fromEntries(names.map(name => [name, form[name] ?? ''])) as Record<Name, string>
  const fields = plan.fieldsAfter(answers)
  const rules = addRequiredRules(answers, plan.rules, name => fields[name]?.required && fields[name].shown)
  const labels = Object.fromEntries(names.map(name => [name, fields[name]?.label ?? '']))
  checkForm(answers, rules as Rules<Form>, labels)
  return answers
}
