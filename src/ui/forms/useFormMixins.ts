import type { KnownFields } from './fieldDefinition'
import { plainForm } from './formEngine'
import { useForm, type FormSettings } from './useForm'

/** What a host gives to a form and hears from it, for `defineProps` and `defineEmits`. */
export interface FormProps {
  InitData?: object | null
}
export interface FormEvents {
  'tab-status': [valid: boolean]
}

interface Settings<Data extends object, Fields, Source extends object> extends FormSettings<Data, Source> {
  /** The definitions, worked out anew whenever something that they read changes. */
  SWV: (data: NoInfer<Data>) => KnownFields<Fields, Data>
  emit?: (event: 'tab-status', valid: boolean) => void
}

/**
 * A form that is drawn in the order of its data:
 *
 *     const form = FormMixins({ FormData: emptyVisit, SWV: visitFields, rules: visitRules, InitData, emit })
 *     defineExpose(form)
 *
 * and in the template `<FormFields :form />`, where slots take what is more than one input:
 *
 *     <template #start_time><StartStop v-bind="form.pair('start_time', 'stop_time', rainTimes)" /></template>
 */
export function FormMixins<Data extends object, const Fields, Source extends object = object>({
  SWV,
  emit,
  ...settings
}: Settings<Data, Fields, Source>) {
  return useForm(settings, {
    kind: plainForm,
    define: SWV,
    judged: valid => emit?.('tab-status', valid),
  })
}
