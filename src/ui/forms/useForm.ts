import {
  computed,
  onBeforeMount,
  onMounted,
  reactive,
  ref,
  shallowReactive,
  toValue,
  watch,
  type Component,
  type MaybeRefOrGetter,
} from 'vue'
import { scrollAndFlash } from '@/core/page/scrollAndFlash'
import { Toast } from '@/core/page/toast'
import { randomId } from '@/core/values/ids'
import { pickKeys } from '@/core/values/records'
import { ValidationMessages } from '@/core/values/validationMessages'
import { failuresOf, required } from '@/core/values/validators'
import type { FieldName, FieldsOf, FormPlan } from './field'
import { formControls } from './formControls'
import {
  addRequiredRules,
  asTexts,
  fieldNamesOf,
  fieldsToEmpty,
  fillFromRecord,
  messageOfEachField,
  reuseUnchangedFields,
  takesBack,
  type Intake,
} from './formEngine'

/** What a host gives to a form and hears from it, for `defineProps` and `defineEmits`. */
export interface FormProps {
  InitData?: object | null
}
export interface FormEvents {
  'tab-status': [valid: boolean]
}

/** The answers of a form as they stand, with all that another one needs to go on with them. */
export type FormDraft<Data extends object> = Partial<Data> & {
  past?: {
    /** The questions that the user has answered. */
    answered: readonly string[]
    /** What the hidden ones have back once they are asked again. */
    hidden: readonly (readonly [question: string, answer: unknown])[]
  }
}

export interface FormSettings<Data extends object, Source extends object = object> {
  /** The record to start from; `MyData` takes its place where the host gives none. */
  InitData?: Source | null
  MyData?: Source | null
  /** Answers of the same form, to go on with. Other than in a record, an empty one counts, too. */
  answers?: FormDraft<Data> | null
  /** The first value of a field where the record's own doesn't fit. */
  getInitData?: (field: FieldName<Data>, record: Source) => unknown
  /** The caption of a field that has none of its own. */
  getLabel?: (field: FieldName<Data>) => string | undefined
  /** Further controls, by the name that a field's `component` calls them. */
  Elements?: Record<string, Component>
  /** The time that stands for now in the bounds of dates. */
  BaseTime?: MaybeRefOrGetter<string | undefined>
  /** While options are on their way no field is emptied, since its condition may rest on them. */
  loading?: MaybeRefOrGetter<boolean>
}

export interface FormListeners<Data extends object> {
  /** Hears of every change of the data. */
  changed?: (data: Data) => void
  /** The same from the user's first answer on, with what `answers` of another form take. */
  drafted?: (draft: FormDraft<Data>) => void
  /** Hears whether the form is valid: at once, and whenever that changes. */
  judged?: (valid: boolean) => void
}

/**
 * A form that people fill in, from its questions:
 *
 *     const form = useForm(stationVisit, { InitData })
 *     defineExpose(form)
 *
 * and in the template `<FormFields :form />`. Slots take what is more than one input.
 */
export function useForm<Data extends object, Source extends object>(
  { empty, fieldsAfter, rules }: FormPlan<Data>,
  {
    changed,
    drafted,
    judged,
    intake = asTexts,
    ...settings
  }: FormSettings<Data, Source> & FormListeners<Data> & { intake?: Intake } = {},
) {
  type Name = FieldName<Data>

  const ID = randomId(5)
  const record = settings.InitData ?? settings.MyData
  const FormData = reactive({
    ...fillFromRecord(empty, record, intake, settings.getInitData),
    ...pickKeys(settings.answers, fieldNamesOf(empty)),
  }) as Data

  const fields = computed<FieldsOf<Data>>(former => reuseUnchangedFields(former, fieldsAfter(FormData)))
  const order = computed(() => fieldNamesOf(fields.value) as Name[])
  const everyRule = addRequiredRules(FormData, rules, name => {
    const field = fields.value[name]
    return field?.required && field.shown !== false
  })
  const failures = computed(() => failuresOf<Data>(FormData, everyRule))
  const messages = computed(() => messageOfEachField(failures.value))

  // A form counts as valid once its screen stands, also in a tab whose fields nobody has seen yet.
  const isMounted = ref(false)
  const isTabValid = computed(() => isMounted.value && !failures.value.length)
  onMounted(() => (isMounted.value = true))
  if (judged) watch(isTabValid, judged, { immediate: true })

  const leftovers = computed(() => (toValue(settings.loading) ? [] : fieldsToEmpty(FormData, fields.value)))
  /** What hidden questions have back once they are asked again: one wrong tap may have hidden much. */
  const hidden = shallowReactive(new Map(settings.answers?.past?.hidden) as Map<Name, Data[Name]>)
  function resetHiddenFields() {
    for (const name of leftovers.value) {
      hidden.set(name, FormData[name])
      FormData[name] = '' as Data[Name]
    }
  }

  const returning = computed(() =>
    [...hidden].filter(([name, answer]) => takesBack(fields.value[name] ?? {}, answer)),
  )
  function fillReturningFields() {
    for (const [name, answer] of returning.value) {
      FormData[name] ||= answer
      hidden.delete(name)
    }
  }

  /** Takes an answer back if it is one of these, also one that is hidden. */
  function withdraw(name: Name, answers: readonly unknown[]) {
    if (answers.includes(FormData[name])) FormData[name] = '' as Data[Name]
    if (answers.includes(hidden.get(name))) hidden.delete(name)
  }

  /** Begins anew with these answers. What was hidden until now doesn't return. */
  function restart(answers: Partial<Data> = empty) {
    hidden.clear()
    Object.assign(FormData, answers)
  }

  // What the form hands over may use what its script declares further down, so none of it runs before.
  onBeforeMount(() => {
    watch(leftovers, resetHiddenFields, { immediate: true })
    watch(returning, fillReturningFields)
    if (changed) watch(FormData, () => changed(FormData), { immediate: Boolean(record) })
    if (drafted) watch(FormData, () => answered.size && drafted(draft()))
  })

  /** Whether the form can be sent. If not, it leads the user to the first failing field. */
  function beforeSubmit() {
    const [first] = failures.value
    if (!first) return true
    const { $property: name, $validator } = first
    const caption = settings.getLabel?.(name) || fields.value[name]?.label || ''
    requestAnimationFrame(() => scrollAndFlash(ID + name)) // by then a tab that was just opened is drawn
    Toast.vesk('ErrMessage', caption, ValidationMessages[$validator] ?? '')
    return false
  }

  const answered = shallowReactive(new Set(settings.answers?.past?.answered) as Set<Name>)
  const controls = formControls<Data>({
    ID,
    FormData,
    fieldNamed: name => fields.value[name],
    errorOf: name => messages.value[name] ?? false,
    now: () => toValue(settings.BaseTime),
    answered: name => answered.add(name),
  })

  const draft = (): FormDraft<Data> => ({
    ...FormData,
    past: { answered: [...answered], hidden: [...hidden] },
  })

  return {
    ID,
    FormData,
    Elements: settings.Elements,
    beforeSubmit,
    resetHiddenFields,
    restart,
    withdraw,
    ...controls,
    /** Every field as it stands now. */
    get fields() {
      return fields.value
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
    /** Whether the user has answered anything, be it hidden for now. What the form fills in by itself doesn't count. */
    get isBegun() {
      return [...answered].some(name => required(FormData[name]) || required(hidden.get(name)))
    },
    get draft() {
      return draft()
    },
  }
}

/** A form as `FormFields` draws it and as its host reads it. */
export type Form<Data extends object> = ReturnType<typeof useForm<Data, object>>
