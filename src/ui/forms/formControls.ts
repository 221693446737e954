import type { FieldDefinition, FieldName } from './fieldDefinition'
import type { StartStopOptions } from './timeRange'

/** What the controls of a form are made from, as it stands now. */
interface FormState<Data> {
  ID: string
  FormData: Data
  definitionOf: (field: FieldName<Data>) => FieldDefinition<FieldName<Data>> | undefined
  /** Whether the rules of a field fail, or the sentence that tells why. */
  errorOf: (field: FieldName<Data>) => boolean | string
  now: () => string | undefined
  /** Hears of every field that the user answers. */
  answered: (name: FieldName<Data>) => unknown
}

const noDefinition: FieldDefinition<never> = {}

/** What a form binds to the controls of its fields. */
export function formControls<Data extends object>({
  ID,
  FormData,
  definitionOf,
  errorOf,
  now,
  answered,
}: FormState<Data>) {
  type Field = FieldName<Data>

  const shown = { ...FormData }
  const drawings = new Map<Field, number>()

  /** A control reads its value once. One that the form itself writes later needs a new control to be seen. */
  function keyOf(name: Field) {
    if (FormData[name] !== shown[name]) drawings.set(name, (drawings.get(name) ?? 0) + 1)
    shown[name] = FormData[name]
    return `${name}-${drawings.get(name) ?? 0}`
  }
  function enter(name: Field, value: unknown) {
    answered(name)
    shown[name] = FormData[name] = value as Data[Field]
  }

  const valueOf = (name?: Field) => name && FormData[name]
  const timesFor = ({ MinTime, MaxTime }: FieldDefinition<Field>) => ({
    MinTime: valueOf(MinTime),
    MaxTime: valueOf(MaxTime),
    BaseTime: now(),
  })

  return {
    /** For one field: `<InputElement v-bind="form.field('depth')" />`. */
    field(name: Field) {
      const EData = definitionOf(name) ?? noDefinition
      return {
        key: keyOf(name),
        id: ID + name,
        EData,
        modelValue: FormData[name],
        Err: errorOf(name),
        'onUpdate:modelValue': (value: unknown) => enter(name, value),
        ...(EData.component && timesFor(EData)),
      }
    },

    /** For two times that bound each other: `<StartStop v-bind="form.pair('start_time', 'stop_time', rainTimes)" />`. */
    pair(start: Field, stop: Field, options: StartStopOptions) {
      const half = (name: Field) => ({ Id: ID + name, VIf: true, ...definitionOf(name) })
      return {
        key: keyOf(start) + keyOf(stop),
        StartInit: String(FormData[start]),
        StopInit: String(FormData[stop]),
        NowInit: now(),
        ErrStart: errorOf(start),
        ErrStop: errorOf(stop),
        options: { ...options, start: half(start), stop: half(stop) },
        onDataChanged(change: { start?: string; stop?: string }) {
          if (change.start !== undefined) enter(start, change.start)
          if (change.stop !== undefined) enter(stop, change.stop)
        },
      }
    },
  }
}
