import { toValue, type MaybeRefOrGetter } from 'vue'
import type { Rules } from '@/core/values/validators'
import { computedFields, offerDefinitions, type KnownFields } from './fieldDefinition'
import { useForm, type FormSettings } from './useForm'

interface Settings<
  Data extends object,
  Options extends object,
  Fields,
  Source extends object,
> extends FormSettings<Data, Source> {
  /** Every field with its empty value. */
  FormData: Data
  /** Works out the definitions from the data and the options, and from nothing else. */
  computeSwv: (data: NoInfer<Data>, options: NoInfer<Options>) => KnownFields<Fields, Data>
  /** What the definitions need from outside the form. */
  FormOptions?: MaybeRefOrGetter<Options>
  rules?: Rules<NoInfer<Data>>
  /** Fields that keep their value while they are hidden. */
  notResetFields?: readonly (keyof NoInfer<Data>)[]
  /** Called with the data after every change of it. */
  AfterFormDataChanged?: (data: NoInfer<Data>) => void
  emit?: (event: 'FormStatusChanged', valid: boolean) => void
}

/**
 * A form whose definitions come from a pure function, so that records are printed from the same definitions.
 * It is drawn in their order, and a field without `VIf` is hidden.
 */
export function DataFormMixin<
  Data extends object,
  const Fields,
  Options extends object = object,
  Source extends object = object,
>({
  FormData,
  computeSwv,
  FormOptions,
  rules = {},
  notResetFields,
  AfterFormDataChanged,
  emit,
  ...settings
}: Settings<Data, Options, Fields, Source>) {
  const fieldsAfter = (data: Data) =>
    computedFields(computeSwv(data, toValue(FormOptions) ?? ({} as Options)), notResetFields)
  return offerDefinitions(
    useForm(
      { empty: FormData, fieldsAfter, rules },
      {
        ...settings,
        changed: AfterFormDataChanged,
        judged: valid => emit?.('FormStatusChanged', valid),
      },
    ),
  )
}
