import {
  computed,
  onBeforeMount,
  onMounted,
  reactive,
  ref,
  toValue,
  watch,
  type Component,
  type MaybeRefOrGetter,
} from 'vue'
import { scrollAndFlash } from '@/core/page/scrollAndFlash'
import { Toast } from '@/core/page/toast'
import { randomId } from '@/core/values/ids'
import { ValidationMessages } from '@/core/values/validationMessages'
import { failuresOf, required, type Rules } from '@/core/values/validators'
import type { FieldName, FieldsOf } from './fieldDefinition'
import { formControls } from './formControls'
import {
  allRules,
  drawingOrder,
  fieldsToEmpty,
  filledFrom,
  messagesOf,
  reuseUnchanged,
  type FormKind,
} from './formEngine'

/** What a form states about itself, whichever front it is built on. */
export interface FormSettings<Data extends object, Source extends object = object> {
  /** Every field with its empty value. */
  FormData: Data
  /** The checks of each field. That a required field is filled needs no rule of its own. */
  rules?: Rules<NoInfer<Data>>
  /** The record to start from; `MyData` takes its place where the host gives none. */
  InitData?: Source | null
  MyData?: Source | null
  /** The first value of a field where the record's own doesn't fit. */
  getInitData?: (field: FieldName<Data>, record: Source) => unknown
  /** The caption of a field that has no definition. */
  getLabel?: (field: FieldName<Data>) => string | undefined
  /** Further controls, by the name that a definition's `component` calls them. */
  Elements?: Record<string, Component>
  /** The time that stands for now in the bounds of dates. */
  BaseTime?: MaybeRefOrGetter<string | undefined>
  /** While options are on their way no field is emptied, since its condition may rest on them. */
  loading?: MaybeRefOrGetter<boolean>
}

interface Front<Data extends object> {
  kind: FormKind
  define: (data: Data) => FieldsOf<Data>
  notResetFields?: readonly (keyof Data)[]
  changed?: (data: Data) => void
  judged: (valid: boolean) => void
}

/** The one engine behind `FormMixins` and `DataFormMixin`. */
export function useForm<Data extends object, Source extends object>(
  settings: FormSettings<Data, Source>,
  { kind, define, notResetFields, changed, judged }: Front<Data>,
) {
  type Field = FieldName<Data>

  const ID = randomId(5)
  const record = settings.InitData ?? settings.MyData
  const FormData = reactive(filledFrom(kind, settings.FormData, record, settings.getInitData)) as Data

  const definitions = computed<FieldsOf<Data>>(former => reuseUnchanged(former, define(FormData)))
  const rules = allRules(FormData, settings.rules ?? {}, field => {
    const definition = definitions.value[field]
    return definition?.required && !kind.isHidden(definition)
  })
  const order = computed(() => drawingOrder(kind, FormData, definitions.value))
  const failures = computed(() => failuresOf<Data>(FormData, rules))
  const messages = computed(() => messagesOf(failures.value))

  // A form counts as valid from its first drawing on.
  const isDrawn = ref(false)
  const isTabValid = computed(() => isDrawn.value && !failures.value.length)
  onMounted(() => (isDrawn.value = true))
  watch(isTabValid, judged, { immediate: true })

  const leftovers = computed(() =>
    toValue(settings.loading) ? [] : fieldsToEmpty(kind, FormData, definitions.value, notResetFields),
  )
  function resetHiddenFields() {
    for (const field of leftovers.value) FormData[field] = '' as Data[Field]
  }

  // What the form hands over may use what its script declares further down, so none of it runs before.
  onBeforeMount(() => {
    watch(leftovers, resetHiddenFields, { immediate: true })
    if (changed) watch(FormData, () => changed(FormData), { immediate: Boolean(record) })
  })

  /** Whether the form can be sent. If not, it leads the user to the first failing field. */
  function beforeSubmit() {
    const [first] = failures.value
    if (!first) return true
    const { $property: field, $validator } = first
    const caption = settings.getLabel?.(field) || definitions.value[field]?.label || ''
    requestAnimationFrame(() => scrollAndFlash(ID + field)) // by then a tab that was just opened is drawn
    Toast.vesk('ErrMessage', caption, ValidationMessages[$validator] ?? '')
    return false
  }

  const answered = new Set<Field>()
  const controls = formControls<Data>({
    ID,
    FormData,
    definitionOf: field => definitions.value[field],
    errorOf: field => messages.value[field] ?? false,
    now: () => toValue(settings.BaseTime),
    answered: name => answered.add(name),
  })

  return {
    ID,
    FormData,
    Elements: settings.Elements,
    beforeSubmit,
    resetHiddenFields,
    ...controls,
    get SWV() {
      return definitions.value
    },
    get order() {
      return order.value
    },
    get v$() {
      return { $invalid: failures.value.length > 0, $errors: failures.value }
    },
    get isTabValid() {
      return isTabValid.value
    },
    /** Whether the user has answered anything. What the form fills in by itself doesn't count. */
    get isBegun() {
      return [...answered].some(name => required(FormData[name]))
    },
  }
}

/** A form as `FormFields` draws it and as its host reads it. */
export type Form<Data extends object> = ReturnType<typeof useForm<Data, object>>
