import { failuresOf } from '@/core/values/validators'
import type { FormPlan } from '@/ui/forms/field'
import { addRequiredRules } from '@/ui/forms/formEngine'

/** For tests: how a form stands after some answers. */
export function after<Data extends Record<string, string>>(plan: FormPlan<Data>, answers: Partial<Data>) {
  const data = { ...plan.empty, ...answers }
  const fields = plan.fieldsAfter(data)
  const names = Object.keys(fields) as (keyof Data & string)[]
  const isAsked = (name: keyof Data & string) => fields[name]?.shown !== false
  const rules = addRequiredRules(data, plan.rules, name => isAsked(name) && fields[name]?.required)
  const failures = failuresOf<Data>(data, rules)
  return {
    fields,
    asked: names.filter(isAsked),
    required: names.filter(name => isAsked(name) && fields[name]?.required),
    /** The fields whose value is wrong, not those without one. */
    wrong: [...new Set(failures.map(({ $property }) => $property))].filter(name => data[name] !== ''),
  }
}
