import type { Rules } from '@/core/values/validators'
import { offerDefinitions, plainFields, type KnownFields } from './fieldDefinition'
import { asTheyAre } from './formEngine'
import { useForm, type FormSettings } from './useForm'

interface Settings<Data extends object, Fields, Source extends object> extends FormSettings<Data, Source> {
  /** Every field with its empty value. */
  FormData: Data
  /** The definitions, worked out anew whenever something that they read changes. */
  SWV: (data: NoInfer<Data>) => KnownFields<Fields, Data>
  rules?: Rules<NoInfer<Data>>
  emit?: (event: 'tab-status', valid: boolean) => void
}

/**
 * A form that states its data, definitions and rules apart, and is drawn in the order of its data. Its values may be
 * of any kind. A new form is rather one table of questions: `useForm(formOf({ … }))`.
 */
export function FormMixins<Data extends object, const Fields, Source extends object = object>({
  FormData,
  SWV,
  rules = {},
  emit,
  ...settings
}: Settings<Data, Fields, Source>) {
  const plan = { empty: FormData, fieldsAfter: (data: Data) => plainFields(data, SWV(data)), rules }
  return offerDefinitions(
    useForm(plan, { ...settings, intake: asTheyAre, judged: valid => emit?.('tab-status', valid) }),
  )
}
